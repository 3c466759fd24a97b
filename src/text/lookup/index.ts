export { fetchAppJson, lazyDictionary } from './appFiles';
export { createJapaneseLookup, createLookupClient } from './japaneseDictionary';
export {
  bestKana,
  buildJmdictIndex,
  type JmdictEntry,
  type LookupQuery,
  lookupJmdict,
  type RawJmdictEntry,
} from './jmdict';
export { lookupReadingOf } from './lookupReading';
export { partedPhrases } from './partedPhrases';
export { politeVerbAt, verbOf } from './politeVerbs';
export { withoutBlanks } from './spacedLines';
export { isWholeWord, runsAround, type WordRun, wordOfEntry } from './wholeWords';
