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
export { TYPED_LINE_STAYS_MS } from './nextLineToType';
export { originalLabel, takeLabel, takeSummary } from './shadowing/slowerOrFaster';
export {
  originalBars,
  recordedBars,
  recordingWidth,
  type ShadowPlaying,
  shadowPlayElapsed,
  waveformWidth,
} from './shadowing/waveform';
export {
  blocksOfGroups,
  charStateOf,
  doneLabelOf,
  type KeyLabel,
  keyLabelOf,
  TYPED_KEYS_STAY_MS,
  typedProgress,
} from './typing';
