/*
 * Runs the clip functions against storage in memory, from saving and folders to labels and search.
 * Some tests put raw lists straight into `local`, past the store's own checks, to set up damaged
 * or overfull states, and then look at what the public functions make of them. Times are passed
 * in, so order and `savedAt` are predictable.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../browser/memoryStorage';
import type { StorageArea } from '../storage/storageItem';
import {
  type Clip,
  clipFromPick,
  clipSourceLabel,
  createClipFolder,
  deleteClipFolder,
  filterClips,
  listClipFolders,
  listClips,
  moveClipsToFolder,
  removeClips,
  renameClipFolder,
  restoreClips,
  saveClips,
  searchClips,
  typedPick,
} from '.';

let local: StorageArea;
beforeEach(() => {
  ({ local } = installMemoryStorage());
});

/**
 * Seconds past 59 run on into minutes, so `at(1000)` is 00:16:40 and still later than `at(599)`.
 */
const at = (second: number) => new Date(Date.UTC(2026, 0, 1, 0, 0, second));
/**
 * The id doubles as the text, so clips with different ids count as different places unless a test
 * overrides `exact`.
 */
const clip = (id: string, url = 'mac-app:notes') => ({
  id,
  url,
  exact: id,
  title: '',
  prefix: '',
  suffix: '',
});
const stored = (id: string, second: number, more: Partial<Clip> = {}): Clip => ({
  ...clip(id),
  savedAt: at(second).toISOString(),
  ...more,
});
const ids = async () => (await listClips()).map(({ id }) => id);

test('a text is kept once for each place, and a damaged clip costs only itself', async () => {
  await local.set({ clips: [null, { ...stored('bad', 0), exact: '' }, stored('old', 0)] });
  // `a2` repeats the place of `a` within the same batch and is dropped; `b` has the same text but
  // another prefix, which makes it a place of its own.
  const wanted = [
    clip('a'),
    { ...clip('a2'), exact: 'a' },
    { ...clip('b'), exact: 'a', prefix: 'x' },
  ];
  const added = await saveClips([...wanted, { ...clip('none'), exact: '' }], at(1));
  expect(added.map(({ id, savedAt }) => [id, savedAt])).toEqual([
    ['a', at(1).toISOString()],
    ['b', at(1).toISOString()],
  ]);
  expect(await saveClips(wanted, at(2))).toEqual([]);
  // `old`, `a` and `b`: the two unfit entries vanished when the list was written back.
  expect((await local.get('clips')).clips).toHaveLength(3);
});

test.each([
  { limit: 'one place', url: 'mac-app:notes', full: 100 },
  { limit: 'all places', url: undefined, full: 500 },
])('$limit: the oldest clip outside the folders gives way', async ({ url, full }) => {
  const clips = Array.from({ length: full }, (_, index) =>
    stored(`${index}`, index, { url: url ?? `https://${index}.example/`, folderId: 'f' }),
  );
  // Only clip 3 lies outside the folder, so it alone can give way to `new`. When `newer` comes,
  // `new` is the only loose clip from before and goes in its turn, which leaves `newer` followed
  // by the last filed clip.
  const loose = clips.map((each, index) => {
    const { folderId: _, ...rest } = each;
    return index === 3 ? rest : each;
  });
  await local.set({ clips: loose });
  const others = url ? { url } : {};
  await saveClips([{ ...clip('new', 'https://new.example/'), ...others }], at(1000));
  await saveClips([{ ...clip('newer', 'https://newer.example/'), ...others }], at(1001));
  expect([(await ids()).length, (await ids()).slice(0, 2)]).toEqual([
    full,
    ['newer', full - 1].map(String),
  ]);
});

