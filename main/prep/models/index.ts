// Speech models: large files that are loaded once and compared with what their publisher put out.
export { createModelFiles, type ModelFiles } from './modelFiles';
export {
  createFetchVerified,
  dropDamaged,
  type FetchVerified,
  isVerified,
  MODEL_CHECKSUM,
  type PublishedFile,
} from './verifiedFile';
export { DEFAULT_MODEL, isSpeechModel, MODELS, type SpeechModel } from './whisperModels';
