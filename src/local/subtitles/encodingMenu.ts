/*
 * Gives every text encoding its label for the menu and takes the list of encodings from those
 * labels, so an encoding new to the type does not compile until it has one.
 */
import type { TextEncoding } from '../../textEncoding';

export type SubtitleEncoding = TextEncoding;

/** The encodings that a learner can choose, as the menu shows them. */
export const subtitleEncodingLabels = {
  'utf-8': 'UTF-8',
  'utf-16le': 'UTF-16',
  'utf-16be': 'UTF-16BE',
  gb18030: 'GBK（简体）',
  big5: 'Big5（繁体）',
  shift_jis: 'Shift_JIS（日文）',
  'euc-jp': 'EUC-JP（日文）',
  'euc-kr': 'EUC-KR（韩文）',
  'windows-1252': 'Windows-1252（西欧）',
  macintosh: 'Macintosh（西欧）',
  'windows-1251': 'Windows-1251（俄文）',
  'koi8-r': 'KOI8-R（俄文）',
  ibm866: 'CP866（俄文）',
  'windows-874': 'Windows-874（泰文）',
  'windows-1256': 'Windows-1256（阿拉伯文）',
  'windows-1258': 'Windows-1258（越南文）',
} as const satisfies Readonly<Record<SubtitleEncoding, string>>;

/**
 * Keys keep the order they are written in above.
 */
export const subtitleEncodings = Object.keys(subtitleEncodingLabels) as readonly SubtitleEncoding[];
