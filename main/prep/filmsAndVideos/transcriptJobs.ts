// What local files and videos have in common: one transcription for each, in the line of heavy work,
// whose last word is kept for the next run.
import { mkdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import type { HolderInfo } from '../../../src/reader/records';
import type { Remakable } from '../../../src/transcription/jobStatus';
import { replaceFile } from '../../data/durableFiles';
import { remove } from '../../data/remove';
import { STOPPED } from '../media';
import type { Holder, JobQueue } from '../queue';
import { canRecognise, type TranscriptionDeps } from '../transcription';

/**
 * How a job ended without a transcript. It is written to the state file, so a later run can still
 * show it; the reason is empty for a stopped one.
 */
type Ended = {
  readonly state: 'stopped' | 'failed';
  readonly percent: number;
  readonly reason: string;
};
type Running<Step> = {
  readonly state: 'queued' | 'running';
  readonly step: Step;
  readonly percent: number;
  readonly etaSec: number | null;
  readonly startedAt?: number;
};
type Status<Step, Done> = { readonly state: 'none' } | Running<Step> | Ended | (Done & Remakable);

interface Subject<Step, Done> {
  readonly queue: JobQueue;
  readonly holder: Holder;
  readonly transcription: TranscriptionDeps;
  readonly firstStep: Step;
  /** Begins the log's line about a failure. */
  readonly complaint: string;
  infoOf(key: string): HolderInfo;
  /** Where everything about it is kept; nothing when it is gone. */
  folderOf(key: string): Promise<string | undefined>;
  /** The transcript, if it was made. */
  find(folder: string): Promise<Done | undefined>;
  /** What a transcript would be written in now. */
  languageOf(key: string): string;
  /**
   * Reports come without a state, since work marks each of them as running. Rejecting is how a
   * failure or a stop gets to end.
   */
  make(
    key: string,
    folder: string,
    signal: AbortSignal,
    report: (running: Omit<Running<Step>, 'state'>) => void,
  ): Promise<Done>;
  /** Tells the learner why it failed. */
  reasonOf(error: Error): string;
  /** The percent that is shown for a job that has ended at this point. */
  percentAt(running: Running<Step>): number;
  onStatus(key: string, status: Status<Step, Done>): void;
}

export interface TranscriptJobs<AnyStatus> {
  status(key: string): Promise<AnyStatus>;
  /** Answers how it ended. A second start joins the first. */
  start(key: string): Promise<AnyStatus>;
  stop(key: string): void;
  stopAll(): void;
}

const STATE_FILE = 'state.json';
const LANGUAGE_FILE = 'language.txt';

/**
 * Whatever can't be read as a stopped or failed job counts as no note at all, while a missing
 * percent or reason only falls back to 0 or an empty text.
 */
async function readEnded(folder: string): Promise<Ended | undefined> {
  const stored = parseJson(await readFile(join(folder, STATE_FILE), 'utf8').catch(() => ''));
  if (!isRecord(stored)) return undefined;
  const { state, percent, reason } = stored;
  if (state !== 'stopped' && state !== 'failed') return undefined;
  return {
    state,
    percent: typeof percent === 'number' ? percent : 0,
    reason: typeof reason === 'string' ? reason : '',
  };
}

export function createTranscriptJobs<Step, Done extends { readonly state: 'done' }>(
  subject: Subject<Step, Done>,
): TranscriptJobs<Status<Step, Done>> {
  interface Job {
    readonly stop: AbortController;
    readonly result: Promise<Status<Step, Done>>;
    status: Running<Step>;
  }
  // Holds a job from its start until its result is known, also while it is being stopped. Both
  // joining and stopping go by this map.
  const jobs = new Map<string, Job>();

  async function find(key: string, folder: string): Promise<(Done & Remakable) | undefined> {
    const found = await subject.find(folder);
    if (!found) return undefined;
    const language = subject.languageOf(key);
    const noted = await readFile(join(folder, LANGUAGE_FILE), 'utf8').catch(() => undefined);
    // A transcript without a language note differs from every language, so it too can be remade,
    // provided that the current language can be recognised here.
    const canBeRemade = noted !== language && canRecognise(subject.transcription, language);
    return canBeRemade ? { ...found, canBeRemade } : found;
  }

  /** Whoever starts where there is a transcript wants it in another language. */
  async function findFitting(key: string): Promise<Done | undefined> {
    const folder = await subject.folderOf(key);
    const found = folder === undefined ? undefined : await find(key, folder);
    return found?.canBeRemade ? undefined : found;
  }

  async function work(key: string, job: Job): Promise<Done> {
    const { signal } = job.stop;
    const folder = await subject.folderOf(key);
    if (folder === undefined) throw new Error('gone');
    await mkdir(folder, { recursive: true });
    // Read before the long work: the settings may change meanwhile, and the note has to name the
    // language that this transcript was begun in.
    const language = subject.languageOf(key);
    const done = await subject.make(key, folder, signal, (running) => {
      const next = { state: 'running' as const, ...running };
      // The same percent may be reported many times; listeners hear only of a change. The first
      // report always passes, as its state differs from queued.
      if (JSON.stringify(next) === JSON.stringify(job.status)) return;
      job.status = next;
      subject.onStatus(key, next);
    });
    // Written only after make has succeeded. A failed remake leaves the earlier note, and with it
    // the offer to try again.
    await replaceFile(join(folder, LANGUAGE_FILE), language);
    // An old failure would otherwise show up again if the transcript were ever deleted.
    await remove(join(folder, STATE_FILE));
    return done;
  }

  async function end(key: string, { stop, status }: Job, error: Error): Promise<Ended> {
    // An aborted signal decides, whatever error the interrupted work threw, so a stop is neither
    // logged nor shown as a failure.
    const isStopped = stop.signal.aborted || error.message === STOPPED;
    if (!isStopped) console.warn(subject.complaint, key, error);
    const ended: Ended = {
      state: isStopped ? 'stopped' : 'failed',
      percent: subject.percentAt(status),
      reason: isStopped ? '' : subject.reasonOf(error),
    };
    try {
      const folder = await subject.folderOf(key);
      if (folder === undefined) return ended;
      await mkdir(folder, { recursive: true });
      await replaceFile(join(folder, STATE_FILE), JSON.stringify({ ...ended, path: key }));
    } catch {
      // All that is lost is what the next run would show about this one.
    }
    return ended;
  }

  const operations: TranscriptJobs<Status<Step, Done>> = {
    async status(key) {
      // A job in memory comes before anything on disk: during a remake the earlier transcript is
      // still there.
      const running = jobs.get(key)?.status;
      if (running) return running;
      const folder = await subject.folderOf(key);
      if (folder === undefined) return { state: 'none' };
      // A transcript outranks the note of a failure. If a remake fails and the earlier files
      // remain, they are shown as done.
      return (await find(key, folder)) ?? (await readEnded(folder)) ?? { state: 'none' };
    },
    start(key) {
      const known = jobs.get(key);
      // One that is being stopped has to end first.
      if (known?.stop.signal.aborted) return known.result.then(() => operations.start(key));
      if (known) return known.result;
      const { queue, holder } = subject;
      const stop = new AbortController();
      // Refers to job, which is declared further down. That works because it is only called from a
      // promise callback, after start has run to its end.
      const waitAndWork = () =>
        queue(stop.signal, () =>
          holder.holding(
            subject.infoOf(key),
            () => stop.abort(STOPPED),
            () => work(key, job),
          ),
        );
      // A fitting transcript ends the job without a place in the queue. Every error goes through
      // end, so the result resolves with a status such as failed instead of rejecting.
      const result = findFitting(key)
        .then((found) => found ?? waitAndWork())
        .catch((error) => end(key, job, error))
        .then((status) => {
          // Removed before listeners are told, so that one that starts the key again gets a new
          // job and not this finished one.
          jobs.delete(key);
          subject.onStatus(key, status);
          return status;
        });
      const status = { step: subject.firstStep, percent: 0, etaSec: null };
      const job: Job = { stop, result, status: { state: 'queued', ...status } };
      // Entered before start returns, with nothing awaited in between; two calls in a row
      // therefore share one job.
      jobs.set(key, job);
      subject.onStatus(key, job.status);
      return result;
    },
    stop(key) {
      // Only gives the signal. The entry stays until the work has wound up, and a key without a
      // job is ignored.
      jobs.get(key)?.stop.abort(STOPPED);
    },
    stopAll() {
      for (const { stop } of jobs.values()) stop.abort(STOPPED);
    },
  };
  return operations;
}
