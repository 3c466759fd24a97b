import { createSerialQueue } from '../../../src/state/serialQueue';
import { STOPPED } from '../media';

/** Runs heavy work one by one, in the order in which it came. A stopped job leaves the line. */
export type JobQueue = <T>(signal: AbortSignal, work: () => Promise<T>) => Promise<T>;

export function createJobQueue(): JobQueue {
  const queue = createSerialQueue();
  return (signal, work) =>
    new Promise((resolve, reject) => {
      const leave = () => reject(new Error(STOPPED));
      if (signal.aborted) return leave();
      signal.addEventListener('abort', leave, { once: true });
      queue(async () => {
        signal.removeEventListener('abort', leave);
        if (signal.aborted) throw new Error(STOPPED);
        return work();
      }).then(resolve, reject);
    });
}
