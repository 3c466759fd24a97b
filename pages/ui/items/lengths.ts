// How long an episode plays and an article takes to read.

import { formatDuration } from '../../../src/core/minutesAndSeconds';
import type { ReaderItem } from '../../../src/reader/records';
import { LETTERS_A_MINUTE, SIGNS_A_MINUTE } from './readingSpeed';

const SIGN = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/gu;

const atLeastOne = (count: number) => Math.max(1, Math.round(count));

export const minutesLabel = (seconds: number): string => `${atLeastOne(seconds / 60)} 分`;

/** How long a text in a language takes to read. */
export function readingMinutesLabel(characters: number, lang: string): string {
  const aMinute = /^(?:ja|ko|zh)/.test(lang) ? SIGNS_A_MINUTE : LETTERS_A_MINUTE;
  return `约 ${atLeastOne(characters / aMinute)} 分`;
}

/** The same for an article in a list. There, only its title shows what it is written in. */
export function articleMinutesLabel({
  articleChars,
  title,
}: Pick<ReaderItem, 'articleChars' | 'title'>): string {
  if (!articleChars) return '';
  const signs = title.match(SIGN)?.length ?? 0;
  const letters = title.match(/\p{L}/gu)?.length ?? 0;
  return readingMinutesLabel(articleChars, signs * 3 >= letters ? 'ja' : 'en');
}

type Length = Pick<ReaderItem, 'kind' | 'title' | 'durationSec' | 'articleChars'>;

/** In words, for cards without a picture. */
export function lengthText(item: Length): string {
  const { kind, durationSec } = item;
  if (kind === 'article') return articleMinutesLabel(item);
  return durationSec ? minutesLabel(durationSec) : '';
}

/** In short, for the corner of a picture. */
export function lengthBadge(item: Length): string {
  const { kind, durationSec } = item;
  if (kind === 'article') return articleMinutesLabel(item).replace(/^约 /, '');
  return durationSec ? formatDuration(durationSec) : '';
}
