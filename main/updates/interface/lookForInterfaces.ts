import type { HotUi } from './downloadedInterface';

const FIRST_CHECK_MS = 30_000;
const FIRST_CHECK_DEV_MS = 3_000;
const CHECK_EVERY_MS = 21_600_000;
const IDLE_POLL_MS = 60_000;
const APPLY_NOW_POLL_MS = 1_000;

/** Looks for new interfaces, and swaps them in while nobody uses the application. */
export function startHotUi(deps: {
  readonly hotUi: Pick<HotUi, 'check' | 'hasStaged' | 'apply'>;
  readonly dev: boolean;
  /** Swaps them in at once, also while the application is used. */
  readonly applyNow: boolean;
  readonly isIdle: () => boolean;
  /** Loads the pages anew. */
  readonly reload: () => void;
}): { check(): Promise<void>; close(): void } {
  const { hotUi, applyNow } = deps;
  let idlePoll: NodeJS.Timeout | undefined;

  function applyWhenIdle() {
    if (hotUi.hasStaged() && !applyNow && !deps.isIdle()) return;
    clearInterval(idlePoll);
    if (hotUi.hasStaged() && hotUi.apply()) deps.reload();
  }

  async function check() {
    if (!(await hotUi.check())) return;
    clearInterval(idlePoll);
    idlePoll = setInterval(applyWhenIdle, applyNow ? APPLY_NOW_POLL_MS : IDLE_POLL_MS);
  }

  const first = setTimeout(check, deps.dev ? FIRST_CHECK_DEV_MS : FIRST_CHECK_MS);
  const checks = setInterval(check, CHECK_EVERY_MS);
  return {
    check,
    close() {
      clearTimeout(first);
      clearInterval(checks);
      clearInterval(idlePoll);
    },
  };
}
