import { deployment } from '../settings/deployment';
import { DEFAULT_CLOUD_VOICE } from './cloudVoiceNames';

/** A voice of the platform's speech synthesis. */
export interface PlatformVoice {
  readonly name: string;
  /** A language tag, with a hyphen or an underscore. */
  readonly lang: string;
  /** It speaks without the network. */
  readonly localService: boolean;
}

/** Voices that systems bring along, the most pleasant first. */
const PREFERRED = [
  /Kyoko.*(?:Premium|Enhanced)/i,
  /O-ren/i,
  /Kyoko/i,
  /Otoya/i,
  /Hattori/i,
  /Haruka/i,
  /Ayumi/i,
  /Sayaka/i,
  /Ichiro/i,
];

const isOnlineNatural = ({ name, localService }: PlatformVoice) =>
  !localService && /^Microsoft\b.*\bOnline\b.*\(Natural\)/i.test(name);

function classOf(voice: PlatformVoice): number {
  if (isOnlineNatural(voice)) return 0;
  return voice.localService ? 1 : 2;
}

function preferenceOf({ name }: PlatformVoice): number {
  const found = PREFERRED.findIndex((pattern) => pattern.test(name));
  return found < 0 ? PREFERRED.length : found;
}

/** The Japanese voices, the best first. */
export const rankJapaneseVoices = <Voice extends PlatformVoice>(
  voices: readonly Voice[],
): readonly Voice[] =>
  voices
    .filter(({ lang }) => /^ja(?:[-_]|$)/i.test(lang))
    .sort((a, b) => classOf(a) - classOf(b) || preferenceOf(a) - preferenceOf(b));

/** The voice of that name, or the best that can begin at any word. */
export function pickJapaneseVoice<Voice extends PlatformVoice>(
  voices: readonly Voice[],
  name = '',
): Voice | undefined {
  const ranked = rankJapaneseVoices(voices);
  const named = name ? ranked.find((voice) => voice.name === name) : undefined;
  return named ?? ranked.find((voice) => isOnlineNatural(voice) || voice.localService);
}

function voiceLabel(voice: PlatformVoice): string {
  if (isOnlineNatural(voice)) {
    const [shortName = voice.name] = /^Microsoft\s+\S+/i.exec(voice.name) ?? [];
    return `${shortName}（Edge 自带，联网）`;
  }
  return voice.localService ? voice.name : `${voice.name}（联网，整句读）`;
}

export interface VoiceOption {
  readonly value: string;
  readonly label: string;
}

export interface VoiceChoices {
  /** What the automatic choice comes to. */
  readonly auto?: string;
  readonly list: readonly VoiceOption[];
}

export function voiceChoices(
  voices: readonly PlatformVoice[],
  signedIn: boolean,
  hasCloud = true,
): VoiceChoices {
  const cloudName = deployment.cloudVoice.name;
  const picked = pickJapaneseVoice(voices);
  const cloudLabel = `云端 · ${cloudName}（AI 合成）`;
  const auto = hasCloud && signedIn ? `读单词用云端 ${cloudName}` : picked && voiceLabel(picked);
  return {
    ...(auto && { auto }),
    list: [
      ...(hasCloud
        ? [
            {
              value: DEFAULT_CLOUD_VOICE,
              label: signedIn ? cloudLabel : `${cloudLabel}（登录后可用）`,
            },
          ]
        : []),
      ...rankJapaneseVoices(voices).map((voice) => ({
        value: voice.name,
        label: voiceLabel(voice),
      })),
    ],
  };
}

/** The rows of the voice setting whose value is `current`. */
export function voiceOptions(
  { auto, list }: VoiceChoices,
  current: string,
): readonly VoiceOption[] {
  const isMissing = current !== '' && list.every(({ value }) => value !== current);
  const missing = { value: current, label: `${current}（这台电脑上没有，用自动）` };
  return [
    { value: '', label: auto ? `自动 · ${auto}` : '自动（没有可用的日语声音）' },
    ...list,
    ...(isMissing ? [missing] : []),
  ];
}
