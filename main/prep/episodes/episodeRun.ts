import type { PrepProgress, StoredItem, TranscriptRef } from '../../../src/reader/records';
import type { ReaderStore } from '../../readerStore';
import type { Aligner } from '../alignment';
import type { Downloader, GrowingFiles } from '../downloads';
import type { Media } from '../media';
import type { PrepSettings } from '../prepSettings';
import type { TranscriptShare } from '../sharing';
import type { TranscriptionDeps } from '../transcription';
import type { EpisodeFiles } from './episodeFiles';

/** What the application page hears. */
export interface PrepEvents {
  /** Tasks have changed. */
  changed(): void;
  progress(progress: PrepProgress): void;
  /** How much is there of an episode that plays while it downloads. */
  audio(progress: { readonly key: string; readonly percent: number }): void;
  /** The subtitles of an open episode have changed. */
  subtitle(file: { readonly key: string; readonly path: string }): void;
}

export type PrepStore = Pick<
  ReaderStore,
  | 'item'
  | 'source'
  | 'sources'
  | 'sourceItems'
  | 'task'
  | 'saveTask'
  | 'unfinishedTasks'
  | 'finishedTasks'
  | 'waitingPower'
  | 'doneTasks'
  | 'autoPrepKeys'
  | 'indexLines'
  | 'filesKey'
  | 'leftFiles'
  | 'endLeftFiles'
>;

export interface EpisodeDeps {
  readonly store: PrepStore;
  readonly downloader: Downloader;
  readonly media: Media;
  readonly transcription: TranscriptionDeps;
  /** Without it transcripts stay as they were made. */
  readonly aligner?: Aligner;
  readonly share?: TranscriptShare;
  /** The transcript that a feed offers, as SubRip text. */
  readonly fetchTranscript: (reference: TranscriptRef) => Promise<string | null>;
  /** Without it nothing plays before it is whole. */
  readonly growing?: GrowingFiles;
  readonly earlyBytes?: number;
  readonly slowBytesPerSec?: number;
  readonly mediaDir: string;
  readonly events: PrepEvents;
  /** Lets the pages open the files of a folder. */
  readonly grant: (path: string) => Promise<void> | void;
  readonly settings: () => PrepSettings;
}

export type Origin = 'user' | 'auto' | 'resume';

/** One episode on its way from an address to lines under its sound. */
export interface EpisodeRun {
  readonly item: StoredItem & { readonly audioUrl: string };
  readonly files: EpisodeFiles;
  readonly origin: Origin;
  readonly signal: AbortSignal;
  /** One bar for everything, or one for each step. */
  readonly isOneBar: boolean;
  /** The transcript that is there stays only until there is a new one. */
  readonly isAnew: boolean;
  /** A player has the downloaded file open, or may open it in a moment. */
  keepRaw: boolean;
  /** Hears of the bytes that have arrived. */
  onBytes?: (received: number, total: number) => void;
  /** Ends the work on the file that arrives, before anything else is done with the episode. */
  afterDownload?: () => Promise<unknown>;
}
