export { fetchAppJson, lazyDictionary } from './appFiles';
export { lookupMany, lookupOne, lookupReadingOf } from './askService';
export {
  createJapaneseLookup,
  createLookupClient,
  type LookupClient,
  type LookupReply,
} from './japaneseLookup';
export {
  bestKana,
  buildJmdictIndex,
  type JmdictEntry,
  type JmdictIndex,
  type LookupQuery,
  lookupJmdict,
  type RawJmdictEntry,
} from './jmdict';
