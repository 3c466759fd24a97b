// How long words take to say, and so which of them is being said.

export { blockWeight, lastWordBlock, wordWeight } from './howLongWordsTake';
export { speakingRate } from './speakingRate';
export {
  charGroupTimes,
  groupAtTime,
  groupAtTimeByWeight,
  groupTimes,
  msPerMoraOf,
} from './timing';
