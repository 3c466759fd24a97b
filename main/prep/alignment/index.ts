export { type AlignedFiles, type Aligner, createAligner } from './aligner';
export { createAudioSigner } from './audioSigner';
