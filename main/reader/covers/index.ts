export { type CoverColors, createCoverColors } from './coverColors';
