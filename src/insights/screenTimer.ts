import { MAX_INSIGHT_MS } from './events';
import { CODE_PATTERN } from './usageNames';

/** The name under which the time on a page address is counted: /reader/[id] is "reader.id". */
export function screenName(path: string): string {
  const name = path
    .split('/')
    .filter((part) => part && !(part.startsWith('(') && part.endsWith(')')))
    .join('.')
    .replace(/[[\]]/g, '');
  if (!name) return 'root';
  return CODE_PATTERN.test(name) ? name : 'other';
}

export interface ScreenTimer {
  /** Another screen is shown: the time on the last one is reported. */
  enter(path: string): void;
  /** Reports the time so far; none is counted until `resume` or another screen. */
  pause(): void;
  resume(): void;
  current(): string | undefined;
}

export function createScreenTimer(
  report: (screen: string, ms: number) => void,
  now: () => number = Date.now,
): ScreenTimer {
  let screen: string | undefined;
  let startedAt = 0;
  let isPaused = false;

  function reportTime() {
    if (screen === undefined || isPaused) return;
    const ms = Math.round(now() - startedAt);
    report(screen, Math.min(Math.max(ms, 0), MAX_INSIGHT_MS));
  }

  return {
    enter(path) {
      const name = screenName(path);
      if (name === screen) return;
      reportTime();
      screen = name;
      startedAt = now();
      isPaused = false;
    },
    pause() {
      reportTime();
      isPaused = true;
    },
    resume() {
      if (isPaused) startedAt = now();
      isPaused = false;
    },
    current: () => screen,
  };
}
