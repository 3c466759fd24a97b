/** `isAhead`: nobody looks yet at what the task brings. */
export type TranslationQueue = <T>(task: () => Promise<T>, isAhead?: boolean) => Promise<T>;

/** So many translations are asked for at once. */
const MOST_AT_ONCE = 2;

/**
 * Lets a few tasks run at once. Of the others the newest comes first, as that is where the user is
 * now; those that nobody looks at yet come last, in their order.
 */
export function createTranslationQueue(): TranslationQueue {
  const waiting: (() => void)[] = [];
  let running = 0;

  return async (task, isAhead = false) => {
    if (running >= MOST_AT_ONCE) {
      await new Promise<void>((enter) => {
        if (isAhead) waiting.push(enter);
        else waiting.unshift(enter);
      });
    } else running += 1;
    try {
      return await task();
    } finally {
      // Whoever waits takes over the place.
      const next = waiting.shift();
      if (next) next();
      else running -= 1;
    }
  };
}
