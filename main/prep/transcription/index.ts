// Writes down what is said in recordings, with the speech recognisers of this machine.
export { dropUnusedFluid } from './deleteUnusedModels';
export { createMacRecogniser } from './macRecogniser';
export { type AsrPlatform, asrPlatformOf, localEngineOf } from './modelOfLanguage';
export type { PlatformRecogniser } from './recogniser';
export { createSherpaRecogniser } from './sherpa/sherpaRecogniser';
export { transcribeHant, transcribeLanguage } from './transcribeLanguage';
export {
  canRecognise,
  findMissing,
  localMissingBytes,
  MissingRecogniser,
  type Transcript,
  type TranscriptionDeps,
  transcribeMedia,
} from './transcribeMedia';
export { hasResults } from './workFolder';
