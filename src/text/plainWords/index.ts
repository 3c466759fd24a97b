export { lemmaOf, tokenizePlainLine } from './plainWords';
export {
  charGroupTimes,
  groupAtTime,
  groupAtTimeByWeight,
  groupTimes,
  msPerMoraOf,
} from './timing';
export { blockText, blockWeight, lastWordBlock, wordWeight } from './weights';
