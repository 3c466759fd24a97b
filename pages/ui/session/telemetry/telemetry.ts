// What the page counts for the anonymous usage statistics. None of it may disturb the page.

import {
  createScreenTimer,
  type InsightAction,
  insightRequests,
  LONGEST_ACTION_MS,
  PLATFORM_PATTERN,
  type ScreenTimer,
} from '../../../../src/insights';

const ERROR_PAUSE_MS = 60_000;

/** Counts an action. `code` tells which, `platform` the kind of media it was about. */
export function sendTelemetryAction(
  name: InsightAction,
  code?: string,
  platform?: string,
  ms?: number,
): void {
  insightRequests
    .action({
      name,
      ...(code && { code }),
      ...(platform && { platform }),
      ...(ms && { ms: Math.min(Math.round(ms), LONGEST_ACTION_MS) }),
    })
    .catch(() => undefined);
}

let screenTimer: ScreenTimer | undefined;

/** Tells that the user is on another screen now. The time counts while the page can be seen. */
export function enterScreen(path: string): void {
  if (!screenTimer) {
    const timer = createScreenTimer((screen, ms) =>
      sendTelemetryAction('screen', screen, undefined, ms),
    );
    document.addEventListener('visibilitychange', () =>
      document.visibilityState === 'hidden' ? timer.pause() : timer.resume(),
    );
    screenTimer = timer;
  }
  screenTimer.enter(path);
}

const PLATFORMS: readonly (readonly [keys: RegExp, platform: string])[] = [
  [/^rss:/, 'podcast'],
  [/^book:/, 'book'],
  [/^article:/, 'article'],
  [/^(?:yt|youtube):/, 'youtube'],
];
const FILE = 'file';

/** The kind of media behind an item's key. */
export const statPlatformOfKey = (itemKey: string | null | undefined): string =>
  PLATFORMS.find(([keys]) => keys.test(itemKey ?? ''))?.[1] ?? FILE;

let statPlatform = FILE;

/** Names the kind of media that plays now. */
export function setStatPlatform(platform: string): void {
  statPlatform = PLATFORM_PATTERN.test(platform) ? platform : FILE;
}

export const currentStatPlatform = (): string => statPlatform;

/** Reports that the page has errors, not which ones: at most once a minute. */
export function reportUiErrors(now: () => number = () => performance.now()): void {
  let lastAt = Number.NEGATIVE_INFINITY;
  const report = () => {
    if (now() - lastAt < ERROR_PAUSE_MS) return;
    lastAt = now();
    insightRequests.error({ name: 'js_error', code: 'ui' }).catch(() => undefined);
  };
  addEventListener('error', report);
  addEventListener('unhandledrejection', report);
}
