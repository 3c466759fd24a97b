/*
 * Checks how a volume store reads its first value and passes later ones on to bound players, with
 * made-up storages.
 */
import { expect, test } from 'vitest';
import { createVolumeStore } from './volume';

test.each([
  { stored: '0.456', volume: 0.46 },
  { stored: 'abc', volume: 1 },
  { stored: '', volume: 1 },
  { stored: null, volume: 1 },
  { stored: '0', volume: 0 },
])('starts at the stored volume "$stored"', ({ stored, volume }) => {
  const store = createVolumeStore(() => ({ getItem: () => stored, setItem: () => undefined }));
  expect(store.get()).toBe(volume);
});

// The podcast keeps 0.5 because it was released before `NaN` came, which the store turns into 1
// for the film.
test('keeps every player at one volume, also without storage', () => {
  const store = createVolumeStore(() => {
    throw new Error('no storage');
  });
  const [film, podcast] = [{ volume: 0.2 }, { volume: 0.3 }];
  store.bind(film);
  const release = store.bind(podcast);
  store.set(0.5);
  release();
  store.set(Number.NaN);
  expect([film.volume, podcast.volume]).toEqual([1, 0.5]);
});
