export { displayOf } from './lineDisplay';
export { createPainter, type Painter } from './painter';
export { waitsForPause } from './whenTranslationShows';
