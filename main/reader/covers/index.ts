export { type CoverColors, createCoverColors } from './coverColors';
export { startCoverThread } from './coverThread';
