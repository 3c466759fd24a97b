export { joinCalls } from './calls';
export { applyReadingFixes } from './readingFixes';
