export {
  type ClipDrill,
  clipDrillAt,
  clipDrillTargets,
  isClipLinePassed,
  pressClipDrillKey,
} from './clipDrill';
export { createDrills } from './createDrills';
export { typedProgress } from './typing';
