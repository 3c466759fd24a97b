// Compressed sound, read from its containers without decoding it.
export { audioStart, frameAt, scanFrames } from './mp3Frames';
export { boxes, type Mp4Box, type ReadBytes } from './mp4Boxes';
export { type Mp4HeadPlan, mp4HeadPlan } from './mp4HeadPlan';
export { mp4AudioSamples, type SampleTable } from './mp4Samples';
export { type AudioSignature, mdatRange, signatureFrom, signatureFromMp4 } from './signature';
export { decodeSignature, encodeSignature } from './signatureFile';
