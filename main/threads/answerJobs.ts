import { type MessagePort, parentPort } from 'node:worker_threads';
import { messageOf } from '../../src/outsideData/messageOf';
import type { JobNews, JobRequest, Jobs } from './jobRunner';

/** The thread's end: answers each request with the job of that name. */
export function answerJobs(
  jobs: Jobs,
  port: Pick<MessagePort, 'on' | 'postMessage'> | null = parentPort,
): void {
  port?.on('message', async ({ id, job, args }: JobRequest) => {
    try {
      const run = Object.hasOwn(jobs, job) ? jobs[job] : undefined;
      if (!run) throw new Error(`No job is called ${job}`);
      port.postMessage({ id, value: await run(...args) });
    } catch (error) {
      // Error objects lose their class on the way.
      port.postMessage({ id, error: messageOf(error) });
    }
  });
}

/** Tells the host how the work goes. */
export const tellHost = (told: unknown): void =>
  parentPort?.postMessage({ told } satisfies JobNews);
