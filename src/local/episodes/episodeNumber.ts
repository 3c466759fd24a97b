// no-i18n: signs in file names
import { cleanName, stripNoise } from './cleanName';
import { stemOf } from './fileNames';

/**
 * The season is null where the name tells only the episode.
 */
export interface EpisodeNumber {
  readonly season: number | null;
  readonly episode: number;
}

const HAN_DIGITS = '一二三四五六七八九';
/**
 * The form with 十 must come first: otherwise HAN_COUNT would take only 二 out of 二十.
 */
const HAN_NUMBER = `[${HAN_DIGITS}]?十[${HAN_DIGITS}]?|[${HAN_DIGITS}]`;

/** Where nothing says that it is an episode, 1999 and 2160 are a year and a picture's size. */
const NUMBER = '\\d{1,3}|(?!19|20|1080|1440|2160|4320)\\d{4}';

const SEASON_MARKER = /(?<![\p{Script=Latin}\d])S(\d{1,2})[ ._-]?E(\d{1,4})(?!\d)/iu;
const HAN_MARKER = new RegExp(`第\\s*(\\d{1,4}|${HAN_NUMBER})\\s*[話话集回]`);
const SEASON_NAME = new RegExp(
  `第\\s*(\\d{1,2}|${HAN_NUMBER})\\s*[季期]|(?<!\\p{Script=Latin})season[ ._-]*(\\d{1,2})`,
  'iu',
);
/**
 * Four digits right behind the marker are taken whatever they are, so "EP1999" is episode 1999.
 * After a separator NUMBER decides, and "EP 1999" is no episode.
 */
const WORD_MARKER = new RegExp(
  `(?<![\\p{Script=Latin}\\d])(?:EPISODE|EP|E)[ ._-]?((?<=E|P)\\d{4}|${NUMBER})(?!\\d)`,
  'iu',
);
// The last episode is often marked as such.
const BRACKET_MARKER = new RegExp(`[[【](${NUMBER})(?:v\\d)?(?:[ _-]?(?:END|FIN))?[\\]】]`, 'i');

const NUMBER_SIGN = new RegExp(`#(${NUMBER})(?!\\d)`);
const AFTER_DASH = new RegExp(`- (${NUMBER})(?:v\\d)?(?= |$)`, 'i');
const AT_END = new RegExp(`(?<!\\d)(${NUMBER})(?:v\\d)?$`, 'i');
const HALF_EPISODE = new RegExp(`(?<![\\d.])(${NUMBER})\\.5(?!\\d)`, 'g');
/**
 * Keeps the 12 of "2024-03-12" from being read as an episode.
 */
const DATE_AT_END = /(?<!\d)\d{4}[-. ]\d{1,2}[-. ]\d{1,2}$/;

/** Reads digits and Chinese numerals up to ninety-nine. */
function numberOf(text: string): number {
  if (/^\d/.test(text)) return Number(text);
  const digit = (sign: string) => HAN_DIGITS.indexOf(sign) + 1;
  if (!text.includes('十')) return digit(text);
  // 二十三 splits into 二 and 三: 2 * 10 + 3 = 23. Missing tens count as one and missing ones as zero,
  // so 十二 is 12 and 二十 is 20.
  const [tens = '', ones = ''] = text.split('十');
  return (tens ? digit(tens) : 1) * 10 + (ones ? digit(ones) : 0);
}

/**
 * The lookbehind leaves 第 out of the match, so only the numeral is replaced, and numerals without
 * 第 before them stay.
 */
const HAN_COUNT = new RegExp(`(?<=第\\s*)(?:${HAN_NUMBER})`, 'g');

/** 第十二季 as 第12季, which sorts where people look for it. */
export const foldNumerals = (text: string) =>
  text.includes('第') ? text.replace(HAN_COUNT, (number) => `${numberOf(number)}`) : text;

export const foldDigits = (text: string) =>
  text.replace(/[０-９]/g, (digit) => String.fromCharCode(digit.charCodeAt(0) - 0xfee0));

/**
 * Noise goes before any marker is tried, so the digits of "1080p" or "x264" can't pass for an
 * episode.
 */
function prepareForEpisode(stem: string): string {
  return (
    stripNoise(foldDigits(stem))
      .replace(/\s+/g, ' ')
      // A half episode stands with its whole number.
      .replace(HALF_EPISODE, '$1')
  );
}

/**
 * The marker with a season comes first, as it tells the most. The captured text is tested, not its
 * number, so "S01E00" still gives episode 0.
 */
function markedEpisode(text: string): EpisodeNumber | null {
  const [, season, episode] = text.match(SEASON_MARKER) ?? [];
  if (episode) return { season: Number(season), episode: Number(episode) };
  for (const marker of [HAN_MARKER, WORD_MARKER, BRACKET_MARKER]) {
    const [, number] = text.match(marker) ?? [];
    if (number) return { season: null, episode: numberOf(number) };
  }
  return null;
}

/**
 * For names without a marker, from the clearest sign to the weakest. A date at the end rules out
 * only the last attempt.
 */
function looseEpisode(cleaned: string): EpisodeNumber | null {
  const [, number] =
    cleaned.match(NUMBER_SIGN) ??
    cleaned.match(AFTER_DASH) ??
    (DATE_AT_END.test(cleaned) ? null : cleaned.match(AT_END)) ??
    [];
  return number ? { season: null, episode: Number(number) } : null;
}

/**
 * Markers are sought before cleaning, because cleanName removes brackets and with them a number
 * such as "[03]". A season named apart is added afterwards: "Show Season 2 - 05" gives season 2,
 * episode 5.
 */
export function episodeOfStem(stem: string): EpisodeNumber | null {
  const text = prepareForEpisode(stem);
  const found = markedEpisode(text) ?? looseEpisode(cleanName(text));
  if (!found || found.season !== null) return found;
  const [, han, word] = text.match(SEASON_NAME) ?? [];
  const season = han ?? word;
  return season ? { ...found, season: numberOf(season) } : found;
}

/**
 * Works on the stem, since the 4 of "mp4" would otherwise stand at the end like an episode number.
 */
export const episodeOfName = (name: string) => episodeOfStem(stemOf(name));

/** The text says which episode it is, and nothing else. */
export function isOnlyMarker(cleaned: string): boolean {
  // A marker has to cover the whole text: "S01E03" does, "Show 03" doesn't.
  const text = prepareForEpisode(cleaned).trim();
  return [SEASON_MARKER, HAN_MARKER, WORD_MARKER, /\d{1,3}/].some(
    (marker) => text.match(marker)?.[0] === text,
  );
}

/**
 * Digits may touch the word, as in "NCOP1", but Latin letters may not, accented ones included.
 */
const EXTRA =
  /(?<!\p{Script=Latin})(?:NCOP|NCED|OP|ED|PV|CM|Menu|Preview|Trailer|Teaser|SP|OVA|OAD|Special)(?!\p{Script=Latin})|特典/iu;

/** Openings, trailers, specials: everything beside the episodes. */
export const isExtraStem = (stem: string) => EXTRA.test(cleanName(stem));

export const isExtraName = (name: string) => isExtraStem(stemOf(name));
