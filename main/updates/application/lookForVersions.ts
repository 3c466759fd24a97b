const FIRST_CHECK_MS = 30_000;
const CHECK_EVERY_MS = 3_600_000;
/** Whoever comes back to the application has it look again, but not sooner. */
const CHECK_AGAIN_AFTER_MS = 900_000;

/** Looks for new versions from time to time. */
export function lookForVersions(look: () => void): {
  /** The user comes back to the application. */
  onFocus(): void;
  /** Looks for nothing more. */
  close(): void;
} {
  let lookedAt = 0;
  function lookNow() {
    lookedAt = Date.now();
    look();
  }
  const first = setTimeout(lookNow, FIRST_CHECK_MS);
  const timer = setInterval(lookNow, CHECK_EVERY_MS);
  return {
    onFocus() {
      if (Date.now() - lookedAt >= CHECK_AGAIN_AFTER_MS) lookNow();
    },
    close() {
      clearTimeout(first);
      clearInterval(timer);
    },
  };
}
