// One job for each episode that is being prepared, whoever asks for it.

import { readFile } from 'node:fs/promises';
import type { PreparedFiles } from '../../../src/reader/records';
import { EPISODE_WITHOUT_SOUND } from '../../../src/transcription/transcriptionErrors';
import { remove } from '../../data/remove';
import { episodeFailure } from '../failureOfJob';
import { isFilled } from '../files';
import { DISK_FULL, isDiskFull, STOPPED } from '../media';
import type { Holder, JobQueue } from '../queue';
import { findMissing, transcribeLanguage } from '../transcription';
import { ON_BATTERY } from '../waitsForPower';
import { playEarly } from './earlyPlay';
import { episodeFolder, filesOf, folderOf } from './episodeFiles';
import type { EpisodeDeps, EpisodeRun, Origin, PrepStore } from './episodeRun';
import { createOpenFolders } from './openFolders';
import { createSoundCheck } from './soundCheck';
import { stepToRun } from './stepsInOrder';
import { createEpisodeSteps, LOCAL_ENGINE } from './whatStepsDo';

export interface EpisodeJobsDeps extends EpisodeDeps {
  /** The one line of heavy work, and the job at its head. */
  readonly queue: JobQueue;
  readonly holder: Holder;
  /** Runs after each job. */
  readonly trim: () => Promise<unknown>;
}

interface StartOptions {
  /** One bar for everything, or one for each step. */
  readonly isOneBar?: boolean;
  /** Whether the transcript that is there is made anew. */
  readonly isAnew?: boolean;
}

export interface EpisodeJobs {
  /** Whoever starts what runs already gets the result of that. */
  start(itemKey: string, origin: Origin, options?: StartOptions): Promise<PreparedFiles>;
  has(itemKey: string): boolean;
  /** Settles when the episode's job stands in the line for heavy work, or won't. */
  joined(itemKey: string): Promise<void>;
  stop(itemKey: string): void;
  /** How many there are that nobody waits for. */
  countUnasked(): number;
  /** Stops those until the machine has mains power again. */
  pauseUnasked(): void;
  /** Ends all work in a way that the next run can go on with. */
  quitting(): void;
  isLeaving(): boolean;

  /** The learner has this episode open. */
  opened(itemKey: string): void;
  /** The learner hears this episode now. Others may be prepared meanwhile. */
  heard(itemKey: string): void;
  /** The folders of running jobs and of the episodes that were opened and heard last. */
  busyFolders(): ReadonlySet<string>;
  /**
   * Deletes what is on disk of these episodes, after their jobs have ended. `exceptOpen`: what was
   * opened or heard last stays until another one is.
   */
  removeFiles(
    itemKeys: readonly string[],
    options?: { readonly exceptOpen: boolean },
  ): Promise<void>;
  /** Deletes what is left of episodes whose ids stand for others now, unless it is open. */
  removeLeft(): Promise<void>;
}

const MAX_CODE = 200;

const PREPARED = { step: 'done', state: 'done', errorCode: null, progress: 0 } as const;
/** Opening it loads its sound again. */
const EVICTED = { step: 'download', state: 'failed', errorCode: 'evicted', progress: 0 } as const;

interface Job {
  readonly stop: AbortController;
  readonly result: Promise<PreparedFiles>;
  /** Settles when it stands in the line for heavy work, or won't. */
  readonly joined: Promise<void>;
  origin: Origin;
  readonly isAnew: boolean;
  /** There is nothing left to do but to open it. */
  isPrepared?: true;
  /** What goes on after the result, while the episode plays. */
  rest?: Promise<void>;
}

async function ended(job: Job | undefined): Promise<void> {
  await job?.result;
  await job?.rest;
}

