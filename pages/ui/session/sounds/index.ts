export { chimeOnSaves } from './saveChime';
export { createPracticeSfx, type PracticeSfx } from './typingSounds';