// 600 loose clips exceed both limits, but the limits rise to what was there before. One new clip
// therefore pushes out just clip 0, and clip 1 becomes the oldest.
test('the clips of a deleted folder stay, and a new clip takes the place of one', async () => {
  const filed = Array.from({ length: 600 }, (_, index) =>
    stored(`${index}`, index, { folderId: 'f' }),
  );
  await local.set({ clips: filed });
  await deleteClipFolder('f');
  await saveClips([clip('new')], at(1000));
  expect([(await ids()).length, (await ids())[0], (await ids()).at(-1)]).toEqual([600, 'new', '1']);
});

test('clips go through folders, and come back as they were', async () => {
  await saveClips([clip('a'), clip('b')], at(1));
  const folder = await createClipFolder(`  ${'名'.repeat(50)}`, at(2));
  const id = folder?.id ?? '';
  expect(folder?.name).toBe('名'.repeat(40));
  // The name was trimmed and then cut to 40 characters, so asking for the cut name finds the same
  // folder.
  expect(await createClipFolder('名'.repeat(40))).toEqual(folder);
  expect(await createClipFolder('  ')).toBeNull();
  await renameClipFolder(id, ' ');
  await renameClipFolder(id, '漫画');
  expect((await listClipFolders()).map(({ name }) => name)).toEqual(['漫画']);

  await moveClipsToFolder(['a'], id);
  const removed = await removeClips(['a']);
  expect([await ids(), removed[0]?.folderId]).toEqual([['b'], id]);
  await restoreClips([...removed, ...removed.slice(1)]);
  // `a` is present again by now, so a second restore must not double it.
  await restoreClips(removed);
  // Both have the same `savedAt`; `a` comes second because restoring appends it.
  expect(await listClips()).toEqual([stored('b', 1), stored('a', 1, { folderId: id })]);

  await deleteClipFolder(id);
  expect(await listClipFolders()).toEqual([]);
  expect(await listClips()).toEqual([stored('b', 1), stored('a', 1)]);
});

test.each([
  {
    pick: { bundleId: 'a/b c', app: 'Notes', window: ' Notes ' },
    url: 'mac-app:a%2Fb%20c',
    title: 'Notes',
  },
  { pick: { app: 'Notes', window: '日记' }, url: 'mac-app:Notes', title: 'Notes · 日记' },
  { pick: {}, url: 'mac-app:unknown', title: '别的 App' },
])('a pick from $url is called "$title"', ({ pick, url, title }) => {
  const none = { ...typedPick('猫', false), bundleId: '', app: '', window: '' };
  // Both contexts are 33 UTF-16 units long, and a cut at 32 would split the emoji. The half is
  // dropped, which leaves 31 letters.
  const context = { before: `😀${'a'.repeat(31)}`, after: `${'b'.repeat(31)}😀` };
  expect(clipFromPick({ ...none, ...context, ...pick }, 'id')).toEqual({
    id: 'id',
    url,
    title,
    exact: '猫',
    prefix: 'a'.repeat(31),
    suffix: 'b'.repeat(31),
  });
});

test('clips are found by what is shown of them', () => {
  const web = { ...stored('web', 0), url: 'https://www3.nhk.or.jp/news', title: 'ニュース' };
  const app = {
    ...stored('app', 0),
    url: 'mac-app:jp.nhk.reader',
    title: 'Reader',
    folderId: 'gone',
  };
  const clips = [web, app];
  expect(clips.map(clipSourceLabel)).toEqual(['www3.nhk.or.jp · ニュース', 'Reader']);
  expect(clipSourceLabel({ url: 'nowhere', title: '' })).toBe('nowhere');
  // The app's clip has `nhk` in its address too, but that isn't shown and so isn't searched.
  expect(searchClips(clips, ' NHK ')).toEqual([web]);
  // `gone` isn't among the known folders, so its clip counts as lying in none, yet asking for
  // `gone` by id still finds it.
  expect(filterClips(clips, 'none', new Set(['f']))).toEqual(clips);
  expect(filterClips(clips, 'gone', new Set(['f']))).toEqual([app]);
});
