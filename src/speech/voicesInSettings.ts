// The voices that the settings offer.
import { deployment } from '../settings/serversAndAddresses';
import {
  DEFAULT_CLOUD_VOICE,
  isOnlineNatural,
  type PlatformVoice,
  pickJapaneseVoice,
  rankJapaneseVoices,
} from './voiceAndSpeed';

function voiceLabel(voice: PlatformVoice): string {
  if (isOnlineNatural(voice)) {
    // "Microsoft Nanami Online (Natural) - …" becomes "Microsoft Nanami". Without a match the
    // empty list makes the default apply, which is the full name.
    const [shortName = voice.name] = /^Microsoft\s+\S+/i.exec(voice.name) ?? [];
    return `${shortName}（Edge 自带，联网）`;
  }
  return voice.localService ? voice.name : `${voice.name}（联网，整句读）`;
}

/**
 * `value` is what the setting holds: a voice's name, DEFAULT_CLOUD_VOICE, or an empty string for
 * the automatic choice.
 */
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
  // The cloud comes first only for a signed-in user. Otherwise this is the label of the best
  // system voice, or undefined when pickJapaneseVoice finds none; `auto` is then left out below,
  // and voiceOptions says that no voice is available.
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
  // An empty value is the automatic row and so never missing. Any other value without a row, such
  // as a voice that this computer lacks, gets one at the end, so that the current setting still
  // shows.
  const isMissing = current !== '' && list.every(({ value }) => value !== current);
  const missing = { value: current, label: `${current}（这台电脑上没有，用自动）` };
  return [
    { value: '', label: auto ? `自动 · ${auto}` : '自动（没有可用的日语声音）' },
    ...list,
    ...(isMissing ? [missing] : []),
  ];
}
