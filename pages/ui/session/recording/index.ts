export { recordLimitMs } from './recordingLength';
export {
  createShadowRecorder,
  type RecordingProblem,
  type ShadowRecorder,
} from './shadowRecorder';
