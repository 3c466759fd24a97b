import { createSerialQueue } from '../../../src/state/serialQueue';
import { STOPPED } from '../media';

/**
 * Runs downloads with what follows them, and other heavy work, one by one, in the order in which they came;
 * what the machine does unasked comes after what the learner waits for. A stopped job leaves the line.
 */
export type JobQueue = <T>(
  signal: AbortSignal,
  work: () => Promise<T>,
  isUnasked?: () => boolean,
) => Promise<T>;

interface Waiting {
  readonly run: () => Promise<void>;
  readonly isUnasked: () => boolean;
}

export function createJobQueue(): JobQueue {
  const turns = createSerialQueue();
  const waiting: Waiting[] = [];

  /** The learner may have asked for a job since it joined the line. */
  async function runNext() {
    const asked = waiting.findIndex(({ isUnasked }) => !isUnasked());
    const [next] = waiting.splice(Math.max(0, asked), 1);
    await next?.run();
  }

  return (signal, work, isUnasked = () => false) =>
    new Promise((resolve, reject) => {
      const leave = () => reject(new Error(STOPPED));
      if (signal.aborted) return leave();
      signal.addEventListener('abort', leave, { once: true });
      async function run() {
        signal.removeEventListener('abort', leave);
        if (!signal.aborted) await work().then(resolve, reject);
      }
      waiting.push({ run, isUnasked });
      void turns(runNext);
    });
}
