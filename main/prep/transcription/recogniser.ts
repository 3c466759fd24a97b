import type { EngineKind } from './modelOfLanguage';

/** The transcript as both of its files. */
export interface TranscriptTexts {
  readonly srt: string;
  readonly vtt: string;
}

export interface RecogniserJob {
  readonly wav: string;
  /** Keeps what is done, so that a stopped job goes on. */
  readonly workDir: string;
  readonly language: string;
  readonly signal: AbortSignal;
  /** Percent, at most 99. */
  readonly onProgress: (percent: number) => void;
}

/** Programs that come with a platform and keep models of their own. */
export interface PlatformRecogniser {
  installed(kind: EngineKind): Promise<boolean>;
  remove(kind: EngineKind): Promise<void>;
  /** Loads the model ahead of its use. */
  prepare(kind: EngineKind, signal: AbortSignal): Promise<void>;
  /** The size of a model, where that is known. */
  bytes?(kind: EngineKind): number;
  transcribe(
    job: RecogniserJob & {
      readonly engine: EngineKind;
      /** Write Chinese in Traditional characters. */
      readonly hant: boolean;
      readonly onModelProgress: (percent: number) => void;
    },
  ): Promise<TranscriptTexts>;
}
