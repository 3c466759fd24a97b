// Compressed sound, read from its containers without decoding it.

export { type AudioSignature, mdatRange, signatureFrom, signatureFromMp4 } from './audioSignature';
export { frameAt } from './mp3Frames';
export { boxes, type ReadBytes } from './mp4Boxes';
export { mp4HeadPlan } from './mp4HeadPlan';
export { mp4AudioSamples } from './mp4Samples';
export { decodeSignature, encodeSignature } from './signatureFile';
