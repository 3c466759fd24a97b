// A word of the lens in the dictionary: its card, and what fills it and saves the word.
export { createLookupCard } from './lookupCard';
export { createWebLookup } from './webLookup';
