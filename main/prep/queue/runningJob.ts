import type { HolderInfo } from '../../../src/reader/records';

/** The one heavy job that runs now, as the learner sees it. */
export interface Holder {
  get(): HolderInfo | null;
  /** Stops it if it is that one. */
  stop(key: string): void;
  /** Names a job while its work runs. */
  holding<T>(info: HolderInfo, stop: () => void, work: () => Promise<T>): Promise<T>;
}

export function createHolder(onChange: (info: HolderInfo | null) => void): Holder {
  let current: { readonly info: HolderInfo; readonly stop: () => void } | null = null;
  return {
    get: () => current?.info ?? null,
    stop(key) {
      if (current?.info.key === key) current.stop();
    },
    async holding(info, stop, work) {
      const entry = { info, stop };
      current = entry;
      onChange(info);
      try {
        return await work();
      } finally {
        if (current === entry) {
          current = null;
          onChange(null);
        }
      }
    },
  };
}
