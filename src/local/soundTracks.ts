import type { MediaStream } from '../reader/records';

/** Films say "jpn" or "ger" where we say "ja" and "de". */
function languageOf(tag: string | undefined): string | undefined {
  try {
    return tag && new Intl.Locale(tag).language;
  } catch {
    return undefined;
  }
}

/** The first of a film's sound tracks that is said to be in a language; -1 where none is. */
export function findSoundTrack(tags: readonly (string | undefined)[], lang: string): number {
  const language = languageOf(lang);
  return language === undefined ? -1 : tags.findIndex((tag) => languageOf(tag) === language);
}

export const soundTracksOf = (streams: readonly MediaStream[]): readonly MediaStream[] =>
  streams.filter(({ codec_type }) => codec_type === 'audio');

/** The same, of all that the file holds. */
export const findSoundIn = (streams: readonly MediaStream[], lang: string): number =>
  findSoundTrack(
    soundTracksOf(streams).map(({ language }) => language),
    lang,
  );
