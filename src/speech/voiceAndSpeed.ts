// Who reads words and lines aloud, and how fast.
import { deployment } from '../settings/serversAndAddresses';

/** How fast the system's voices read: 1 is their own speed. The cloud's sound comes as it is. */
export const VOICE_SPEED = 1;

/** The voice setting that selects the cloud voice. */
export const DEFAULT_CLOUD_VOICE = `cloud:${deployment.cloudVoice.id}`;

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

export const isOnlineNatural = ({ name, localService }: PlatformVoice) =>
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

/** Some systems name Mandarin by its own code. */
const tagOf = (lang: string) =>
  lang
    .toLowerCase()
    .replaceAll('_', '-')
    .replace(/^cmn\b/, 'zh');

/** A voice for a language tag: of that very country, or at least of the language. */
export function pickSpeechVoice<Voice extends PlatformVoice>(
  voices: readonly Voice[],
  locale: string,
): Voice | undefined {
  const wanted = tagOf(locale);
  const language = wanted.split('-')[0] ?? '';
  if (language === 'ja') return pickJapaneseVoice(voices);
  const speaking = (test: (tag: string) => boolean) => voices.find(({ lang }) => test(tagOf(lang)));
  return (
    speaking((tag) => tag === wanted) ??
    speaking((tag) => tag === language || tag.startsWith(`${language}-`))
  );
}
