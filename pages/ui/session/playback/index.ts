export { createSpeedAndRepeats, type SpeedAndRepeats } from './keepSpeed';
export {
  type CuePlayback,
  type CuePlaybackOptions,
  clampRepeatCount,
  createCuePlayback,
} from './stopsAndRepeats';
