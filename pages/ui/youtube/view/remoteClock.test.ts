/*
 * Drives the clock with a time of its own and hand-made ticks, so each case can set how long ago
 * something was heard or done here. Commands go to a spy; what is checked is what the clock
 * answers meanwhile.
 */
import { expect, test, vi } from 'vitest';
import type { WebTick } from '../../../../src/youtube/viewMessages';
import { createRemoteClock } from './remoteClock';

function openClock() {
  let now = 100_000;
  const send = vi.fn();
  const clock = createRemoteClock(send, () => now);
  const tick = (t: number, more: Partial<WebTick> = {}) =>
    clock.apply({
      type: 'tick',
      t,
      at: now,
      paused: false,
      rate: 1,
      ad: false,
      dur: 300,
      id: 'a',
      muted: false,
      volume: 1,
      blocked: false,
      channel: '',
      ...more,
    });
  return {
    ...clock,
    send,
    tick,
    wait(ms: number) {
      now += ms;
    },
  };
}

// 80 ms at speed 1.5 add 120 to 5000. Before the first tick it is paused at 0.
test('it runs on between two ticks, at the speed of the video', () => {
  const { player, tick, wait } = openClock();
  expect([player.now(), player.paused()]).toEqual([0, true]);
  tick(5000, { rate: 1.5 });
  wait(80);
  expect([player.now(), player.paused()]).toEqual([5120, false]);
});

// Only the first 1000 ms of silence count, so 5000 becomes 6000 and not 65000.
test('it stands still, and counts as paused, once the view has died', () => {
  const { player, tick, wait } = openClock();
  tick(5000);
  wait(60_000);
  expect([player.now(), player.paused()]).toEqual([6000, true]);
});

// 10 ms before its length the video counts as over, but only when paused.
test('it tells when the video is over, until the learner goes back', () => {
  const { player, tick } = openClock();
  tick(299_990);
  expect(player.hasEnded?.()).toBe(false);
  tick(299_990, { paused: true });
  expect(player.hasEnded?.()).toBe(true);
  player.seek(5000);
  expect(player.hasEnded?.()).toBe(false);
});

test('an advertisement stops the time, but the length stays known', () => {
  const { player, tick, wait, duration } = openClock();
  tick(5000);
  tick(5000, { ad: true, dur: 0 });
  wait(500);
  expect([player.now(), duration()]).toEqual([5000, 300]);
});

// The advertisement began after the seek, so the place in its ticks is ignored however long it
// runs. The first tick without it, at the target, is believed again.
test('a seek that leads into an advertisement shows its place meanwhile', () => {
  const { player, tick, wait } = openClock();
  tick(5000);
  player.seek(90_000);
  wait(80);
  tick(5000, { ad: true });
  wait(8000);
  tick(5000, { ad: true });
  expect(player.now()).toBe(90_000);
  tick(90_000);
  wait(80);
  expect(player.now()).toBe(90_080);
});

// 0.5 goes to 0.75 and then to 1, as each press starts from the last value asked for. The view's
// own value counts again after 1000 ms.
test('quick presses on the volume count from the last one, and not from the view', () => {
  const { tick, wait, setVolume, setMuted, volume, muted } = openClock();
  tick(0, { volume: 0.5 });
  setVolume(volume() + 0.25);
  setVolume(volume() + 0.25);
  setMuted(!muted());
  tick(0, { volume: 0.5 });
  expect([volume(), muted()]).toEqual([1, true]);
  // Later it is what the view says: its own controls may have been used.
  wait(1000);
  tick(0, { volume: 0.2 });
  expect([volume(), muted()]).toEqual([0.2, false]);
});

// 12300 is far from 90000 and comes within 1000 ms of the seek, so the clock runs on to 90300;
// 90400 is near enough to be believed.
test('what was done here wins for a moment over ticks from before', () => {
  const { player, tick, wait } = openClock();
  tick(12_000);
  player.seek(90_000);
  wait(300);
  tick(12_300);
  expect(player.now()).toBe(90_300);
  tick(90_400);
  expect(player.now()).toBe(90_400);

  // A pause is held for 500 ms: the playing tick after 400 is ignored, the one after 600 wins.
  player.pause();
  wait(400);
  tick(90_800);
  expect(player.paused()).toBe(true);
  wait(200);
  tick(91_000);
  expect(player.paused()).toBe(false);
});
