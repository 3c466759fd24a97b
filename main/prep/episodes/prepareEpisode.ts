// What a learner asks of an episode: its sound, its lines, and others in their place.

import { readFile } from 'node:fs/promises';
import type { PreparedFiles } from '../../../src/reader/records';
import { ONLY_TO_BE_HEARD } from '../../../src/transcription/transcriptionErrors';
import { isFilled, touch } from '../files';
import { baseLang } from '../lines';
import { canRecognise, localMissingBytes, transcribeLanguage } from '../transcription';
import { type EpisodeFiles, filesOf } from './episodeFiles';
import { createEpisodeJobs, type EpisodeJobs } from './episodeJobs';
import { stepToRun } from './stepsInOrder';
import { transcriptLang } from './transcriptSources';
import {
  createUnaskedPreparation,
  type UnaskedPreparation,
  type UnaskedPreparationDeps,
} from './unaskedPreparation';

export interface Prep
  extends UnaskedPreparation,
    Pick<
      EpisodeJobs,
      'stop' | 'heard' | 'busyFolders' | 'removeFiles' | 'removeLeft' | 'quitting'
    > {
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
  /** Whether it is known which recording the transcript is timed to. */
  hasStandard(itemKey: string): Promise<boolean>;
  /** Whether its sound is on disk, with a transcript if it can have one. */
  isPrepared(itemKey: string): Promise<boolean>;
  /** Bytes to be loaded before speech can be recognised. */
  missingBytes(): Promise<number>;
}

const UNKNOWN_LANGUAGE = 'local-unsupported';

export function createPrep(deps: UnaskedPreparationDeps): Prep {
  const { store, transcription, settings, events } = deps;
  const jobs = createEpisodeJobs(deps);

  /** An episode whose language nothing here can write down is still there to be heard. */
  async function findSoundAlone(key: string): Promise<EpisodeFiles | null> {
    const item = store.item(key);
    if (!item || store.task(key)?.errorCode !== UNKNOWN_LANGUAGE) return null;
    const files = await filesOf(deps, item);
    return (await isFilled(files.playable)) ? files : null;
  }

  async function openSoundAlone(key: string): Promise<PreparedFiles | null> {
    const files = await findSoundAlone(key);
    if (!files) return null;
    const { dir, playable } = files;
    jobs.opened(key);
    await touch(dir);
    await deps.grant(dir);
    return { ok: true, paths: [playable], notice: ONLY_TO_BE_HEARD };
  }

  async function canBeRemade(key: string): Promise<boolean> {
    const item = store.item(key);
    const task = store.task(key);
    const isMade = task?.state === 'done' || task?.errorCode === 'evicted';
    if (!item || !isMade || jobs.has(key)) return false;
    const wanted = transcriptLang(settings(), item);
    if (!canRecognise(transcription, wanted)) return false;
    const files = await filesOf(deps, item);
    if (await deps.aligner?.isOfOtherSound(files)) return true;
    const made = await readFile(files.language, 'utf8').catch(() => undefined);
    const isChosen = settings().language !== 'auto';
    // The feed's own transcript is in the language of the episode.
    if (made === undefined) return isChosen && !item.transcript;
    const isStudied = baseLang(made) === baseLang(settings().studyLang);
    return made !== wanted && (isChosen || !isStudied);
  }

  return {
    async start(key) {
      const item = store.item(key);
      const language = transcribeLanguage(settings(), item?.language);
      // It needn't wait for others only to fail again.
      const isHopeless = !item?.transcript && !canRecognise(transcription, language);
      const known = isHopeless ? await openSoundAlone(key) : null;
      if (known) return known;
      const prepared = await jobs.start(key, 'user');
      return prepared.ok ? prepared : ((await openSoundAlone(key)) ?? prepared);
    },
    canBeRemade,
    async transcribe(key) {
      const prepared = await jobs.start(key, 'user', { isAnew: await canBeRemade(key) });
      const [, path] = prepared.ok ? prepared.paths : [];
      // It may still be open with the lines from before.
      if (path) events.subtitle({ key, path });
      return prepared;
    },
    download: (key) => jobs.start(key, 'user', { isOneBar: false }),
    async hasStandard(key) {
      const item = store.item(key);
      return item !== null && isFilled((await filesOf(deps, item)).wqsg);
    },
    async isPrepared(key) {
      const item = store.item(key);
      const task = store.task(key);
      if (!item || task?.state !== 'done') return (await findSoundAlone(key)) !== null;
      return (await stepToRun(await filesOf(deps, item), task.step)) === 'done';
    },
    missingBytes: () => localMissingBytes(transcription, settings()),

    stop: jobs.stop,
    heard: jobs.heard,
    busyFolders: jobs.busyFolders,
    removeFiles: jobs.removeFiles,
    removeLeft: jobs.removeLeft,
    quitting: jobs.quitting,
    ...createUnaskedPreparation(deps, jobs),
  };
}
