import type { BookFileReason, ChapterOutline, ShelfBook } from '../../../src/reader/records';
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

export const FAILURE_TEXTS: Readonly<Record<BookFileReason, string>> = {
  format: '不认识的格式',
  pdf: 'PDF 暂时不支持',
  drm: '有版权保护，打不开',
  full: '硬盘空间不够',
  empty: '里面没有文字（可能是扫描版）',
  broken: '文件坏了',
  large: '文件太大',
  read: '读不出来',
};
