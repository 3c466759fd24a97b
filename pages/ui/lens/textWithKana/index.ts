// A Japanese line in the reading style, for screens that build their elements themselves.
export { highlightReadingWord } from './highlightReadingWord';
export { readingTextCss } from './readingTextCss';
export { renderReadingText } from './renderReadingText';
export type { LineSegment } from './segments';
