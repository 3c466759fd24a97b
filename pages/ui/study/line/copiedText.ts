/** What a line is copied as: without the breaks of its subtitles. */
export const copiedText = (line: string): string => line.replace(/\r?\n/g, ' ');

export const copyLabel = (lang: string): string => (lang === 'ja' ? '复制日文' : '复制原文');

/** The button says for so long that it was copied. */
export const COPIED_MS = 1500;
