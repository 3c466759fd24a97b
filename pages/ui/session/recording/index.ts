export { recordLimitMs } from './recordingLength';
export {
  createShadowRecorder,
  type ShadowRecorder,
} from './shadowRecorder';
export { NO_SOUND, RECORDING_PROBLEMS, TOO_SHORT } from './whyNotRecorded';
