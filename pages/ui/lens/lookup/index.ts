// A word of the lens in the dictionary: its card, and what fills it and saves the word.
export { createLookupCard, type LookupCard, type LookupCardOptions } from './lookupCard';
export { createWebLookup, type WebLookup, type WebLookupOptions } from './webLookup';
