export {
  type ClipDrill,
  clipDrillAt,
  clipDrillPlace,
  clipDrillTargets,
  isClipLinePassed,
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
  PASSED_LINE_MS,
} from './lookWhileTyping';
export { typedProgress } from './typing';
