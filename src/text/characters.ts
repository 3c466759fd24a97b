export const SENTENCE_END_MARKS: readonly string[] = ['。', '！', '？', '!', '?'];

export const isLineBreak = (character: string) => character === '\n' || character === '\r';
