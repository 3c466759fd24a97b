export { createPracticeSfx, type PracticeSfx } from './typingSounds';
