import type { ChapterOutline, ShelfBook } from '../../../src/reader/records';
import { minutesLabel } from '../items';

const HOUR = 3600;

/** "3.4 小时" from an hour on. */
export function lengthLabel(seconds: number): string {
  if (seconds < HOUR) return minutesLabel(seconds);
  const hours = seconds / HOUR;
  return `${hours < 10 ? Math.round(hours * 10) / 10 : Math.round(hours)} 小时`;
}

export const chapterLabel = ({ title }: Pick<ChapterOutline, 'title'>, index: number): string =>
  title || `第 ${index + 1} 部分`;

/** What there is of a book, in words. */
export const kindsLabel = ({ audio, text }: Pick<ShelfBook, 'audio' | 'text'>): string =>
  [audio && '真人朗读', text && '文字'].filter(Boolean).join('、');
