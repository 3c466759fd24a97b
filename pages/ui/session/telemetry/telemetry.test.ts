/*
 * Checks what the telemetry functions pass to `sendMessage`, recorded by a mock, and how they name
 * kinds of media. The mock is cleared before each test, but the screen timer and the current
 * platform live in the module and outlast a test. Time is driven by hand, so no test waits.
 */
import { afterAll, beforeEach, expect, test, vi } from 'vitest';
import {
  currentStatPlatform,
  enterScreen,
  reportUiErrors,
  sendTelemetryAction,
  setStatPlatform,
  statPlatformOfKey,
} from './telemetry';

const sendMessage = vi.fn(async (_: unknown) => ({ error: 'refused' }));
const sent = () => sendMessage.mock.calls.map(([request]) => request);

beforeEach(() => {
  sendMessage.mockClear();
  vi.stubGlobal('browser', { runtime: { id: 'tessaline', sendMessage } });
});
afterAll(() => void vi.unstubAllGlobals());

test('counts actions with only what is known of them', () => {
  sendTelemetryAction('lookup');
  // The empty code is falsy and so left out of the request. 900,000.4 is rounded to 900,000 and
  // then cut to the longest action, 600,000.
  sendTelemetryAction('watch_time', '', 'podcast', 900_000.4);
  expect(sent()).toEqual([
    { type: 'TELEMETRY_ACTION', name: 'lookup' },
    { type: 'TELEMETRY_ACTION', name: 'watch_time', platform: 'podcast', ms: 600_000 },
  ]);
});

test('counts the time on each screen while it can be seen', () => {
  vi.useFakeTimers();
  // `enterScreen` attaches its listener to the `document` it finds on its first call only, so this
  // page must be in place before that.
  const page = Object.assign(new EventTarget(), { visibilityState: 'visible' });
  vi.stubGlobal('document', page);
  const show = (state: string) => {
    page.visibilityState = state;
    page.dispatchEvent(new Event('visibilitychange'));
  };
  enterScreen('/home');
  vi.advanceTimersByTime(2000);
  // Hiding sends the 2000 ms so far. The next 5000 pass unseen and count for nothing, and the last
  // 1000 are sent when '/study' is entered.
  show('hidden');
  vi.advanceTimersByTime(5000);
  show('visible');
  vi.advanceTimersByTime(1000);
  enterScreen('/study');
  vi.useRealTimers();
  expect(sent()).toMatchObject([
    { name: 'screen', code: 'home', ms: 2000 },
    { name: 'screen', code: 'home', ms: 1000 },
  ]);
});

test('reports errors of the page once a minute', () => {
  const page = new EventTarget();
  vi.stubGlobal('addEventListener', page.addEventListener.bind(page));
  let now = 0;
  reportUiErrors(() => now);
  // The first error is reported at once. The one at 10,000 falls within the 60,000 ms pause, and
  // 61,000 is past it, counted from the report at 0.
  for (const [time, kind] of [
    [0, 'error'],
    [10_000, 'unhandledrejection'],
    [61_000, 'error'],
  ] as const) {
    now = time;
    page.dispatchEvent(new Event(kind));
  }
  const report = { type: 'TELEMETRY_ERROR', name: 'js_error', code: 'ui' };
  expect(sent()).toEqual([report, report]);
});

test('names the kind of media', () => {
  const kinds = ['rss:a', 'book:1:2', 'article:x', 'yt:x', 'local:42', undefined];
  expect(kinds.map(statPlatformOfKey)).toEqual([
    ...['podcast', 'book', 'article', 'youtube'],
    ...['file', 'file'],
  ]);
  const named = ['podcast', 'Podcast', 'a-b'].map((platform) => {
    setStatPlatform(platform);
    return currentStatPlatform();
  });
  expect(named).toEqual(['podcast', 'file', 'file']);
});
