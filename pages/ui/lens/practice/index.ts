// A line that is typed, for screens that build their elements themselves.
export { PRACTICE_CSS } from './practiceCss';
export { createPracticeWidget, type PracticeWidget } from './practiceWidget';
