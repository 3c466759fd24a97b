// Makes pictures of lines.
export { ShareOverlay } from './ShareOverlay';
