export {
  createShadowRecorder,
  type RecordingProblem,
  type ShadowRecorder,
} from './shadowRecorder';
