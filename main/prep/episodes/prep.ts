// Prepares episodes for study: one job for each, whoever asks for it.
import { readFile } from 'node:fs/promises';
import type { PreparedFiles } from '../../../src/reader/records';
import { remove } from '../../data/remove';
import { isFilled, touch } from '../files';
import { baseLang } from '../lines';
import { DISK_FULL, isDiskFull, STOPPED } from '../media';
import type { Holder, JobQueue } from '../queue';
import {
  canRecognise,
  findMissing,
  hasResults,
  localMissingBytes,
  transcribeLanguage,
} from '../transcription';
import { playEarly } from './earlyPlay';
import { type EpisodeFiles, episodeFolder, findEpisodeFiles } from './episodeFiles';
import type { EpisodeDeps, EpisodeRun, Origin } from './episodeRun';
import { episodeFailure, ON_BATTERY } from './failures';
import { createOpenFolders } from './openFolders';
import { createEpisodeSteps, LOCAL_ENGINE } from './runSteps';
import { createSoundCheck } from './soundCheck';
import { stepToRun } from './steps';
import { transcriptLang } from './transcriptFor';

export interface PrepDeps extends EpisodeDeps {
  /** The one line of heavy work, and the job at its head. */
  readonly queue: JobQueue;
  readonly holder: Holder;
  readonly onBattery: () => boolean;
  /** Runs after each job. */
  readonly trim: () => Promise<unknown>;
}

export interface Prep {
  /** Makes an episode studyable, and answers the paths of its sound and its subtitles. */
  start(itemKey: string): Promise<PreparedFiles>;
  /**
   * Whether it was transcribed in a language that the learner neither studies nor chose, or from other
   * sound than it has now.
   */
  canBeRemade(itemKey: string): Promise<boolean>;
  /** The same as `start`, but such a transcript is made anew. */
  transcribe(itemKey: string): Promise<PreparedFiles>;
  /** The same, shown as a download. */
  download(itemKey: string): Promise<PreparedFiles>;
  stop(itemKey: string): void;
  /** Whether it is known which recording the transcript is timed to. */
  hasStandard(itemKey: string): Promise<boolean>;
  /** Whether its sound is on disk, with a transcript if it can have one. */
  isPrepared(itemKey: string): Promise<boolean>;
  /** Bytes to be loaded before speech can be recognised. */
  missingBytes(): Promise<number>;
  /**
   * Deletes what is on disk of these episodes, after their jobs have ended. `exceptOpen`: what was
   * opened or heard last stays until another one is.
   */
  removeFiles(
    itemKeys: readonly string[],
    options?: { readonly exceptOpen: boolean },
  ): Promise<void>;
  /** The learner hears this episode now. Others may be prepared meanwhile. */
  heard(itemKey: string): void;
  /** The folders of running jobs and of the episodes that were opened and heard last. */
  busyFolders(): ReadonlySet<string>;

  /** Prepares new episodes by itself, a few at a time. */
  autoTick(): Promise<void>;
  /** Prepares what will be played next. */
  ahead(itemKeys: readonly string[]): Promise<void>;
  /** The machine went on battery. */
  pauseAuto(): void;
  /** Goes on with what the last run has left. */
  resumeAll(): void;
  /** Ends all work in a way that the next run can go on with. */
  quitting(): void;
}

const AUTO_PREP_BATCH = 3;
const MAX_CODE = 200;
const NO_SOUND = '这一集没有音频';
const UNKNOWN_LANGUAGE = 'local-unsupported';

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

