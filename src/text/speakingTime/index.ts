// How long words take to say, and so which of them is being said.

export { blockWeight, lastWordBlock, wordWeight } from './howLongWordsTake';
export {
  charGroupTimes,
  groupAtTime,
  groupAtTimeByWeight,
  groupTimes,
  msPerMoraOf,
} from './partBeingSaid';
export { speakingRate } from './speakingRate';
