// How long words take to say, and so which of them is being said.
export { speakingRate } from './speakingRate';
export {
  charGroupTimes,
  groupAtTime,
  groupAtTimeByWeight,
  groupTimes,
  msPerMoraOf,
} from './timing';
export { blockWeight, lastWordBlock, wordWeight } from './weights';