export function createPrep(deps: PrepDeps): Prep {
  const { store, transcription, settings, events, holder, queue, mediaDir } = deps;
  const runSteps = createEpisodeSteps(deps);
  const dropBrokenSound = createSoundCheck(deps.media);
  /** By folder: its feed may give an episode another key meanwhile. */
  const jobs = new Map<string, Job>();
  /** Folders of episodes whose downloaded file a player may still have when they are prepared. */
  const playedEarly = new Set<string>();
  let isLeaving = false;

  const folderOf = (key: string) => episodeFolder(mediaDir, store.filesKey(key));
  const jobOf = (key: string) => jobs.get(folderOf(key));
  const isBlocked = () => settings().powerOnly && deps.onBattery();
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
    if (!item?.audioUrl) throw new Error(NO_SOUND);
    const files = await findEpisodeFiles(folderOf(item.key), item);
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

  /** An episode whose language nothing here can write down is still there to be heard. */
  async function findSoundAlone(key: string): Promise<EpisodeFiles | null> {
    const item = store.item(key);
    if (!item || store.task(key)?.errorCode !== UNKNOWN_LANGUAGE) return null;
    const files = await findEpisodeFiles(folderOf(item.key), item);
    return (await isFilled(files.playable)) ? files : null;
  }

  async function openSoundAlone(key: string): Promise<PreparedFiles | null> {
    const files = await findSoundAlone(key);
    if (!files) return null;
    const { dir, playable } = files;
    openFolders.open(dir);
    await touch(dir);
    await deps.grant(dir);
    return { ok: true, paths: [playable], notice: '这种语言还转写不了，只能听' };
  }

  async function open(key: string): Promise<PreparedFiles> {
    const item = store.item(key);
    const language = transcribeLanguage(settings(), item?.language);
    // It needn't wait for others only to fail again.
    const isHopeless = !item?.transcript && !canRecognise(transcription, language);
    const known = isHopeless ? await openSoundAlone(key) : null;
    if (known) return known;
    const prepared = await start(key, 'user');
    return prepared.ok ? prepared : ((await openSoundAlone(key)) ?? prepared);
  }

  /** The transcript from before is still there; its sound may not be. */
  async function keepTranscript(key: string) {
    const item = store.item(key);
    const files = item && (await findEpisodeFiles(folderOf(item.key), item));
    const isWhole = files && (await stepToRun(files, 'done')) === 'done';
    store.saveTask(key, isWhole ? PREPARED : EVICTED);
  }

  async function fail(key: string, job: Job, error: Error): Promise<PreparedFiles> {
    if (isLeaving) return { ok: false, reason: '' };
    if (error.message === NO_SOUND) return { ok: false, reason: NO_SOUND };
    const code = codeOf(error, job.stop);
    const isPause = code === STOPPED || code === ON_BATTERY;
    if (!isPause) console.warn('[Tessaline] 准备失败：', folderOf(key), error);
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
    { isOneBar = true, isAnew = false } = {},
  ): Promise<PreparedFiles> {
    if (isLeaving) return Promise.resolve({ ok: false, reason: '' });
    const folder = folderOf(key);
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

  async function isPartlyWritten(key: string): Promise<boolean> {
    const item = store.item(key);
    return item !== null && hasResults((await findEpisodeFiles(folderOf(key), item)).workDir);
  }

  /**
   * Goes on with what is partly written down: short runs would finish nothing otherwise. One that was
   * stopped before its first part was done begins anew, so that others get their turn before it.
   */
  async function startInOrder(keys: readonly string[], origin: Origin) {
    const written = await Promise.all(keys.map(isPartlyWritten));
    const first = keys.filter((_, at) => written[at]);
    // Each has to stand in the line before the next: those with little on disk are there sooner.
    for (const key of new Set([...first, ...keys])) {
      void start(key, origin);
      await jobOf(key)?.joined;
    }
  }

  const stop = (job: Job | undefined, reason = STOPPED) => job?.stop.abort(reason);

  async function canBeRemade(key: string): Promise<boolean> {
    const item = store.item(key);
    const task = store.task(key);
    const isMade = task?.state === 'done' || task?.errorCode === 'evicted';
    if (!item || !isMade || jobOf(key)) return false;
    const wanted = transcriptLang(settings(), item);
    if (!canRecognise(transcription, wanted)) return false;
    const files = await findEpisodeFiles(folderOf(item.key), item);
    if (await deps.aligner?.isOfOtherSound(files)) return true;
    const made = await readFile(files.language, 'utf8').catch(() => undefined);
    const isChosen = settings().language !== 'auto';
    // The feed's own transcript is in the language of the episode.
    if (made === undefined) return isChosen && !item.transcript;
    const isStudied = baseLang(made) === baseLang(settings().studyLang);
    return made !== wanted && (isChosen || !isStudied);
  }

  const missingBytes = () => localMissingBytes(transcription, settings());
  /** The machine prepares nothing by itself for which it would have to load a model first. */
  async function canWorkAlone() {
    if (isLeaving || isBlocked()) return false;
    const language = transcribeLanguage(settings());
    return !findMissing(transcription, language) && (await missingBytes()) === 0;
  }

  return {
    start: open,
    canBeRemade,
    async transcribe(key) {
      const prepared = await start(key, 'user', { isAnew: await canBeRemade(key) });
      const [, path] = prepared.ok ? prepared.paths : [];
      // It may still be open with the lines from before.
      if (path) events.subtitle({ key, path });
      return prepared;
    },
    download: (key) => start(key, 'user', { isOneBar: false }),
    stop: (key) => stop(jobOf(key)),
    missingBytes,
    async hasStandard(key) {
      const item = store.item(key);
      return item !== null && isFilled((await findEpisodeFiles(folderOf(item.key), item)).wqsg);
    },
    async isPrepared(key) {
      const item = store.item(key);
      const task = store.task(key);
      if (!item || task?.state !== 'done') return (await findSoundAlone(key)) !== null;
      return (
        (await stepToRun(await findEpisodeFiles(folderOf(item.key), item), task.step)) === 'done'
      );
    },
    async removeFiles(keys, { exceptOpen } = { exceptOpen: false }) {
      await Promise.all(
        keys.map(async (key) => {
          const folder = folderOf(key);
          if (exceptOpen && openFolders.dropLater(folder)) return;
          const job = jobs.get(folder);
          stop(job);
          await ended(job).catch(() => undefined);
          await removeFolder(folder);
        }),
      );
    },
    heard(key) {
      openFolders.hear(folderOf(key));
    },
    busyFolders: () => new Set([...jobs.keys(), ...openFolders.all()]),

    async autoTick() {
      if (isLeaving || isBlocked()) return;
      await startInOrder(store.waitingPower(), 'auto');
      if (!(await canWorkAlone())) return;
      const { autoPrep: recent, prepOn: on, prepOff: off } = settings();
      // A longer line would hold up what is newer by then.
      const waiting = [...jobs.values()].filter(({ origin }) => origin === 'auto').length;
      const room = Math.max(0, AUTO_PREP_BATCH - waiting);
      for (const key of store.autoPrepKeys(room, { recent, on, off })) {
        void start(key, 'auto');
      }
    },
    async ahead(keys) {
      if (!(await canWorkAlone())) return;
      for (const key of keys) {
        if (jobOf(key) || store.task(key) || !store.item(key)?.audioUrl) continue;
        void start(key, 'auto');
      }
    },
    pauseAuto() {
      if (!isBlocked()) return;
      for (const job of jobs.values()) if (job.origin === 'auto') stop(job, ON_BATTERY);
    },
    resumeAll() {
      const wanted = store.unfinishedTasks().filter((key) => {
        const isPaused = store.task(key)?.origin === 'auto' && isBlocked();
        if (isPaused) store.saveTask(key, { state: 'failed', errorCode: ON_BATTERY });
        return !isPaused;
      });
      void startInOrder(wanted, 'resume').then(() => {
        if (!isLeaving) void deps.trim();
      });
    },
    quitting() {
      isLeaving = true;
      for (const job of jobs.values()) stop(job);
    },
  };
}
