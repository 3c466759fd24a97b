// A Japanese line in the reading style, for screens that build their elements themselves.
export { highlightReadingWord } from './highlightReadingWord';
export { readingTextCss } from './readingTextCss';
export { type ReadingTextOptions, renderReadingText } from './renderReadingText';
export { type LineSegment, segmentElement } from './segments';
