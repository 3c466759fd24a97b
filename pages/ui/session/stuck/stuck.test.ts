/*
 * Runs a whole study against a fake player and fake timers, to check both halves of the stuck
 * lines: playing them in a row, and noting them as the learner goes back, replays or pauses.
 * Stored lines or player actions go in; seeks, the screen's store and the saved list are what is
 * compared. Time moves only through `settle`, so the positions follow from the milliseconds added
 * up so far.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { listStuckLines } from '../../../../src/saved';
import { cuesAt } from '../testing/fakePlayer';
import { episodeOf, openStudy } from '../testing/openStudy';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

/**
 * Even with 0 ms this lets pending promises run, which saving and loading need before anything can
 * be checked.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
/**
 * The first four touch, so each can lead in the next; 5000 ms of silence before the last one rule
 * that out.
 */
const cues = cuesAt([0, 1000], [1000, 2000], [2000, 3000], [3000, 4000], [9000, 10_000]);

const stuckLine = (index: number) => ({
  id: `local:film|${cues[index]?.begin}`,
  platform: 'local',
  episodeId: 'film',
  title: 'Film',
  index,
  begin: cues[index]?.begin,
  savedAt: '2026-01-01T00:00:00Z',
  replay: 1,
});

test('plays the hard lines in a row, each after the line that leads to it', async () => {
  // Stored out of order on purpose: the row has to run 1, 2, 4.
  const study = await openStudy({
    settings: { autoPause: true, repeat: true },
    stored: { stuck: [4, 2, 1].map(stuckLine) },
  });
  const { player, host, store } = study;
  study.show(episodeOf('film', cues));
  const seeks = vi.spyOn(player, 'seek');
  host.emit.stuckPlay();
  expect(store.get().list.stuckRunning).toBe(true);
  await settle(3200);
  expect(seeks.mock.calls).toEqual([[0]]);
  await settle(200);
  expect(seeks.mock.calls).toEqual([[0], [9000]]);
  await settle(1500);
  expect(store.get()).toMatchObject({
    flashText: '卡过的句子听完了',
    list: { stuckRunning: false },
  });
  expect(player.paused()).toBe(true);
});

test.each([
  { how: 'the film ends with the last one', lengthMs: 2900, flashText: '卡过的句子听完了' },
  { how: 'the learner goes back', move: 500, flashText: null },
  { how: 'the learner goes on', move: 9000, flashText: null },
  { how: 'the learner leaves the film', isLeft: true, flashText: null },
])('no longer plays hard lines when $how', async (given) => {
  const { lengthMs = 10_000, move, isLeft, flashText } = given;
  const study = await openStudy({ stored: { stuck: [stuckLine(2)] }, lengthMs });
  const { player, host, store } = study;
  study.show(episodeOf('film', cues));
  host.emit.stuckPlay();
  await settle(1500);
  if (move !== undefined) player.drag(move);
  if (isLeft) host.emit.stopDrill();
  await settle(500);
  expect(store.get()).toMatchObject({ flashText, list: { stuckRunning: false } });
});

test('notes lines that are heard again, looked up or thought about', async () => {
  const study = await openStudy();
  const { player, host } = study;
  study.show(episodeOf('film', cues));
  player.play();
  await settle(500);
  host.emit.control('replay');
  await settle(1500);
  player.pause();
  await settle(3000);
  player.play();
  await settle(100);
  player.pause();
  await settle(100);
  host.emit.control('prev');
  await settle();
  expect(await listStuckLines()).toMatchObject([{ index: 0, replay: 1, back: 1, pause: 0 }]);

  player.pause();
  await settle(3000);
  // The episode changes during the pause. The first tick that sees the new one drops the mark, so
  // playing on notes nothing for it.
  study.show(episodeOf('next', cues));
  await settle(100);
  player.play();
  await settle(100);
  const { stuck } = await study.local.get('stuck');
  expect(stuck).not.toContainEqual(expect.objectContaining({ episodeId: 'next' }));
});

test('the rest between two repeats of a long line says nothing about it', async () => {
  const study = await openStudy({ settings: { repeat: true, repeatCount: 3 } });
  study.show(episodeOf('film', cuesAt([0, 6000], [6000, 7000])));
  study.player.play();
  await settle(30_000);
  // The position shows that playback got past both lines, so the empty list does not come from a
  // player stuck in a rest.
  expect([study.player.now() > 7000, await listStuckLines()]).toEqual([true, []]);
});
