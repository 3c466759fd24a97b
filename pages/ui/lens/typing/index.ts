// The lines of the lens, typed sentence by sentence.

export { sentencesToType } from './sentencesToType';
export { TYPING_CSS } from './typingCss';
export { createTypingHead } from './typingHead';
export { createTypingPane, type TypingPane } from './typingPane';
