/*
 * Runs the cinema setting and the remembered places against storage kept in memory, which each
 * test fills before the first read.
 */
import { beforeEach, expect, test } from 'vitest';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import { createObservable } from '../../../../src/state/observable';
import type { StorageArea } from '../../../../src/storage/storageItem';
import { createCinemaSetting, readVideoLayouts, type SubtitlePlace, writeVideoLayout } from '.';

let local: StorageArea;
beforeEach(() => {
  ({ local } = installMemoryStorage());
});

// A default that names a place beats the stored flag: the third row starts below although the flag
// is true.
test.each<[object, SubtitlePlace]>([
  [{}, 'below'],
  [{ desktopCinema: true }, 'overlay'],
  [{ desktopCinema: true, desktopCinemaDefault: 'below' }, 'below'],
  [{ desktopCinemaDefault: 'overlay' }, 'overlay'],
])('with %j stored, subtitles start and stay in one place', async (stored, place) => {
  await local.set({ ...stored });
  const override = createObservable<SubtitlePlace | null>(null);
  const cinema = createCinemaSetting(override);
  await cinema.load();
  expect(override.get()).toBe(place);
  // Clearing it wakes the subscription made by `load`, which puts the place straight back.
  override.set(null);
  expect(override.get()).toBe(place);

  await cinema.set(place === 'below');
  expect(override.get()).not.toBe(place);
});

test('the last 200 videos keep their place', async () => {
  const old = Array.from({ length: 200 }, (_, at) => [`local:${at}`, 'below']);
  await local.set({ videoLayout: { ...Object.fromEntries(old), 'local:bad': 'left' } });
  await Promise.all([
    writeVideoLayout('local:0', 'overlay'),
    writeVideoLayout('local:new', 'below'),
    writeVideoLayout('local:7', null),
  ]);
  const keys = Object.keys(await readVideoLayouts());
  // The entry `left` is no place and is dropped. Moving 0 to the end keeps 200, adding `new`
  // pushes out 1, and forgetting 7 leaves 199 with 2 in front.
  expect([keys.length, keys[0], ...keys.slice(-2)]).toEqual([
    199,
    'local:2',
    'local:0',
    'local:new',
  ]);
});
