import type { BookFileReason } from '../../../../src/reader/records';

/** What the learner reads when a book's file can't be taken. */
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
