/*
 * Checks which paths a set of grants covers, what of it is stored, and how links are resolved. The
 * grants live in a key-value store in memory, and the path rules are handed in, so Windows cases
 * run on any system. Only the last test touches the disk.
 */
import { mkdirSync, mkdtempSync, realpathSync, rmSync, symlinkSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join, posix, win32 } from 'node:path';
import { expect, test } from 'vitest';
import { openKvStore } from '../data/kv';
import { createFileGrants, grantedFile, grantReal } from './fileAccess';

/**
 * One folder and one single file: a grant for a file must not cover names that merely begin like
 * it.
 */
const POSIX = ['/media/films/', '/lists/one.srt'];
/**
 * The drive root keeps its separator when granted; the two others lose theirs.
 */
const WINDOWS = ['D:\\', 'C:\\films\\', '\\\\nas\\share\\'];

// "/media/films2" shares the letters of a root but not the separator after it. Parent steps are
// refused even where they would stay inside, and a backslash counts as a separator under either
// rules. "D:file.mkv" is not absolute.
test.each([
  [posix, POSIX, '/media/films', true],
  [posix, POSIX, '/media/films/a/b.mkv', true],
  [posix, POSIX, '/media/films2/b.mkv', false],
  [posix, POSIX, '/media', false],
  [posix, POSIX, '/media/films/../secret', false],
  [posix, POSIX, '/media/films/a/../b.mkv', false],
  [posix, POSIX, '/media/films/..\\..\\secret', false],
  [posix, POSIX, 'media/films/b.mkv', false],
  [posix, POSIX, '', false],
  [posix, POSIX, '/lists/one.srt', true],
  [posix, POSIX, '/lists/one.srt.bak', false],
  [posix, POSIX, '/lists/two.srt', false],
  [posix, POSIX, '/Media/films/b.mkv', false],
  [win32, WINDOWS, 'D:\\any\\file.mkv', true],
  [win32, WINDOWS, 'C:\\Films\\a.mkv', false],
  [win32, WINDOWS, '\\\\?\\C:\\films\\a.mkv', false],
  [win32, WINDOWS, '\\\\.\\C:\\films\\a.mkv', false],
  [win32, WINDOWS, 'C:\\films\\..\\secret', false],
  [win32, WINDOWS, 'D:file.mkv', false],
  [win32, WINDOWS, 'C:\\films\\a.mkv', true],
  [win32, WINDOWS, 'C:\\films/../secret', false],
  [win32, WINDOWS, '\\\\nas\\share\\a.mkv', true],
  [win32, WINDOWS, '\\\\nas\\share2\\a.mkv', false],
])('%#: with %s granted %j, %s is allowed: %s', (rules, roots, file, isAllowed) => {
  const grants = createFileGrants(openKvStore(':memory:'), rules);
  for (const root of roots) grants.grant(root);
  expect(grants.allowed(file)).toBe(isAllowed);
  const token = grants.mediaToken(file);
  // A refused file has the token null, so `&&` passes on null without asking `pathOf`.
  expect(token && grants.pathOf(token)).toBe(isAllowed ? file : null);
});

test('grants outlive a restart, media tokens do not', () => {
  const kv = openKvStore(':memory:');
  const first = createFileGrants(kv, posix);
  for (const root of ['/a/', '/a/b', '/a/../c', 'relative', '/d/e', '/d']) first.grant(root);
  // "/a/" loses its separator, "/a/b" is covered by it already, and the next two are not proper
  // paths. "/d" comes after "/d/e" and does not replace it.
  expect(kv.get('main', null)).toEqual({ fileRoots: ['/a', '/d/e', '/d'] });
  const token = first.mediaToken('/a/film.mkv') ?? '';
  expect(first.mediaToken('/a/film.mkv')).toBe(token);

  const second = createFileGrants(kv, posix);
  expect([second.allowed('/a/film.mkv'), second.pathOf(token)]).toEqual([true, null]);

  // A stored value that is no list counts as no grants.
  kv.set('main', { fileRoots: '/everything' });
  expect(createFileGrants(kv, posix).allowed('/everything')).toBe(false);
});

test('a link may lead to a granted folder, but not out of it', async () => {
  // The temporary folder may itself lie behind a link, and the expected paths below are real ones.
  const folder = realpathSync(mkdtempSync(join(tmpdir(), 'grants-')));
  mkdirSync(join(folder, 'films'));
  writeFileSync(join(folder, 'films', 'a.srt'), '');
  writeFileSync(join(folder, 'secret'), '');
  symlinkSync(join(folder, 'films'), join(folder, 'link'));
  symlinkSync(join(folder, 'secret'), join(folder, 'films', 'b.srt'));

  const grants = createFileGrants(openKvStore(':memory:'));
  await grantReal(grants, join(folder, 'link'));
  const files = ['a.srt', 'b.srt', 'c.srt'].map((name) => join(folder, 'link', name));
  // The first file really lies in "films", the second leads to "secret" outside it, and the third
  // does not exist, so it has no real path.
  expect(await Promise.all(files.map((file) => grantedFile(grants, file)))).toEqual([
    join(folder, 'films', 'a.srt'),
    null,
    null,
  ]);
  rmSync(folder, { recursive: true });
});
