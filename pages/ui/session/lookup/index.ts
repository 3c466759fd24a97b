export { createWordLookup, type WordLookup } from './wordLookup';
