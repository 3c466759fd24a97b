/*
 * Pins down how appearance settings are loaded, merged, limited and saved, with an in-memory
 * reader in place of the real one. A store test builds a reader with stored fields, makes a store
 * on it, and compares what the store shows or what `reader.stored` holds afterwards. The clock is
 * fake, so the write interval and the retry delay pass only when a test or the reader's `setting`
 * advances it. The last tests call the throttled writer, the reading variables and the subtitle
 * parser directly, without a store.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { defaultAppearance } from '../../../../src/settings/allDefaults';
import {
  createAppearanceStore,
  createThrottledWriter,
  parseFloatSettings,
  readingVariables,
} from '.';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/** The reader's setting, which can be out of reach. */
function createReader(appearance?: object) {
  // `other` stands beside the record to show that a save leaves its neighbours alone.
  const stored: Record<string, unknown> = { ...(appearance && { appearance }), other: 1 };
  const reader = {
    stored,
    isBroken: false,
    async setting() {
      await vi.advanceTimersByTimeAsync(50);
      if (reader.isBroken) throw new Error('busy');
      // A copy, so that the store can alter what is stored only through `saveSetting`.
      return structuredClone(stored);
    },
    saveSetting: async (_: string, fields: object) => void Object.assign(stored, fields),
  };
  return reader;
}

/**
 * With both marks present `fromStored` resets nothing, so a load has no new defaults to write
 * back.
 */
const settled = { zhAfterReset: true, hideMembersReset: true };

test('a change during the first load is put over what is stored', async () => {
  const reader = createReader({
    level: 4,
    chime: false,
    fromLater: 1,
    kanji: 'bright',
    ...settled,
  });
  const store = createAppearanceStore({ reader, platform: 'mac' });
  const loading = store.load();
  store.set({ kanji: 35 });
  // Nothing has been read yet: level 3 is the default, shown beside the change just made.
  expect(store.get()).toMatchObject({ level: 3, kanji: 35 });

  await loading;
  await vi.runAllTimersAsync();
  expect(store.get()).toMatchObject({ level: 4, chime: false, kanji: 35 });
  // Defaults would take the place of what the learner chose on other machines.
  const chosen = { level: 4, chime: false, fromLater: 1, kanji: 35, ...settled };
  expect(reader.stored).toEqual({ appearance: chosen, other: 1 });
});

test('a record that cannot be read is not written over, and gets the change later', async () => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const reader = createReader({ level: 4, ...settled });
  reader.isBroken = true;
  const store = createAppearanceStore({ reader, platform: 'mac' });
  await expect(store.load()).rejects.toThrow('busy');
  store.set({ chime: false });
  // Each try reads first and fails, and the next follows after 10 seconds, so nothing is saved in
  // these 30.
  await vi.advanceTimersByTimeAsync(30_000);
  expect(reader.stored.appearance).toEqual({ level: 4, ...settled });

  reader.isBroken = false;
  await vi.runAllTimersAsync();
  expect(reader.stored.appearance).toMatchObject({ level: 4, chime: false });
});

test('Windows stores its own switch only once somebody has pressed it', async () => {
  const reader = createReader();
  const store = createAppearanceStore({ reader, platform: 'win' });
  store.set({ color: 'dark' });
  await vi.runAllTimersAsync();
  await store.load();
  await vi.runAllTimersAsync();
  // Without `global` among the chosen fields no `globalWin` is added; the two marks come from
  // `toStored`.
  expect(reader.stored.appearance).toEqual({ color: 'dark', ...settled });
});

test('an unchanged appearance is not written', async () => {
  const reader = createReader();
  // With no record stored there is nothing to reset, and defaults do not count as choices.
  await createAppearanceStore({ reader, platform: 'win' }).load();
  await vi.runAllTimersAsync();
  expect(reader.stored).toEqual({ other: 1 });
});

