// Makes episodes, films and videos studyable: loads them, writes down what is said in them, and fits
// the lines to the sound.
export { growingFiles } from './downloads';
export { noteFixedUse } from './media';
export { type Preparation, startPreparation } from './startPreparation';
