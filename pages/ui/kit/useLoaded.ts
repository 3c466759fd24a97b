import { type DependencyList, useEffect, useState } from 'react';

interface LoadedOptions {
  /** What the value belongs to: that of another one is not shown. Without it, the last value stays. */
  readonly of?: unknown;
  /** Loads only what is still wanted after so long. */
  readonly waitMs?: number;
  /** Stands before the error in the log. */
  readonly problem?: string;
}

/**
 * What was loaded last; undefined before. It is loaded anew whenever an input changes, and what comes
 * too late for that is dropped. Where `load` fails or brings undefined, the last value stays.
 */
export function useLoaded<T>(
  load: (isWanted: () => boolean) => Promise<T | undefined>,
  inputs: DependencyList,
  { of, waitMs, problem = '[Tessaline] 没读到：' }: LoadedOptions = {},
): T | undefined {
  const [loaded, setLoaded] = useState<{ readonly of: unknown; readonly value: T }>();
  function begin() {
    let isGone = false;
    async function run() {
      try {
        const value = await load(() => !isGone);
        if (!isGone && value !== undefined) setLoaded({ of, value });
      } catch (error) {
        console.warn(problem, error);
      }
    }
    const timer = waitMs === undefined ? void run() : setTimeout(run, waitMs);
    return () => {
      isGone = true;
      clearTimeout(timer);
    };
  }
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever calls it names the inputs
  useEffect(begin, inputs);
  return loaded && Object.is(loaded.of, of) ? loaded.value : undefined;
}
