export { createSpeedAndRepeats, type SpeedAndRepeats } from './keepSpeed';
export {
  type CuePlayback,
  type CuePlaybackOptions,
  createCuePlayback,
  PAUSE_BETWEEN_PLAYS,
} from './stopsAndRepeats';
