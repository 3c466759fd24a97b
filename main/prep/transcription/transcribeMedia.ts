import { dirname } from 'node:path';
import { remove } from '../../data/remove';
import {
  DISK_FULL,
  isDiskFull,
  isNearlyFull,
  type Media,
  type Sidecars,
  STOPPED,
  soundTrackIn,
} from '../media';
import { MODEL_CHECKSUM, type ModelFiles } from '../models';
import type { PrepSettings } from '../prepSettings';
import {
  type AsrPlatform,
  type EngineKind,
  FLUID_BYTES,
  FLUID_MODEL,
  localEngineOf,
} from './modelOfLanguage';
import type { PlatformRecogniser, TranscriptTexts } from './recogniser';
import { transcribeLanguage } from './transcribeLanguage';
import { createWhisperTranscriber } from './whisper';
import { claimWork } from './workFolder';

export interface TranscriptionDeps {
  readonly media: Media;
  readonly models: ModelFiles;
  readonly sidecars: Sidecars;
  /** None where whisper.cpp has to do. */
  readonly recogniser: PlatformRecogniser | undefined;
  readonly platform: AsrPlatform;
  readonly cores: number;
}

export interface TranscriptionJob {
  /** The recording, and where it is kept as recognisers want it. */
  readonly audio: string;
  readonly wav: string;
  /** What is done stays here until the caller deletes it. */
  readonly workDir: string;
  readonly language: string;
  /** Write Chinese in Traditional characters. */
  readonly hant: boolean;
  readonly settings: Pick<PrepSettings, 'model'>;
  readonly signal: AbortSignal;
  /** Percent, at most 99. */
  readonly onProgress: (percent: number) => void;
  readonly onModelProgress: (percent: number) => void;
}

export interface Transcript extends TranscriptTexts {
  readonly durationMs: number;
  readonly engine: 'local';
  readonly model: string;
}

/** The programs that would prepare sound or recognise speech aren't where they belong. */
export class MissingRecogniser extends Error {
  constructor(
    readonly programs: readonly string[],
    /** Where somebody can put them; an installation either has them or doesn't. */
    readonly folder: string | undefined,
  ) {
    super('recogniser-missing');
  }
}

/**
 * Tells before anything is loaded in vain which programs are missing: for its sound, and for speech in
 * a language, where that is to be recognised.
 */
export function findMissing(
  { recogniser, sidecars, platform }: TranscriptionDeps,
  language?: string,
): MissingRecogniser | undefined {
  // An episode in a language that nothing here knows can still be heard once it is loaded.
  const needsWhisper = !recogniser && language && localEngineOf(language, platform);
  const needed = [...(needsWhisper ? ['whisper-cli', 'whisper-vad'] : []), 'ffmpeg', 'ffprobe'];
  const missing = needed.filter((name) => !sidecars.has(name));
  return missing.length > 0
    ? new MissingRecogniser(missing, sidecars.isInstalled ? undefined : sidecars.dir)
    : undefined;
}

/** Whether speech in a language can be written down with what is here. */
export const canRecognise = (deps: TranscriptionDeps, language: string): boolean =>
  localEngineOf(language, deps.platform) !== undefined && !findMissing(deps, language);

/**
 * Writes down what is said in a recording. Goes on where a stopped or failed run of the same job has
 * ended. Fails with a code.
 */
export async function transcribeMedia(
  deps: TranscriptionDeps,
  job: TranscriptionJob,
): Promise<Transcript> {
  const kind = localEngineOf(job.language, deps.platform);
  if (!kind) throw new Error('local-unsupported');
  const missing = findMissing(deps, job.language);
  if (missing) throw missing;
  try {
    return await (deps.recogniser
      ? withRecogniser(deps, deps.recogniser, kind, job)
      : withWhisper(deps, job));
  } catch (error) {
    if (job.signal.aborted) throw new Error(STOPPED);
    // Some programs end as if all were well when they cannot write.
    if (isDiskFull(error) || (await isNearlyFull(dirname(job.workDir)))) {
      throw new Error(DISK_FULL, { cause: error });
    }
    throw error;
  }
}

/** Makes the sound for the recogniser, unless it is there. Answers how long it is. */
async function hearableSound({ media }: TranscriptionDeps, job: TranscriptionJob): Promise<number> {
  const { audio, wav, language, signal } = job;
  const known = await media.probe(wav, signal).catch(() => undefined);
  if (known?.durationMs) return known.durationMs;
  await remove(wav);
  const track = await soundTrackIn(media, audio, language, signal);
  await media.toWav(audio, wav, signal, track);
  return (await media.probe(wav, signal)).durationMs;
}

async function withRecogniser(
  deps: TranscriptionDeps,
  recogniser: PlatformRecogniser,
  engine: EngineKind,
  job: TranscriptionJob,
): Promise<Transcript> {
  const { audio, language, workDir } = job;
  const model = FLUID_MODEL[engine];
  await claimWork(workDir, { audio, model, language });
  const durationMs = await hearableSound(deps, job);
  const texts = await recogniser.transcribe({ ...job, engine });
  return { ...texts, durationMs, engine: 'local', model };
}

async function withWhisper(deps: TranscriptionDeps, job: TranscriptionJob): Promise<Transcript> {
  const { models, sidecars, cores } = deps;
  const { audio, language, workDir, signal, onModelProgress } = job;
  const { model } = job.settings;
  const ensure = (name: string, onProgress?: (percent: number) => void) =>
    models.ensure(name, signal, onProgress).catch((error: Error) => {
      const isTold = signal.aborted || error.message === MODEL_CHECKSUM || isDiskFull(error);
      throw isTold ? error : new Error('model-download', { cause: error });
    });
  const vadFile = await ensure('vad');
  const modelFile = await ensure(model, onModelProgress);
  await claimWork(workDir, { audio, model, language });
  const durationMs = await hearableSound(deps, job);
  const whisper = createWhisperTranscriber({ sidecars, model, modelFile, vadFile, cores });
  const texts = await whisper.transcribe({ ...job, durationMs }).catch(async (error) => {
    const isDamaged = !signal.aborted && (await models.dropDamaged(['vad', model]));
    throw isDamaged ? new Error(MODEL_CHECKSUM, { cause: error }) : error;
  });
  return { ...texts, durationMs, engine: 'local', model };
}

/** Bytes to be loaded before the machine can recognise speech. */
export async function localMissingBytes(
  deps: TranscriptionDeps,
  settings: PrepSettings,
): Promise<number> {
  const { models, recogniser, platform } = deps;
  const language = transcribeLanguage(settings);
  const kind = localEngineOf(language, platform);
  // Nobody is asked about a model that no program could use.
  if (!kind || findMissing(deps, language)) return 0;
  if (!recogniser) return models.missingBytes(settings.model);
  if (await recogniser.installed(kind)) return 0;
  return recogniser.bytes?.(kind) || FLUID_BYTES[kind];
}
