import { type PlatformVoice, pickJapaneseVoice } from './japaneseVoices';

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
