export { createPracticeSfx, type PracticeSfx } from './practiceSfx';
