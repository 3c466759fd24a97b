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
export { DRILL_ICONS } from './drillIcons';
export { HOW_TO_TYPE } from './drillTexts';
export {
  blocksOfGroups,
  charStateOf,
  doneLabelOf,
  type KeyLabel,
  keyLabelOf,
} from './lookWhileTyping';
export { originalLabel, takeLabel, takeSummary } from './shadowing/slowerOrFaster';
export {
  originalBars,
  recordedBars,
  recordingWidth,
  type ShadowPlaying,
  shadowPlayElapsed,
  waveformWidth,
} from './shadowing/waveform';
export { TYPED_KEYS_STAY_MS, TYPED_LINE_STAYS_MS } from './typedLineStays';
export { typedProgress } from './typing';