test('Windows keeps a switch of its own for global shortcuts', async () => {
  const reader = createReader({ global: true, ...settled });
  const setExtras = vi.fn(async () => ['play']);
  const store = createAppearanceStore({ reader, platform: 'win', setExtras });
  await store.load();
  await vi.runAllTimersAsync();
  // The shared `global: true` is not taken over: with neither `globalWin` nor `globalKeysReset`
  // stored, this machine starts with false, and the shared value stays true.
  expect(store.get().global).toBe(false);
  expect(reader.stored.appearance).toMatchObject({ global: true, globalWin: false });

  store.set({ global: true });
  await vi.runAllTimersAsync();
  expect(setExtras).toHaveBeenLastCalledWith({ global: true, keys: {}, tray: true });
  expect(store.takenKeys.get()).toEqual(['play']);
  expect(reader.stored.appearance).toMatchObject({ global: true, globalWin: true });

  // Each time the host lets go of all keys for a moment.
  setExtras.mockClear();
  await store.load();
  expect(setExtras).not.toHaveBeenCalled();
  Object.assign(reader.stored.appearance as object, { tray: false });
  // A load compares the new config with the one last told to the host; a different `tray` is
  // enough for one call.
  await store.load();
  expect(setExtras).toHaveBeenCalledOnce();

  // New keys are recorded meanwhile, and the system would take those that are in use.
  const resume = store.freeKeys();
  store.set({ keys: { play: 'Control+Alt+S' } });
  expect(setExtras).toHaveBeenLastCalledWith(expect.objectContaining({ global: false }));
  // The undo tells the host once more, now with the keys recorded meanwhile.
  resume();
  const keys = { play: 'Control+Alt+S' };
  expect(setExtras).toHaveBeenLastCalledWith({ global: true, keys, tray: false });
  await vi.runAllTimersAsync();
  expect(store.takenKeys.get()).toEqual(['play']);
});

test('writes come at once, then once for each interval, and before the page closes', () => {
  const write = vi.fn();
  const writer = createThrottledWriter(write);
  writer.write();
  writer.write();
  writer.write();
  // The first write goes out at once; the other two wait together as one.
  expect(write).toHaveBeenCalledTimes(1);
  vi.advanceTimersByTime(200);
  expect(write).toHaveBeenCalledTimes(2);
  // The interval is over, so this one is written at once as the third. The next waits until
  // `flush` makes it the fourth, which leaves nothing for the timers.
  writer.write();
  writer.write();
  writer.flush();
  vi.runAllTimers();
  expect(write).toHaveBeenCalledTimes(4);
});

// 35 is half of 70, and 85 lies half way from 70 to 100, so both mix at 50%.
test.each([
  [70, 'var(--kanji)'],
  [35, 'color-mix(in srgb, var(--kanji) 50%, transparent)'],
  [85, 'color-mix(in srgb, var(--t1) 50%, var(--kanji))'],
])('kanji at %i%% take the colour %s', (kanji, color) => {
  const variables = readingVariables({ ...defaultAppearance('mac'), kanji });
  expect(variables).toEqual({ '--read-size': '30px', '--read-kanji-color': color });
});

test('any stored look of floating subtitles reads as a whole one', () => {
  const black = { kind: 'solid', color: '#000000', alpha: 1 };
  // `blur` and the three-digit colour fall back, alpha 2 is cut to 1, and 1.04 is rounded to 1.
  // Display 2 is dropped for want of `y`, while display 1 keeps -20 and 900, as screen positions
  // have no limits.
  expect(
    parseFloatSettings({
      bg: { kind: 'blur', color: '#fff', alpha: 2 },
      globalWidth: 0.1,
      globalScale: 1.04,
      globalTheme: 'neon',
      stagePos: { x: 1.5, y: 0.95 },
      globalPos: { 1: { x: -20, y: 900 }, 2: { x: 0 } },
    }),
  ).toEqual({
    bg: black,
    toolsBg: black,
    globalWidth: 0.4,
    globalScale: 1,
    globalTheme: 'graphite',
    stagePos: { x: 1, y: 0.9 },
    globalPos: { 1: { x: -20, y: 900 } },
  });
});
