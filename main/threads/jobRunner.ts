import type { Worker } from 'node:worker_threads';

// biome-ignore lint/suspicious/noExplicitAny: a table of jobs with arguments of every kind
export type Jobs = Readonly<Record<string, (...args: any[]) => unknown>>;

export interface JobRequest {
  readonly id: number;
  readonly job: string;
  readonly args: readonly unknown[];
}

type JobAnswer =
  | { readonly id: number; readonly value: unknown }
  | { readonly id: number; readonly error: string };

/** What a thread says while it works. */
export interface JobNews {
  readonly told: unknown;
}

export interface JobRunner<J extends Jobs> {
  run<Name extends keyof J & string>(
    job: Name,
    ...args: Parameters<J[Name]>
  ): Promise<Awaited<ReturnType<J[Name]>>>;
  /** Ends the thread; what still runs or waits fails. */
  stop(): void;
}

export interface JobRunnerDeps {
  /** Starts the thread; called for the first job, and again after a thread has died. */
  readonly start: () => Worker;
  /** A job that takes longer costs the thread its life. */
  readonly limitMs?: number;
  /** How many jobs the thread holds at the same time; the others wait here. */
  readonly atOnce?: number;
  /** Hears what the thread tells while it works. */
  readonly onTold?: (news: unknown) => void;
}

interface Job extends JobRequest {
  readonly resolve: (value: unknown) => void;
  readonly reject: (error: Error) => void;
  timer?: NodeJS.Timeout;
}

/**
 * Has a thread do jobs. One that hangs or breaks the thread fails alone: those that waited behind
 * it are done by a new thread.
 */
export function createJobRunner<J extends Jobs>({
  start,
  limitMs,
  atOnce = 1,
  onTold,
}: JobRunnerDeps): JobRunner<J> {
  const waiting: Job[] = [];
  const running = new Map<number, Job>();
  let thread: Worker | undefined;
  let lastId = 0;
  let isStopped = false;

  function takeOut(id: number): Job | undefined {
    const job = running.get(id);
    clearTimeout(job?.timer);
    running.delete(id);
    return job;
  }

  function endThread(error: Error) {
    const ended = thread;
    thread = undefined;
    void ended?.terminate();
    for (const id of [...running.keys()]) takeOut(id)?.reject(error);
  }

  function startThread(): Worker {
    const started = start();
    const whenLost = (error: Error) => {
      if (thread !== started) return;
      endThread(error);
      postNext();
    };
    started.on('message', (answer: JobAnswer | JobNews) => {
      if ('told' in answer) {
        onTold?.(answer.told);
        return;
      }
      const job = takeOut(answer.id);
      if ('error' in answer) job?.reject(new Error(answer.error));
      else job?.resolve(answer.value);
      postNext();
    });
    started.on('error', whenLost);
    started.on('exit', (code) => whenLost(new Error(`The thread ended with code ${code}`)));
    return started;
  }

  function postNext() {
    while (running.size < atOnce) {
      const job = waiting.shift();
      if (!job) return;
      running.set(job.id, job);
      if (limitMs !== undefined) {
        job.timer = setTimeout(() => {
          endThread(new Error(`${job.job} took longer than ${limitMs / 1000} s`));
          postNext();
        }, limitMs);
      }
      try {
        thread ??= startThread();
        thread.postMessage({ id: job.id, job: job.job, args: job.args });
      } catch (error) {
        takeOut(job.id)?.reject(error instanceof Error ? error : new Error(String(error)));
      }
    }
  }

  return {
    run: (job, ...args) =>
      new Promise((resolve, reject) => {
        if (isStopped) throw new Error('The thread was stopped');
        waiting.push({
          id: ++lastId,
          job,
          args,
          resolve: resolve as (value: unknown) => void,
          reject,
        });
        postNext();
      }),
    stop() {
      isStopped = true;
      const stopped = new Error('The thread was stopped');
      for (const job of waiting.splice(0)) job.reject(stopped);
      endThread(stopped);
    },
  };
}
