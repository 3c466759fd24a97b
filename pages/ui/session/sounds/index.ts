export { createPracticeSfx } from './practiceSfx';
