/** `isAhead`: nobody looks yet at what the task brings. */
export type TranslationQueue = <T>(task: () => Promise<T>, isAhead?: boolean) => Promise<T>;

/**
 * Lets a few tasks run at once. Of the others the newest comes first, as that is where the user is
 * now; those that nobody looks at yet come last, in their order.
 */
export function createTranslationQueue(mostAtOnce: number): TranslationQueue {
  const waiting: (() => void)[] = [];
  let running = 0;

  return async (task, isAhead = false) => {
    if (running >= mostAtOnce) {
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
