export { displayOf } from './lineDisplay';
export { createPainter, type Painter } from './showPlayedLine';
export { waitsForPause } from './whenTranslationShows';
