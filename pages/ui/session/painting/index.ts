export { createPainter, type Painter } from './painter';
export { waitsForPause } from './subtitleView';
