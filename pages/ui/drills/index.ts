export {
  type ClipDrill,
  clipDrillAt,
  clipDrillPlace,
  clipDrillTargets,
  isClipLinePassed,
  PASSED_LINE_MS,
  pressClipDrillKey,
  sentenceBlocks,
} from './clipDrill';
export { createDrills } from './createDrills';
export {
  blocksOfGroups,
  charStateOf,
  doneLabelOf,
  type KeyLabel,
  keyLabelOf,
} from './typedLook';
export { typedProgress } from './typing';
