export { createTypingSounds, type TypingSounds } from './typingSounds';
