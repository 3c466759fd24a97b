export const SENTENCE_END_MARKS: readonly string[] = ['。', '！', '？', '!', '?'];

export const isLineBreak = (character: string) => character === '\n' || character === '\r';

/** Signs for typesetters stand inside words, where no dictionary expects them. */
const UNSEEN = /[\0-\x08\x0e-\x1f\x7f\u00ad\u2060\ufeff]/g;

export const withoutUnseen = (text: string): string => text.replace(UNSEEN, '');
