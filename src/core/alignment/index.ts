// Finds the programme that two copies of an episode share, and moves cues from one to the other.
export { alignFrames, mainChain, type Run } from './alignFrames';
export { movedCues, type RemappedCue, remapCues, remapPartial } from './remapCues';
export { isSameRecording, type TimeMap, timeMapOf } from './timeMap';
