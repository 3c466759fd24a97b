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

/** A file name's stem without what release groups add: as titles show it. */
export function cleanName(stem: string): string {
  const text = stripNoise(stem.normalize('NFC').replace(/\[[^[\]【】]*\]|【[^[\]【】]*】/g, ' '))
    .replace(/[(（][^\p{L}\p{N}()（）]*[)）]/gu, ' ')
    .replace(/_|(?<!\d)\.|\.(?!\d)/g, ' ')
    .replace(/\s+/g, ' ');
  return trimSeparators(text);
}
