// Feeds and pages are read in threads of their own.
export { startTextThread, type TextThread } from './textThread';
