export { createSpeedAndRepeats, type SpeedAndRepeats } from './keepSpeed';
export {
  type CuePlayback,
  type CuePlaybackOptions,
  createCuePlayback,
} from './stopsAndRepeats';