export function createEpisodeJobs(given: EpisodeJobsDeps): EpisodeJobs {
  /** By folder: a feed may give an episode another key meanwhile. */
  const jobs = new Map<string, Job>();
  const jobOf = (key: string) => jobs.get(folderOf(given, key));
  const store: PrepStore = {
    ...given.store,
    // Without a job the key stands for another episode by now.
    saveTask: (key, patch) => void (jobOf(key) && given.store.saveTask(key, patch)),
    indexLines: async (key, ...lines) => {
      if (jobOf(key)) await given.store.indexLines(key, ...lines);
    },
  };
  const deps = { ...given, store };
  const { transcription, settings, events, holder, queue } = deps;
  const runSteps = createEpisodeSteps(deps);
  const dropBrokenSound = createSoundCheck(deps.media);
  /** Folders of episodes whose downloaded file a player may still have when they are prepared. */
  const playedEarly = new Set<string>();
  let isLeaving = false;

  const unasked = () => [...jobs.values()].filter(({ origin }) => origin === 'auto');
  const codeOf = (error: unknown, { signal }: AbortController) => {
    if (signal.aborted) return String(signal.reason);
    return isDiskFull(error) ? DISK_FULL : (error as Error).message;
  };

  async function removeFolder(folder: string) {
    await deps.downloader.abandon(folder);
    // What another program has open stays until there is too much: the show goes all the same.
    await remove(folder).catch((error) =>
      console.warn('[Tessaline] 这一集的文件没删干净：', folder, error),
    );
  }

  const openFolders = createOpenFolders(removeFolder);

  async function endAndRemove(folder: string) {
    const job = jobs.get(folder);
    stop(job);
    await ended(job).catch(() => undefined);
    await removeFolder(folder);
  }

  /** Runs the steps. An episode that can be played already is answered before they end. */
  async function prepare(run: EpisodeRun, job: Job) {
    const { key } = run.item;
    const isLoading = (await stepToRun(run.files, store.task(key)?.step)) === 'download';
    const whole = runSteps(run);
    if (!isLoading || run.isAnew) return whole;
    const early = await Promise.race([playEarly(deps, run), whole.then(() => undefined)]);
    if (!early) return whole;
    job.rest = whole
      .then(async ([, path]) => {
        const lines = path && (await readFile(path, 'utf8'));
        if (path && lines !== early.shownLines()) events.subtitle({ key, path });
      })
      .catch((error) => {
        if (isLeaving) return;
        const code = codeOf(error, job.stop);
        if (code !== STOPPED) {
          console.warn('[Tessaline] 边下边播：后面那一段没做完：', run.files.dir, error);
        }
        store.saveTask(key, { state: 'failed', errorCode: code.slice(0, MAX_CODE) });
      });
    playedEarly.add(run.files.dir);
    return early.paths;
  }

  async function perform(
    key: string,
    job: Job,
    isOneBar: boolean,
    onJoined: () => void,
  ): Promise<readonly string[]> {
    const item = store.item(key);
    if (!item?.audioUrl) throw new Error(EPISODE_WITHOUT_SOUND);
    const files = await filesOf(deps, item);
    // The show was taken up again. Another download would replace the sound that is being played.
    if (openFolders.keep(files.dir)) store.saveTask(key, { step: 'transcribe' });
    const task = store.task(key);
    // Until it is whole, a download may well be unreadable.
    if (task && task.step !== 'download') await dropBrokenSound(files, job.stop.signal);
    if (job.origin === 'resume' && task?.origin === 'auto') job.origin = 'auto';
    const run: EpisodeRun = {
      item: { ...item, audioUrl: item.audioUrl },
      files,
      origin: job.origin,
      signal: job.stop.signal,
      isOneBar,
      isAnew: job.isAnew,
      keepRaw: playedEarly.has(files.dir),
    };
    if (job.origin !== 'auto') openFolders.open(files.dir);
    if (!job.isAnew && task?.state === 'done' && (await stepToRun(files, task.step)) === 'done') {
      job.isPrepared = true;
      return runSteps(run);
    }
    store.saveTask(key, {
      state: 'queued',
      origin: job.origin,
      errorCode: null,
      ...(isOneBar && { engine: LOCAL_ENGINE }),
    });
    events.changed();

    const hasTranscript = !job.isAnew && (await isFilled(files.srt));
    const isSpoken = isOneBar && !hasTranscript && !item.transcript;
    const language = transcribeLanguage(settings(), item.language);
    const missing = findMissing(transcription, isSpoken ? language : undefined);
    if (missing) throw missing;
    onJoined();
    // Opening a known episode again never waits behind somebody's transcription.
    if (job.origin === 'user' && deps.growing && hasTranscript) return prepare(run, job);
    return queue(
      job.stop.signal,
      () =>
        holder.holding(
          { kind: 'episode', key, title: item.title },
          () => job.stop.abort(STOPPED),
          () => prepare(run, job),
        ),
      () => job.origin === 'auto',
    );
  }

  /** The transcript from before is still there; its sound may not be. */
  async function keepTranscript(key: string) {
    const item = store.item(key);
    const files = item && (await filesOf(deps, item));
    const isWhole = files && (await stepToRun(files, 'done')) === 'done';
    store.saveTask(key, isWhole ? PREPARED : EVICTED);
  }

  async function fail(key: string, job: Job, error: Error): Promise<PreparedFiles> {
    if (isLeaving || jobOf(key) !== job) return { ok: false, reason: '' };
    if (error.message === EPISODE_WITHOUT_SOUND)
      return { ok: false, reason: EPISODE_WITHOUT_SOUND };
    const code = codeOf(error, job.stop);
    const isPause = code === STOPPED || code === ON_BATTERY;
    if (!isPause) console.warn('[Tessaline] 准备失败：', folderOf(deps, key), error);
    const task = store.task(key);
    if (job.isAnew) await keepTranscript(key);
    else if (!job.isPrepared) {
      store.saveTask(key, {
        state: 'failed',
        errorCode: code.slice(0, MAX_CODE),
        attempts: (task?.attempts ?? 0) + 1,
      });
    }
    return { ok: false, reason: isPause ? '' : episodeFailure(error, task) };
  }

  function start(
    key: string,
    origin: Origin,
    { isOneBar = true, isAnew = false }: StartOptions = {},
  ): Promise<PreparedFiles> {
    if (isLeaving) return Promise.resolve({ ok: false, reason: '' });
    const folder = folderOf(deps, key);
    const known = jobs.get(folder);
    // One that is being stopped has to end first.
    if (known?.stop.signal.aborted)
      return ended(known).then(() => start(key, origin, { isOneBar, isAnew }));
    if (known) {
      // What began by itself is waited for now.
      if (origin === 'user' && known.origin === 'auto') {
        known.origin = origin;
        openFolders.open(folder);
      }
      return known.result;
    }
    const stop = new AbortController();
    const end = () => {
      jobs.delete(folder);
      events.changed();
    };
    let onJoined = () => {};
    const joined = new Promise<void>((resolve) => {
      onJoined = resolve;
    });
    const result = Promise.resolve()
      .then(() => perform(key, job, isOneBar, onJoined))
      .then(
        (paths): PreparedFiles => ({ ok: true, paths }),
        (error) => fail(key, job, error),
      )
      .finally(() => {
        onJoined();
        if (job.rest) {
          events.changed();
          void job.rest.finally(end);
        } else end();
        if (!isLeaving) void deps.trim();
      });
    const job: Job = { stop, origin, isAnew, result, joined };
    jobs.set(folder, job);
    return result;
  }

  const stop = (job: Job | undefined, reason = STOPPED) => job?.stop.abort(reason);

  return {
    start,
    has: (key) => jobOf(key) !== undefined,
    joined: async (key) => jobOf(key)?.joined,
    stop: (key) => stop(jobOf(key)),
    countUnasked: () => unasked().length,
    pauseUnasked() {
      for (const job of unasked()) stop(job, ON_BATTERY);
    },
    quitting() {
      isLeaving = true;
      for (const job of jobs.values()) stop(job);
    },
    isLeaving: () => isLeaving,

    opened: (key) => openFolders.open(folderOf(deps, key)),
    heard: (key) => openFolders.hear(folderOf(deps, key)),
    busyFolders: () => new Set([...jobs.keys(), ...openFolders.all()]),
    async removeFiles(keys, { exceptOpen } = { exceptOpen: false }) {
      await Promise.all(
        keys.map(async (key) => {
          const folder = folderOf(deps, key);
          if (!exceptOpen || !openFolders.dropLater(folder)) await endAndRemove(folder);
        }),
      );
    },
    async removeLeft() {
      for (const filesKey of store.leftFiles()) {
        const folder = episodeFolder(deps.mediaDir, filesKey);
        if (openFolders.all().includes(folder)) continue;
        await endAndRemove(folder);
        store.endLeftFiles(filesKey);
      }
    },
  };
}
