export {
  type CuePlayback,
  type CuePlaybackOptions,
  clampRepeatCount,
  createCuePlayback,
} from './cuePlayback';
export { createSpeedAndRepeats, type SpeedAndRepeats } from './keepSpeed';
