import type { Remakable, TranscribeJobStatus } from '../../transcription/jobStatus';
import type { PrepState, PrepStep } from './items';

/** The stored state of one item's preparation. */
export interface PrepTask {
  readonly itemKey: string;
  readonly kind: 'episode' | 'article' | 'local-video';
  readonly step: PrepStep;
  readonly state: PrepState;
  /** Percent of the step. */
  readonly progress: number;
  /** Who began it: the learner, the machine by itself, or a restart. */
  readonly origin: 'user' | 'auto' | 'resume';
  readonly engine: string | null;
  readonly model: string | null;
  readonly durationSec: number | null;
  readonly attempts: number;
  readonly errorCode: string | null;
  /** JSON of what a stopped download needs to go on. */
  readonly resume: string | null;
  readonly lines: number | null;
  readonly updatedAt: number;
}

/** The prepared files, or a reason for the learner; an empty one is not shown. */
export type PreparedFiles =
  | {
      readonly ok: true;
      readonly paths: readonly string[];
      /** What the learner has to know of them. */
      readonly notice?: string;
    }
  | { readonly ok: false; readonly reason: string };

/** What a media file holds, as its prober tells it. */
export interface Probed {
  /** 0 where the file doesn't tell. */
  readonly durationMs: number;
  readonly streams: readonly MediaStream[];
}

export interface MediaStream {
  readonly codec_type?: string;
  readonly codec_name?: string;
  /** As the file names it; absent where it doesn't. */
  readonly language?: string;
}

/** The copies of a film whose sound was converted. */
export interface FilmCopies {
  /** Where they lie, also after they were tidied away. */
  readonly folder: string;
  /** The one in the language that was asked for. */
  readonly file: string | null;
}

export interface PrepProgress {
  readonly key: string;
  readonly step: 'download' | 'remux' | 'transcribe' | 'model';
  readonly percent: number;
  readonly etaSec: number | null;
  /** Epoch milliseconds of the first words; only while transcribing. */
  readonly startedAt?: number;
}

/** The one heavy job that runs now. */
export interface HolderInfo {
  readonly kind: 'episode' | 'local' | 'youtube' | 'model';
  readonly key: string;
  readonly title: string;
  /** Epoch milliseconds; only for a model. */
  readonly since?: number;
}

/** Bytes on disk. */
export interface StorageUse {
  readonly audio: number;
  readonly text: number;
  readonly model: number;
  readonly limit: number;
}

export interface ModelStatus {
  readonly state: 'missing' | 'linked' | 'ready';
  readonly path: string | null;
}

export type PickedModel =
  { readonly ok: true; readonly model: string } | { readonly ok: false; readonly reason: string };

type Running = Extract<TranscribeJobStatus, { state: 'queued' | 'running' }>;

/** Like that of a local file, but the sound is loaded first and no paths are told. */
export type VideoTranscribeStatus =
  | Exclude<TranscribeJobStatus, Running | { state: 'done' }>
  | (Omit<Running, 'step'> & { readonly step: Running['step'] | 'download' })
  | ({ readonly state: 'done' } & Remakable);
