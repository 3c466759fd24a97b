// Finds the programme that two copies of an episode share, and moves cues from one to the other.
export { movedCues, remapPartial } from './moveLinesPastAds';
export { isSameRecording } from './sameRecording';
export { timeMapOf } from './timeMap';
