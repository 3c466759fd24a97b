/*
 * Holds the facts about the model files, which of them can be chosen, and where they are loaded
 * from. The table's keys give the model names, from which the offered and the retired ones are
 * picked, and an entry's file and repository make up its addresses.
 */
import { isOneOf } from '../../../src/outsideData/checks';
import { deployment } from '../../../src/settings/serversAndAddresses';

/**
 * Size and digest have to change together with the file: a load that doesn't match both is never
 * marked as usable.
 */
interface ModelFacts {
  readonly file: string;
  readonly bytes: number;
  readonly sha256: string;
  /** Its public repository. */
  readonly repository: string;
}

const WHISPER = 'ggerganov/whisper.cpp';

/** The model files of whisper.cpp. */
export const MODELS = {
  small: {
    file: 'ggml-small.bin',
    bytes: 487_601_967,
    sha256: '1be3a9b2063867b937e64e2ec7483364a79917e157fa98c5d94b5c1fffea987b',
    repository: WHISPER,
  },
  medium: {
    file: 'ggml-medium.bin',
    bytes: 1_533_763_059,
    sha256: '6c14d5adee5f86394037b4e4e8b59f1673b6cee10e3cf0b11bbdbee79c156208',
    repository: WHISPER,
  },
  'large-v3': {
    file: 'ggml-large-v3-q5_0.bin',
    bytes: 1_081_140_203,
    sha256: 'd75795ecff3f83b5faa89d1900604ad8c780abd5739fae406de19f23ecd98ad1',
    repository: WHISPER,
  },
  'large-v3-turbo': {
    file: 'ggml-large-v3-turbo.bin',
    bytes: 1_624_555_275,
    sha256: '1fc70f774d38eb169993ac391eea357ef47c88757ef72ee5943879b7e8e2bc69',
    repository: WHISPER,
  },
  /** Hears where somebody speaks. */
  vad: {
    file: 'ggml-silero-v6.2.0.bin',
    bytes: 885_098,
    sha256: '2aa269b785eeb53a82983a20501ddf7c1d9c48e33ab63a41391ac6c9f7fb6987',
    repository: 'ggml-org/whisper-vad',
  },
} satisfies Record<string, ModelFacts>;

export type ModelName = keyof typeof MODELS;
/**
 * Wider than the table itself, so that another one with the same names but other sizes and digests
 * fits.
 */
export type ModelTable = Readonly<Record<ModelName, ModelFacts>>;

/**
 * What is listed here can be chosen and linked. "vad" is left out because it only helps the
 * others.
 */
export const SPEECH_MODELS = ['large-v3'] as const;
export type SpeechModel = (typeof SPEECH_MODELS)[number];
export const DEFAULT_MODEL: SpeechModel = 'large-v3';
/** No longer offered. Older transcripts and work folders still name them. */
export const RETIRED_MODELS: readonly ModelName[] = ['small', 'medium', 'large-v3-turbo'];

export const isSpeechModel = (name: unknown): name is SpeechModel => isOneOf(SPEECH_MODELS, name);

/**
 * The order is the one in which they are tried. The first two sites keep all files in one folder,
 * so "vad" is under `whisper.cpp` there, and only the public site goes by its repository.
 */
export function addressesOf({ file, repository }: ModelFacts): readonly string[] {
  const { own, mirror, public: publicSite } = deployment.modelSites;
  return [
    `${own}/whisper.cpp/${file}`,
    `${mirror}/whisper.cpp/${file}`,
    `${publicSite}/${repository}/resolve/main/${file}`,
  ];
}
