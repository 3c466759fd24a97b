import type { Cue } from '../../../core/cue';
import type {
  FilmCopies,
  HolderInfo,
  ModelStatus,
  PickedModel,
  PreparedFiles,
  PrepProgress,
  Probed,
  StorageUse,
  VideoTranscribeStatus,
} from '../../../reader/records';
import type { TranscribeJobStatus } from '../../../transcription/jobStatus';
import { call, event } from '../../channel';

export const preparation = {
  study: call<[itemKey: string], PreparedFiles>('reader:study'),
  /**
   * The files of an episode whose times are those of the standard recording. Whoever can't hear the
   * episode otherwise takes any that are complete.
   */
  listen: call<
    [itemKey: string, isAnyGood?: boolean],
    { readonly audio: string | undefined; readonly sub: string | null } | null
  >('reader:listen'),
  /**
   * Whether an episode's transcript is in a language that the learner doesn't want any more, or of
   * other sound than the episode has now.
   */
  canBeRemade: call<[itemKey: string], boolean>('reader:canBeRemade'),
  /** Prepares an episode; such a transcript is made anew. */
  transcribe: call<[itemKey: string], PreparedFiles>('reader:transcribe'),
  download: call<[itemKey: string], PreparedFiles>('reader:download'),
  stopPrep: call<[itemKey: string]>('reader:stopPrep'),
  prepAhead: call<[itemKeys: readonly string[]]>('reader:prepAhead'),
  itemBytes: call<[itemKey: string], number>('reader:itemBytes'),

  /** Bytes of the speech model that are still to be loaded. */
  modelBytes: call<[], number>('reader:modelBytes'),
  modelStatus: call<[model?: string], ModelStatus>('reader:modelStatus'),
  /** Asks for the file; null when none was chosen. */
  pickModel: call<[], PickedModel | null>('reader:pickModel'),

  localTranscript: call<[path: string], TranscribeJobStatus>('reader:localTranscript'),
  transcribeLocal: call<[path: string]>('reader:transcribeLocal'),
  stopLocal: call<[path: string]>('reader:stopLocal'),
  ytTranscript: call<[videoId: string, spokenLang?: string | null], VideoTranscribeStatus>(
    'reader:ytTranscript',
  ),
  ytCues: call<[videoId: string], readonly Cue[] | null>('reader:ytCues'),
  ytStart: call<[videoId: string, title: string, spokenLang: string | null]>('reader:ytStart'),
  ytStop: call<[videoId: string]>('reader:ytStop'),

  /** The one heavy job that runs now. */
  prepHolder: call<[], HolderInfo | null>('reader:prepHolder'),
  stopHolder: call<[key: string]>('reader:stopHolder'),

  storage: call<[], StorageUse>('reader:storage'),
  trimCache: call('reader:trimCache'),
  revealStorage: call('reader:revealStorage'),
  /** What a granted file holds; null where nothing here can tell. */
  probe: call<[path: string], Probed | null>('reader:probe'),
  /** Makes the sound of a granted film playable: the track in a language, or the first. */
  fixAudio: call<[mediaUrl: string, lang?: string], PreparedFiles>('reader:fixAudio'),
  /** What to play in place of a film with such a sound. It stays on the disk while it is in use. */
  filmCopies: call<[path: string, lang: string], FilmCopies>('reader:filmCopies'),

  onProgress: event<[progress: PrepProgress]>('reader:progress'),
  /** How much is there of an episode that plays while it downloads. */
  onAudio: event<[progress: { readonly key: string; readonly percent: number }]>('reader:audio'),
  /** An open episode's subtitles were fitted to its sound again. */
  onSubtitle: event<[file: { readonly key: string; readonly path: string }]>('reader:subtitle'),
  onPrepHolder: event<[holder: HolderInfo | null]>('reader:prepHolder'),
  onFixProgress: event<[percent: number, path: string]>('reader:fixProgress'),
  onLocalTranscript:
    event<[job: { readonly path: string; readonly status: TranscribeJobStatus }]>(
      'reader:localTranscript',
    ),
  onYtTranscript:
    event<[job: { readonly id: string; readonly status: VideoTranscribeStatus }]>(
      'reader:ytTranscript',
    ),
};
