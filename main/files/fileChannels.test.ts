/*
 * Runs the file channels against real temporary folders, with Electron's dialogs replaced by mocks
 * and calls sent through a test IPC. Each test gets a new folder and new grants, so access has to
 * be won first, by a pick or a drop, before reading, listing or playing works. Refusals for a path
 * come back as results with an error name, while malformed requests reject.
 */
import {
  existsSync,
  mkdirSync,
  mkdtempSync,
  readFileSync,
  realpathSync,
  rmSync,
  symlinkSync,
  writeFileSync,
} from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { WebContents } from 'electron';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createTestIpc } from '../bridge/testIpc';
import { openKvStore } from '../data/kv';
import { addTrusted } from '../guards/ipcGuard';
import { createFileGrants } from './fileAccess';
import { registerFileIpc } from './fileChannels';

/**
 * `vi.mock` is moved above the imports, so what its factory uses has to be hoisted along with it.
 */
const { dialog } = vi.hoisted(() => ({
  dialog: { showOpenDialog: vi.fn(), showSaveDialog: vi.fn() },
}));
// No window is found for the sender, and the parent window is null too, so the dialogs are called
// with their options alone.
vi.mock('electron', () => ({
  dialog,
  BrowserWindow: { fromWebContents: () => null },
  ipcMain: {},
  shell: {},
}));

const page = { once: () => {} };
const sender = { sender: page, senderFrame: { url: 'app://ui/ui/index.html' } };
addTrusted(page as unknown as WebContents);

let folder: string;
let call: (name: string, ...args: unknown[]) => Promise<unknown>;
const inFolder = (names: readonly string[]) => names.map((name) => join(folder, name));

beforeEach(() => {
  // Resolved, since grants also store real paths and the temporary folder may lie behind a link.
  folder = realpathSync(mkdtempSync(join(tmpdir(), 'files-')));
  const host = createTestIpc();
  registerFileIpc(createFileGrants(openKvStore(':memory:')), () => null, {
    ipc: host.ipc,
    // Stands for a download in progress: the file will have 1000 bytes, however few are on disk.
    finalSizeOf: (path) => (path.endsWith('growing.mp3') ? 1000 : undefined),
  });
  call = (name, ...args) => host.call(name, sender, ...args);
});
afterEach(() => rmSync(folder, { recursive: true, force: true }));

test('a picked film brings its own subtitle file out of thirty neighbours', async () => {
  const episodes = Array.from({ length: 15 }, (_, index) => String(index + 1).padStart(2, '0'));
  // Each subtitle file holds its own episode number, so the text that is read back shows which
  // file was taken.
  for (const number of episodes) {
    writeFileSync(join(folder, `Show - ${number}.mkv`), 'film');
    writeFileSync(join(folder, `Show - ${number}.ja.srt`), number);
  }
  dialog.showOpenDialog.mockResolvedValue({
    canceled: false,
    filePaths: inFolder(['Show - 03.mkv']),
  });
  const answer = inFolder(['Show - 03.mkv', 'Show - 03.ja.srt']);
  expect(await call('fs:pick', 'files')).toEqual(answer);

  const subtitle = (await call('fs:read', answer[1])) as { value: Uint8Array };
  expect(new TextDecoder().decode(subtitle.value)).toBe('03');
  // Only the two files were granted, not their folder, so the neighbours and the listing stay
  // closed.
  const refusal = { ok: false, error: 'NotAllowedError' };
  expect(await call('fs:read', join(folder, 'Show - 04.ja.srt'))).toEqual(refusal);
  expect(await call('fs:list', folder)).toEqual(refusal);
  // A path that is not text is read as an empty one, which is not absolute and so never granted.
  expect(await call('fs:mediaUrl', undefined)).toEqual(refusal);

  // Given already, and in another Unicode form: not added again.
  writeFileSync(join(folder, 'が.mkv'), '');
  writeFileSync(join(folder, 'が.srt'), '');
  // Names are compared in composed form, so the subtitle on disk equals the one given. The missing
  // film and the folder that cannot be listed add nothing, but the paths given are returned all
  // the same.
  const given = inFolder(['が.mkv'.normalize('NFD'), 'が.srt'.normalize('NFD'), 'gone.mkv']);
  expect(await call('fs:dropped', [...given, '/nowhere/film.mkv'])).toEqual([
    ...given,
    '/nowhere/film.mkv',
  ]);
});

