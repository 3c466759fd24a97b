export { type Adblock, createAdblock } from './adblock';
export { buildInThread } from './filterThread';
