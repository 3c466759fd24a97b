/*
 * Runs `handleAppRequest` against real files in a temporary folder: page files, paths that climb
 * out, byte ranges, missing media, a growing download and a file beyond 2 GiB. The fixtures are
 * written while the module loads and shared by the tests, so what one test adds stays for the
 * later ones until the folder is removed at the end. `ask` makes one request and flattens the
 * answer into a plain object to compare.
 */
import { mkdirSync, mkdtempSync, rmSync, truncateSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, expect, test } from 'vitest';
import { type AppRequestDeps, handleAppRequest } from './appProtocol';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-scheme-'));
afterAll(() => rmSync(folder, { recursive: true }));

const uiDir = join(folder, 'renderer');
mkdirSync(join(uiDir, 'ui'), { recursive: true });
writeFileSync(join(uiDir, 'ui', 'index.html'), '<p>page</p>');
// Lies beside `uiDir`, not in it, so a path that climbs one folder up names a real file and the
// 403 cases prove a refusal, not a mere absence.
writeFileSync(join(folder, 'secret.txt'), 'secret');
writeFileSync(join(folder, 'stored'), 'newer');

/**
 * 1000 one-byte letters, so a string index equals a byte offset.
 */
const letters = 'abcdefghij'.repeat(100);
writeFileSync(join(folder, 'song.MP3'), letters);
writeFileSync(join(folder, 'empty.mp4'), '');

function ask(url: string, range?: string, deps: Partial<AppRequestDeps> = {}) {
  const missing: string[] = [];
  const headers = new Headers(range ? { Range: range } : {});
  const answer = handleAppRequest(
    { url, headers },
    {
      uiDir,
      // Tokens that begin with `no-` are not granted; others are, even when no such file exists,
      // which is how `gone.mp3` comes to be reported.
      mediaPath: (token) => (token.startsWith('no-') ? null : join(folder, token)),
      onMediaMissing: (token) => missing.push(token),
      ...deps,
    },
  );
  return answer.then(async (response) => ({
    status: response.status,
    type: response.headers.get('Content-Type'),
    length: response.headers.get('Content-Length'),
    range: response.headers.get('Content-Range'),
    body: await response.text(),
    missing,
  }));
}

test.each([
  ['app://ui/ui/', 200, '<p>page</p>'],
  ['app://ui/ui/index.html', 200, '<p>page</p>'],
  ['app://ui/ui', 404, 'not found'],
  ['app://ui/', 404, 'not found'],
  ['app://ui/%2e%2e%2fsecret.txt', 403, 'forbidden'],
  ['app://ui/ui/..%2f..%2fsecret.txt', 403, 'forbidden'],
  ['app://ui/%2', 403, 'forbidden'],
  ['app://other/ui/', 404, 'not found'],
  ['app://media/no-token', 404, 'not found'],
])('answers %s with %i', async (url, status, body) => {
  expect(await ask(url)).toMatchObject({ status, body });
});

test('an interface update replaces the page files, and hides those it does not list', async () => {
  const uiFile = (name: string) => (name === 'ui/index.html' ? join(folder, 'stored') : null);
  expect(await ask('app://ui/ui/', undefined, { uiFile })).toMatchObject({
    type: 'text/html; charset=utf-8',
    body: 'newer',
  });
  // The file is on disk, yet null from `uiFile` must win over it.
  writeFileSync(join(uiDir, 'old.js'), '');
  expect(await ask('app://ui/old.js', undefined, { uiFile })).toMatchObject({ status: 404 });
});

// A suffix counts from the end: `-100` starts at 1000 - 100 = 900. An end past the file is cut to
// 999. Several spans, or one with neither number, are ignored and give the whole file with 200.
test.each([
  { range: undefined, status: 200, from: 0, to: 999 },
  { range: 'bytes=0-', status: 206, from: 0, to: 999, header: 'bytes 0-999/1000' },
  { range: 'bytes=-100', status: 206, from: 900, to: 999, header: 'bytes 900-999/1000' },
  { range: 'bytes=500-2000', status: 206, from: 500, to: 999, header: 'bytes 500-999/1000' },
  { range: 'bytes=3-3', status: 206, from: 3, to: 3, header: 'bytes 3-3/1000' },
  { range: 'bytes=0-1,5-6', status: 200, from: 0, to: 999 },
  { range: 'bytes=-', status: 200, from: 0, to: 999 },
])('gives the span $range of a media file', async ({ range, status, from, to, header }) => {
  expect(await ask('app://media/song.MP3', range)).toEqual({
    status,
    type: 'audio/mpeg',
    length: String(to - from + 1),
    range: header ?? null,
    body: letters.slice(from, to + 1),
    missing: [],
  });
});

// In the empty file the span becomes 0 to -1, so even `bytes=0-` is refused.
test.each([
  ['song.MP3', 'bytes=1000-', 'bytes */1000'],
  ['song.MP3', 'bytes=5-3', 'bytes */1000'],
  ['empty.mp4', 'bytes=0-', 'bytes */0'],
])('refuses the span of %s that does not exist: %s', async (file, asked, range) => {
  expect(await ask(`app://media/${file}`, asked)).toMatchObject({ status: 416, range, body: '' });
});

test('an empty file is an empty answer', async () => {
  expect(await ask('app://media/empty.mp4')).toMatchObject({ status: 200, length: '0', body: '' });
});

test('tells when a granted file is gone, unless a download is writing it', async () => {
  expect(await ask('app://media/gone.mp3')).toMatchObject({ status: 404, missing: ['gone.mp3'] });

  // Nothing is on disk here: the announced total of 50 stands in for the size, so `40-` ends at
  // 49.
  const growing = {
    get: () => ({ total: 50 }),
    stream: (_path: string, start: number, end: number) =>
      new Blob([`${start} to ${end}`]).stream() as ReadableStream<Uint8Array<ArrayBuffer>>,
  };
  expect(await ask('app://media/gone.mp3', 'bytes=40-', { growing })).toMatchObject({
    status: 206,
    range: 'bytes 40-49/50',
    body: '40 to 49',
    missing: [],
  });
});

test('reads only what is asked of a large file', async () => {
  const film = join(folder, 'film.mkv');
  writeFileSync(film, '');
  // Lengthens the empty file to 2147483658 bytes without writing them, past what a signed 32-bit
  // offset can hold.
  truncateSync(film, 2 ** 31 + 10);
  const before = process.memoryUsage().arrayBuffers;
  const response = await handleAppRequest(
    { url: 'app://media/film.mkv', headers: new Headers() },
    { uiDir, mediaPath: () => film, onMediaMissing: () => {} },
  );
  const reader = response.body?.getReader();
  await reader?.read();
  expect(process.memoryUsage().arrayBuffers - before).toBeLessThan(2 ** 23);
  // Cancelling closes the file handle that the first read opened.
  await reader?.cancel();
  expect(await ask('app://media/film.mkv', 'bytes=2147483650-')).toMatchObject({ length: '8' });
});
