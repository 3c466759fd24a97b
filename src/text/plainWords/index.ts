export { lemmaOf, type PlainLine, tokenizePlainLine } from './plainWords';
export {
  charGroupTimes,
  groupAtTime,
  groupAtTimeByWeight,
  groupTimes,
  msPerMoraOf,
  type RateSample,
} from './timing';
export { blockText, blockWeight, lastWordBlock, wordWeight } from './weights';
