// The card of a word, and where it stands.
export {
  type PlaceWordCard,
  placeByLine,
  placeInArea,
  placeInText,
  placeOverCaption,
  placeWordCard,
} from './placeWordCard';
export { WordCardPlace } from './WordCardPlace';
export { wordCardTexts } from './wordCardTexts';
