// What the application prepares by itself, before the learner comes to it.
import { NEW_PREPARED_AT_ONCE } from '../../../src/transcription/automaticDownloadsAndTranscripts';
import { findMissing, hasResults, localMissingBytes, transcribeLanguage } from '../transcription';
import { ON_BATTERY, waitsForPower } from '../waitsForPower';
import { filesOf } from './episodeFiles';
import type { EpisodeJobs, EpisodeJobsDeps } from './episodeJobs';
import type { Origin } from './episodeRun';

export interface UnaskedPreparationDeps extends EpisodeJobsDeps {
  readonly onBattery: () => boolean;
}

export interface UnaskedPreparation {
  /** Prepares new episodes, a few at a time. */
  autoTick(): Promise<void>;
  /** Prepares what will be played next. */
  ahead(itemKeys: readonly string[]): Promise<void>;
  /** The machine went on battery. */
  pauseAuto(): void;
  /** Goes on with what the last run has left. */
  resumeAll(): void;
}

export function createUnaskedPreparation(
  deps: UnaskedPreparationDeps,
  jobs: EpisodeJobs,
): UnaskedPreparation {
  const { store, transcription, settings } = deps;
  const isBlocked = () => waitsForPower(settings(), deps.onBattery);

  /** Nothing is prepared unasked for which a model would have to be loaded first. */
  async function canWorkAlone() {
    if (jobs.isLeaving() || isBlocked()) return false;
    const isMissing = findMissing(transcription, transcribeLanguage(settings()));
    return !isMissing && (await localMissingBytes(transcription, settings())) === 0;
  }

  async function isPartlyWritten(key: string): Promise<boolean> {
    const item = store.item(key);
    return item !== null && hasResults((await filesOf(deps, item)).workDir);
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
      void jobs.start(key, origin);
      await jobs.joined(key);
    }
  }

  return {
    async autoTick() {
      if (jobs.isLeaving() || isBlocked()) return;
      await startInOrder(store.waitingPower(), 'auto');
      if (!(await canWorkAlone())) return;
      const { autoPrep: recent, prepOn: on, prepOff: off } = settings();
      // A longer line would hold up what is newer by then.
      const room = Math.max(0, NEW_PREPARED_AT_ONCE - jobs.countUnasked());
      for (const key of store.autoPrepKeys(room, { recent, on, off })) {
        void jobs.start(key, 'auto');
      }
    },
    async ahead(keys) {
      if (!(await canWorkAlone())) return;
      for (const key of keys) {
        if (jobs.has(key) || store.task(key) || !store.item(key)?.audioUrl) continue;
        void jobs.start(key, 'auto');
      }
    },
    pauseAuto() {
      if (isBlocked()) jobs.pauseUnasked();
    },
    resumeAll() {
      const wanted = store.unfinishedTasks().filter((key) => {
        const isPaused = store.task(key)?.origin === 'auto' && isBlocked();
        if (isPaused) store.saveTask(key, { state: 'failed', errorCode: ON_BATTERY });
        return !isPaused;
      });
      void startInOrder(wanted, 'resume').then(() => {
        if (!jobs.isLeaving()) void deps.trim();
      });
    },
  };
}
