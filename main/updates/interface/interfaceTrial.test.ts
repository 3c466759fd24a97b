/*
 * Plays one load of a new interface through the trial on fake timers and compares the calls that
 * the trial made. A case can set when the page stops being blank, what the background page answers
 * and when the application quits. The trial looks every 3 s and judges at 15 s, so the default of
 * 20 s lies past the verdict, and quit() then adds nothing.
 */
import { EventEmitter } from 'node:events';
import type { WebContents } from 'electron';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createInterfaceTrial } from './interfaceTrial';

beforeEach(() => void vi.useFakeTimers());
afterEach(() => void vi.useRealTimers());

const answer = async () => ({ error: 'refused' });
const noAnswer = () => Promise.reject(new Error('后台没有回应，请稍后再试'));

test.each([
  { what: 'comes up', done: ['confirm'] },
  { what: 'shows nothing', blankMs: 60_000, done: ['fail'] },
  { what: 'has a background page without its script', ask: noAnswer, done: [] },
  { what: 'has a background page that failed on the way', ask: async () => undefined, done: [] },
  { what: 'is left before one can tell', afterMs: 14_000, done: ['withdrawTry'] },
  { what: 'is left because it shows nothing', blankMs: 60_000, afterMs: 5_000, done: [] },
  { what: 'comes up late and is left', blankMs: 4_000, afterMs: 8_000, done: ['withdrawTry'] },
])('an interface that $what: $done', async ({ blankMs, ask = answer, afterMs = 20_000, done }) => {
  const calls: string[] = [];
  const shownAt = Date.now() + (blankMs ?? 0);
  const note = (name: string) => () => void calls.push(name);
  const trial = createInterfaceTrial({
    hotUi: {
      label: () => 'new',
      confirm: note('confirm'),
      withdrawTry: note('withdrawTry'),
      // push returns the new length, so this is false: the trial then neither restarts the
      // background page nor reloads this one, which has no method for it.
      fail: () => calls.push('fail') === 0,
    },
    backgroundPage: { ask, restart: note('restart') },
  });
  const page = Object.assign(new EventEmitter(), {
    isDestroyed: () => false,
    executeJavaScript: async () => Date.now() >= shownAt,
  });
  trial.follow(page as unknown as WebContents);
  page.emit('did-finish-load');
  await vi.advanceTimersByTimeAsync(afterMs);
  trial.quit();
  expect(calls).toEqual(done);
});
