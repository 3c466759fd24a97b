import { useState } from 'react';

export interface Operation {
  readonly isBusy: boolean;
  readonly error: string | null;
  /** `describe` puts a failure into the user's words. */
  run(work: () => Promise<unknown>, describe: (error: unknown) => string): Promise<void>;
}

/** What a control does when it is used, and what went wrong with that. */
export function useOperation(): Operation {
  const [isBusy, setIsBusy] = useState(false);
  const [error, setError] = useState<string | null>(null);
  return {
    isBusy,
    error,
    async run(work, describe) {
      setIsBusy(true);
      setError(null);
      try {
        await work();
      } catch (failure) {
        setError(describe(failure));
      } finally {
        setIsBusy(false);
      }
    },
  };
}

/** The reason of a failure, for a text that goes on with it. */
export const reasonOf = (error: unknown): string =>
  (error instanceof Error && error.message) || '后台暂时没有回应，请稍后再试';
