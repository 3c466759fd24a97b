import type { ReaderSetting, SourceSwitches } from '../../src/reader/records';
import { DEFAULT_MODEL, isSpeechModel, type SpeechModel } from './models';

/** What the learner chose about preparation. Read afresh wherever it matters. */
export interface PrepSettings {
  /** Speech is only recognised on this machine. */
  readonly engine: 'local';
  /** The language of recordings; "auto" goes by the feed, then by the study language. */
  readonly language: string;
  readonly studyLang: string;
  readonly model: SpeechModel;
  /** New episodes of sources in use are prepared by themselves. */
  readonly autoPrep: boolean;
  /** Nothing starts by itself on battery. */
  readonly powerOnly: boolean;
  /** Episodes that were heard to the end lose their sound. */
  readonly deleteFinished: boolean;
  readonly limitBytes: number;
  /** Source keys by their switches. */
  readonly prepOn: readonly string[];
  readonly prepOff: readonly string[];
  readonly keep1: readonly string[];
}

const GIGABYTE = 1_000_000_000;
const DEFAULT_GIGABYTES = 10;

export function readPrepSettings(
  desktop: ReaderSetting | null,
  switches: Readonly<Record<string, SourceSwitches>>,
  studyLang: string,
): PrepSettings {
  const { cacheGB, transcribeLanguage, transcribeModel, autoPrep, powerOnly, deleteFinished } =
    desktop ?? {};
  const keysWith = (isWanted: (switches: SourceSwitches) => boolean) =>
    Object.keys(switches).filter((key) => isWanted(switches[key] ?? {}));
  return {
    engine: 'local',
    language: typeof transcribeLanguage === 'string' ? transcribeLanguage : 'auto',
    studyLang,
    model: isSpeechModel(transcribeModel) ? transcribeModel : DEFAULT_MODEL,
    autoPrep: autoPrep === true,
    powerOnly: powerOnly !== false,
    deleteFinished: deleteFinished !== false,
    limitBytes:
      (typeof cacheGB === 'number' && cacheGB > 0 ? cacheGB : DEFAULT_GIGABYTES) * GIGABYTE,
    prepOn: keysWith(({ prep }) => prep === true),
    prepOff: keysWith(({ prep }) => prep === false),
    keep1: keysWith(({ keep1 }) => keep1 === true),
  };
}
