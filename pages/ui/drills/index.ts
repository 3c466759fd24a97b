export {
  type ClipDrill,
  clipDrillAt,
  clipDrillTargets,
  isClipLinePassed,
  pressClipDrillKey,
  sentenceBlocks,
} from './clipDrill';
export { createDrills } from './createDrills';
export { typedProgress } from './typing';
