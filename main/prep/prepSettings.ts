import { GIGABYTE } from '../../src/bytes/gigabyte';
import type { ReaderSetting } from '../../src/reader/records';
import type { SourceSwitches } from '../../src/reader/subscriptionSwitches';
import {
  ROOM_FOR_DOWNLOADS_AT_FIRST,
  type TranscribeSettings,
} from '../../src/settings/allDefaults';
import { readTranscribeSettings } from '../../src/settings/readSettings';
import { DEFAULT_MODEL, isSpeechModel, type SpeechModel } from './models';

/** What the learner chose about preparation. Read afresh wherever it matters. */
export interface PrepSettings
  extends Pick<TranscribeSettings, 'autoPrep' | 'powerOnly' | 'deleteFinished'> {
  /** Speech is only recognised on this machine. */
  readonly engine: 'local';
  /** The language of recordings; "auto" goes by the feed, then by the study language. */
  readonly language: string;
  readonly studyLang: string;
  readonly model: SpeechModel;
  readonly limitBytes: number;
  /** Source keys by their switches. */
  readonly prepOn: readonly string[];
  readonly prepOff: readonly string[];
  readonly keep1: readonly string[];
}

export function readPrepSettings(
  desktop: ReaderSetting | null,
  switches: Readonly<Record<string, SourceSwitches>>,
  studyLang: string,
): PrepSettings {
  const { cacheGB, transcribeModel } = desktop ?? {};
  const { transcribeLanguage, autoPrep, powerOnly, deleteFinished } =
    readTranscribeSettings(desktop);
  const keysWith = (isWanted: (switches: SourceSwitches) => boolean) =>
    Object.keys(switches).filter((key) => isWanted(switches[key] ?? {}));
  return {
    engine: 'local',
    autoPrep,
    powerOnly,
    deleteFinished,
    language: transcribeLanguage,
    studyLang,
    model: isSpeechModel(transcribeModel) ? transcribeModel : DEFAULT_MODEL,
    limitBytes:
      (typeof cacheGB === 'number' && cacheGB > 0 ? cacheGB : ROOM_FOR_DOWNLOADS_AT_FIRST) *
      GIGABYTE,
    prepOn: keysWith(({ prep }) => prep === true),
    prepOff: keysWith(({ prep }) => prep === false),
    keep1: keysWith(({ keep1 }) => keep1 === true),
  };
}
