// The names that people and release groups give to films, read as titles and season numbers.

export interface FilmTitle {
  readonly title: string;
  readonly year: number | null;
}

const EXTENSION = /\.(?:mp4|mkv|avi|mov|wmv|flv|ts|m4v|webm|rmvb|mpe?g|srt|ass|vtt)$/i;
const GROUP_TAG = /^(?:\[[^\]]*\]|【[^】]*】)\s*/;
const RELEASE_NOTE =
  /[(（][^()（）]*(?:\d{3,4}[pi]|[248]k|双字|中字|字幕|英语|日语|法语|韩语)[^()（）]*[)）]/gi;
const PLATFORM = /^(?:netflix|amzn|hbo|disney\+?|atvp|hulu|nf)[. _-]+/i;
const YEAR = /(?<!\d)(?:19|20)\d\d(?!\d)/;

/** Where a release's name stops being the title. */
const CUT_MARKERS: readonly RegExp[] = [
  /(?<![a-z\d])(?:\d{3,4}[pi]|[248]k|uhd)(?![a-z\d])/i,
  /(?<![a-z])(?:bdrip|blu-?ray|bd|web-dl|webrip|hdtv|dvdrip|hd)(?![a-z])/i,
  /(?<![a-z])(?:chi|eng|jap|jpn|kor)(?:[_&+-](?:chi|eng|jap|jpn|kor))+(?![a-z])/i,
  /(?<![a-z\d])(?:x26[45]|h\.?26[45]|hevc|aac|ddp?\d?|10bit)(?![a-z\d])/i,
  /(?:[中英日法韩德俄国粤]语)*(?:中英|中日|中)?(?:双字|中字|字幕)/,
];

/** The title within the name of a file or folder, and its year. */
export function cleanTitle(raw: string): FilmTitle {
  const fallback = raw.replace(EXTENSION, '').trim();
  const name = fallback
    .replace(GROUP_TAG, '')
    .replace(/---.*$/s, '')
    .replace(RELEASE_NOTE, '')
    .replace(PLATFORM, '');
  const year = YEAR.exec(name);
  const cuts = [year, ...CUT_MARKERS.map((marker) => marker.exec(name))]
    .map((match) => match?.index ?? 0)
    .filter((index) => index > 0);
  const title = name
    .slice(0, Math.min(name.length, ...cuts))
    .replace(/[._]+/g, ' ')
    .replace(/\s+/g, ' ')
    .replace(/\(\s*\)|（\s*）/g, '')
    .replace(/[[【(（][^\]】)）]*$/, '') // its end was cut off
    .replace(/^[\s\-_.·]+/, '')
    .replace(/[\s\-_.·]+$/, '');
  if (title === '') return { title: fallback, year: null };
  return { title, year: year && year.index > 0 ? Number(year[0]) : null };
}

/** The name of a folder that holds a section. */
export const cleanSection = (raw: string): string =>
  raw
    .replace(/[【】]/g, '')
    .replace(/_?(?<!\d)\d{8}$/, '')
    .replace(/^_+|_+$/g, '')
    .replace(/_+/g, ' ')
    .trim();

const SEASON_MARKS: readonly RegExp[] = [
  /(?<![a-z\d])s(\d{1,2})(?=$|[^a-z\d]|e\d)/i,
  /(?<![a-z])season[ ._-]*(\d{1,2})/i,
  /第\s*(\d{1,2}|[一二三四五六七八九十]{1,3})\s*季/,
  /シーズン\s*(\d{1,2})/,
];

// no-i18n: read, not shown
const DIGITS = '一二三四五六七八九';

/** 十二 is 12, 二十 is 20; 0 for what is no number. */
function chineseNumber(text: string): number {
  const [, tens = '', ten = '', ones = ''] =
    /^([一二三四五六七八九]?)(十?)([一二三四五六七八九]?)$/.exec(text) ?? [];
  const digitOf = (digit: string) => (digit ? DIGITS.indexOf(digit) + 1 : 0);
  if (ten) return (digitOf(tens) || 1) * 10 + digitOf(ones);
  return ones ? 0 : digitOf(tens);
}

/** The season that a name speaks of. */
export function seasonOf(name: string): number | null {
  for (const mark of SEASON_MARKS) {
    const number = mark.exec(name)?.[1];
    const season = number && (/^\d/.test(number) ? Number(number) : chineseNumber(number));
    if (season) return season;
  }
  return null;
}

/** The show's title within the name of one of its seasons; empty where only the season is named. */
export const stripSeason = (name: string): string =>
  cleanTitle(
    SEASON_MARKS.reduce(
      (rest, mark) => rest.replace(new RegExp(mark, `g${mark.flags}`), ' '),
      name,
    ),
  ).title;

/** The show that a season belongs to, by the season's folder or else by the one around it. */
export const showOfSeason = (season: string, parent: string): string =>
  stripSeason(season) || cleanTitle(parent).title;

/** The show whose seasons these files lie in; null unless that is one show with several. */
export function showOfFiles(paths: readonly string[]): string | null {
  const shows = new Map<string, string>();
  for (const path of paths) {
    const folders = path.split(/[\\/]/).slice(0, -1);
    const at = folders.findLastIndex((name) => seasonOf(name) !== null);
    if (at < 0) return null;
    const season = folders.slice(0, at + 1).join('/');
    shows.set(season, showOfSeason(folders[at] ?? '', folders[at - 1] ?? ''));
  }
  const [show, ...others] = shows.values();
  const isOne = others.every((other) => other.toLowerCase() === show?.toLowerCase());
  return show && others.length > 0 && isOne ? show : null;
}

export const isSeasonDir = (name: string): boolean =>
  seasonOf(name) !== null ||
  /^(?:season|series|s)\s*\d|^\d+$/i.test(name) ||
  /第.{1,4}[季期部]|シーズン/.test(name);

export const isEpisodeDir = (name: string): boolean =>
  /^(?:(?:e|ep)\s*\d+|第\s*\d+\s*[集话話]|\d+)$/i.test(name.trim());
