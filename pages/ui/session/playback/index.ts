export {
  type CuePlayback,
  type CuePlaybackOptions,
  clampRepeatCount,
  createCuePlayback,
} from './cuePlayback';
