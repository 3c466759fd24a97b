import { type DependencyList, useMemo, useState } from 'react';
import { useLoaded } from './useLoaded';
import { useWhenOnline } from './useWhenOnline';

interface Retried<T> {
  /** Undefined while it is loading, null where it can't be had. */
  readonly value: T | null | undefined;
  readonly retry: () => void;
}

/** Loads something from outside: again at each new input, on demand, and when the connection is back. */
export function useRetried<T>(
  load: () => Promise<T | null | undefined>,
  inputs: DependencyList,
  problem: string,
): Retried<T> {
  const [tries, setTries] = useState(0);
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever calls it names the inputs
  const request = useMemo(() => ({ load }), [...inputs, tries]);
  const value = useLoaded(
    () =>
      request.load().catch((error: unknown) => {
        console.warn(problem, error);
        return null;
      }),
    [request, problem],
    { of: request },
  );
  const retry = () => setTries((count) => count + 1);
  useWhenOnline(value === null, retry);
  return { value, retry };
}