test('answers for a granted folder, and says what kept it from a file', async () => {
  mkdirSync(join(folder, 'season'));
  writeFileSync(join(folder, 'growing.mp3'), 'part');
  dialog.showOpenDialog.mockResolvedValueOnce({ canceled: true, filePaths: [] });
  expect(await call('fs:pick', 'folder')).toBeNull();
  dialog.showOpenDialog.mockResolvedValueOnce({ canceled: false, filePaths: [folder] });
  expect(await call('fs:pick', 'folder')).toEqual([folder]);

  const listed = (await call('fs:list', folder)) as { value: { name: string }[] };
  // The listing keeps the file system's order, which differs between systems, hence the sorting.
  expect(listed.value.toSorted((a, b) => a.name.localeCompare(b.name))).toEqual([
    { name: 'growing.mp3', dir: false },
    { name: 'season', dir: true },
  ]);
  // The announced size wins over the 4 bytes that were written.
  expect(await call('fs:stat', join(folder, 'growing.mp3'))).toMatchObject({
    ok: true,
    value: { size: 1000, dir: false },
  });
  const url = (await call('fs:mediaUrl', join(folder, 'growing.mp3'))) as { value: string };
  // The token is a UUID: 36 characters with its hyphens.
  expect(url.value).toMatch(/^app:\/\/media\/[0-9a-f-]{36}$/);
  // Others of its kind never end.
  symlinkSync('/dev/null', join(folder, 'device.srt'));
  // The missing file fails with ENOENT. The folder and the device are turned down before reading
  // because they are not regular files, and that error has no code, so it falls to the general
  // name.
  expect([
    await call('fs:read', join(folder, 'gone.srt')),
    await call('fs:read', join(folder, 'season')),
    await call('fs:read', join(folder, 'device.srt')),
  ]).toEqual([
    { ok: false, error: 'NotFoundError' },
    { ok: false, error: 'NotReadableError' },
    { ok: false, error: 'NotReadableError' },
  ]);
});

test('a file that has changed plays under another address, one that we load keeps its own', async () => {
  await call('fs:dropped', [folder]);
  const addressesOf = async (name: string) => {
    const file = join(folder, name);
    const ask = async () => ((await call('fs:mediaUrl', file)) as { value: string }).value;
    writeFileSync(file, 'first');
    const first = await ask();
    expect(await ask()).toBe(first);
    // From 5 bytes to 16: the version contains the size, so it changes even if both writes get the
    // same time.
    writeFileSync(file, 'first and second');
    return [first, await ask()];
  };
  const [before, after] = await addressesOf('film.mkv');
  expect(after).not.toBe(before);
  // A file with an announced final size has no version, so growing does not change its token.
  const [part, more] = await addressesOf('growing.mp3');
  expect(more).toBe(part);
});

test('links in an opened folder are followed, wherever the learner keeps the films', async () => {
  mkdirSync(join(folder, 'films'));
  writeFileSync(join(folder, 'elsewhere.srt'), 'line');
  symlinkSync(join(folder, 'elsewhere.srt'), join(folder, 'films', 'a.srt'));
  symlinkSync(join(folder, 'films'), join(folder, 'link'));
  dialog.showOpenDialog.mockResolvedValueOnce({
    canceled: false,
    filePaths: [join(folder, 'link')],
  });
  // Grants the link and the real "films" folder, but not the folder around them.
  await call('fs:pick', 'folder');
  expect(await call('fs:list', join(folder, 'link'))).toMatchObject({ ok: true });
  for (const channel of ['fs:read', 'fs:stat', 'fs:mediaUrl']) {
    expect(await call(channel, join(folder, 'link', 'a.srt'))).toMatchObject({ ok: true });
  }
  // The same content was readable through the link, because the grant is checked on the path that
  // was asked for. Asked for directly, this path lies outside the grants.
  expect(await call('fs:read', join(folder, 'elsewhere.srt'))).toMatchObject({ ok: false });
});

test('saves a text where the user says', async () => {
  // The longest name that a disk takes, and a link to where the file is kept.
  const target = join(folder, `${'長'.repeat(83)}.csv`);
  // The name takes 83 × 3 + 4 = 253 bytes in UTF-8, just under the usual limit of 255.
  writeFileSync(join(folder, 'kept.csv'), 'old');
  symlinkSync(join(folder, 'kept.csv'), target);
  dialog.showSaveDialog.mockResolvedValueOnce({ canceled: false, filePath: target });
  expect(await call('fs:saveText', 'words.csv', '言葉')).toBe(true);
  // The link is resolved before writing, so the text lands in the file behind it.
  expect(readFileSync(join(folder, 'kept.csv'), 'utf8')).toBe('言葉');
  expect(dialog.showSaveDialog).toHaveBeenCalledWith({
    defaultPath: 'words.csv',
    filters: [{ name: 'CSV', extensions: ['csv'] }],
  });
  // Choosing a place to save does not grant reading from it.
  expect(await call('fs:read', target)).toEqual({ ok: false, error: 'NotAllowedError' });

  dialog.showSaveDialog.mockResolvedValueOnce({ canceled: true, filePath: '' });
  // An empty text is a valid request; false only says that the dialog was cancelled.
  expect(await call('fs:saveText', 'words', '')).toBe(false);
  expect(existsSync(join(folder, 'words'))).toBe(false);
});

// In order: two names with separators, one over the limit of 200, a text that is a number, a kind
// that exists only as an inherited property, and a path instead of a list.
test.each([
  ['fs:saveText', 'a/b.txt', ''],
  ['fs:saveText', 'a\\b.txt', ''],
  ['fs:saveText', 'a'.repeat(201), ''],
  ['fs:saveText', 'a.txt', 1],
  ['fs:pick', 'constructor'],
  ['fs:dropped', '/a'],
])('refuses %s with %j', async (channel, ...args) => {
  await expect(call(channel, ...args)).rejects.toThrow('fs: 请求格式不对');
});
