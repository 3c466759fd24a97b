export { displayOf } from './display';
export { createPainter, type Painter } from './painter';
export { waitsForPause } from './subtitleView';
