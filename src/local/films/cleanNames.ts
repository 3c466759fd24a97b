// Takes off the names of films and episodes what release groups add: "1080p", codecs, their own names.

// Chinese and Japanese names are written without spaces, so only a Latin letter or a digit beside
// a marker makes it part of a longer word.
const WORD_START = String.raw`(?<![\p{Script=Latin}\d])`;
const WORD_END = String.raw`(?![\p{Script=Latin}\d])`;

const QUALITY_WORD = new RegExp(
  `${WORD_START}(?:2160p|1080p|720p|480p|4k|[xh]\\.?26[45]|hevc|avc|10bit|8bit|aac|flac|ac3|dts|` +
    `bdrip|webrip|web-dl|web|bluray|hdtv)${WORD_END}`,
  'giu',
);
/** Eight hexadecimal digits; without a letter among them it may be a date. */
const CHECKSUM = new RegExp(`${WORD_START}(?=\\d*[a-f])[\\da-f]{8}${WORD_END}`, 'giu');

export const stripNoise = (text: string) => text.replace(QUALITY_WORD, ' ').replace(CHECKSUM, ' ');

export const trimSeparators = (text: string) => text.replace(/^[-_.\s]+|[-_.\s]+$/g, '');

/** An episode's file name, without its ending, as its title shows it. */
export function cleanName(stem: string): string {
  const text = stripNoise(stem.normalize('NFC').replace(/\[[^[\]【】]*\]|【[^[\]【】]*】/g, ' '))
    .replace(/[(（][^\p{L}\p{N}()（）]*[)）]/gu, ' ')
    .replace(/_|(?<!\d)\.|\.(?!\d)/g, ' ')
    .replace(/\s+/g, ' ');
  return trimSeparators(text);
}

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

/** The title of a film or a show in the library, by the name of its file or folder. */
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
