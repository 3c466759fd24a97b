/*
 * Tries the job runner on real worker threads with jobs that hang, throw or fill the memory. Each
 * must fail alone, while the jobs queued behind it finish on a new thread.
 */
import { Worker } from 'node:worker_threads';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { createJobRunner, type JobRunner } from './jobRunner';

/**
 * `die` throws outside its promise, so the error ends the thread and does not come back as an
 * answer.
 */
const THREAD = `
  const { parentPort, threadId } = require('node:worker_threads');
  const jobs = {
    hang() { for (;;); },
    die() { setImmediate(() => { throw new Error('broken'); }); return new Promise(() => {}); },
    swallow() { const all = []; for (;;) all.push(new Array(1e5).fill(all.length)); },
    thread: () => threadId,
  };
  parentPort.on('message', async ({ id, job }) =>
    parentPort.postMessage({ id, value: await jobs[job]() }));
`;

type TestJobs = Record<'hang' | 'die' | 'swallow' | 'thread', () => number>;
let runner: JobRunner<TestJobs>;
// Only the timers of the limit are faked; the threads run in real time.
beforeEach(() => void vi.useFakeTimers({ toFake: ['setTimeout', 'clearTimeout'] }));
afterEach(() => {
  runner.stop();
  vi.useRealTimers();
});

test.each([
  { job: 'hang', failure: /took longer/ },
  { job: 'die', failure: /broken/ },
  { job: 'swallow', failure: /memory/ },
] as const)(
  'a job that would $job fails alone; a new thread does what waited',
  async ({ job, failure }) => {
    runner = createJobRunner<TestJobs>({
      start: () =>
        new Worker(THREAD, { eval: true, resourceLimits: { maxOldGenerationSizeMb: 20 } }),
      limitMs: 2000,
    });
    const first = await runner.run('thread');
    // One job runs at a time by default, so the last two are still waiting when the first fails.
    const all = Promise.allSettled([runner.run(job), runner.run('thread'), runner.run('thread')]);
    if (job === 'hang') vi.advanceTimersByTime(2000);
    const [bad, ...waited] = await all;
    expect(bad).toMatchObject({
      status: 'rejected',
      reason: { message: expect.stringMatching(failure) },
    });
    expect(waited).toEqual([1, 2].map(() => ({ status: 'fulfilled', value: expect.any(Number) })));
    // Another thread id proves that the old thread was replaced.
    expect(await runner.run('thread')).not.toBe(first);
    runner.stop();
    await expect(runner.run('thread')).rejects.toThrow('stopped');
  },
);
