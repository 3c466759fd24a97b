// no-i18n: signs in file names
import { HAN_NUMBER, numberOf } from '../hanNumbers';
import { cleanName, stripNoise } from './cleanNames';
import { stemOf } from './fileKinds';

export interface EpisodeNumber {
  readonly season: number | null;
  readonly episode: number;
}

/**
 * Letters of other scripts may stand right before the S, as in "進撃S1 E12"; Latin letters and
 * digits may not.
 */
const SEASON_MARKER = /(?<![\p{Script=Latin}\d])S(\d{1,2})[ ._-]?E(\d{1,3})(?!\d)/iu;
const HAN_MARKER = new RegExp(`第\\s*(\\d{1,3}|${HAN_NUMBER})\\s*[話话集回]`);
const WORD_MARKER = /(?<![\p{Script=Latin}\d])(?:EPISODE|EP|E)[ ._-]?(\d{1,3})(?!\d)/iu;
/**
 * Nothing but a number and its version may stand in the brackets: "[03v2]" is 3, while "[2024]"
 * has a digit too many.
 */
const BRACKET_MARKER = /[[【](\d{1,3})(?:v\d)?[\]】]/i;

const DATE_AT_END = /(?<!\d)\d{4}[-. ]\d{1,2}[-. ]\d{1,2}$/;

const HAN_COUNT = new RegExp(`(?<=第\\s*)(?:${HAN_NUMBER})`, 'g');

/** 第十二季 as 第12季, which sorts where people look for it. */
export const foldNumerals = (text: string) =>
  text.includes('第') ? text.replace(HAN_COUNT, (number) => `${numberOf(number)}`) : text;

/**
 * Full-width digits lie 0xfee0 above the ASCII ones, so ３ becomes 3. The patterns here match only
 * ASCII digits.
 */
export const foldDigits = (text: string) =>
  text.replace(/[０-９]/g, (digit) => String.fromCharCode(digit.charCodeAt(0) - 0xfee0));

/**
 * Folding comes first, so that the later steps see full-width digits too. "Show 12.5" becomes
 * "Show 12" and counts as episode 12.
 */
function prepareForEpisode(stem: string): string {
  return (
    stripNoise(foldDigits(stem))
      .replace(/\s+/g, ' ')
      // A half episode stands with its whole number.
      .replace(/(?<![\d.])(\d{1,3})\.5(?!\d)/g, '$1')
  );
}

function markedEpisode(text: string): EpisodeNumber | null {
  const [, season, episode] = text.match(SEASON_MARKER) ?? [];
  if (episode) return { season: Number(season), episode: Number(episode) };
  // Words that name an episode go before bare brackets: "E03 [12]" is episode 3.
  for (const marker of [HAN_MARKER, WORD_MARKER, BRACKET_MARKER]) {
    const [, number] = text.match(marker) ?? [];
    if (number) return { season: null, episode: numberOf(number) };
  }
  return null;
}

/**
 * Expects a cleaned name. At most three digits count, and none may stand before them, so "News
 * 2024" has no episode, while "News 2024 12" has 12.
 */
function looseEpisode(cleaned: string): EpisodeNumber | null {
  const [, number] =
    cleaned.match(/#(\d{1,3})(?!\d)/) ??
    cleaned.match(/- (\d{1,3})(?:v\d)?(?= |$)/i) ??
    (DATE_AT_END.test(cleaned) ? null : cleaned.match(/(?<!\d)(\d{1,3})(?:v\d)?$/i)) ??
    [];
  return number ? { season: null, episode: Number(number) } : null;
}

/**
 * Falls back to loose numbers only when no marker is found in the text that still has its
 * brackets. Only the marker with S and E yields a season here.
 */
export function episodeOfStem(stem: string): EpisodeNumber | null {
  const text = prepareForEpisode(stem);
  return markedEpisode(text) ?? looseEpisode(cleanName(text));
}

export const episodeOfName = (name: string) => episodeOfStem(stemOf(name));

/** The text says which episode it is, and nothing else. */
export function isOnlyMarker(cleaned: string): boolean {
  // The text is prepared as for reading, so "12.5" counts as a marker as well. The whole match
  // must equal it: "1999" fails, as only "199" matches.
  const text = prepareForEpisode(cleaned).trim();
  return [SEASON_MARKER, HAN_MARKER, WORD_MARKER, /\d{1,3}/].some(
    (marker) => text.match(marker)?.[0] === text,
  );
}

/**
 * Latin letters on either side rule a word out, so "Operation" is no OP, while "SP2" is an extra.
 */
const EXTRA =
  /(?<!\p{Script=Latin})(?:NCOP|NCED|OP|ED|PV|CM|Menu|Preview|Trailer|Teaser|SP|OVA|OAD|Special)(?!\p{Script=Latin})|特典/iu;

/** Openings, trailers, specials: everything beside the episodes. */
export const isExtraStem = (stem: string) => EXTRA.test(cleanName(stem));

export const isExtraName = (name: string) => isExtraStem(stemOf(name));
