export { createSpeedAndRepeats, type SpeedAndRepeats } from './keepSpeed';
export { PAUSE_BETWEEN_PLAYS } from './pauseBetweenPlays';
export {
  type CuePlayback,
  type CuePlaybackOptions,
  createCuePlayback,
} from './stopsAndRepeats';
