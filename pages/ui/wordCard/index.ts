// The card of a word: what is looked up, what it shows, and where it stands.
export { type BuildWordCardData, buildWordCardData } from './buildWordCardData';
export { createHostCard, type HostCard } from './hostCard';
export { lookUpJapanese } from './lookUpJapanese';
export {
  type PlaceWordCard,
  placeByLine,
  placeInArea,
  placeInText,
  placeOverCaption,
  placeWordCard,
} from './placeWordCard';
export { spokenWordOf } from './spokenWord';
export { WordCardPlace } from './WordCardPlace';
export { createWordLookup, type WordLookup } from './wordLookup';
