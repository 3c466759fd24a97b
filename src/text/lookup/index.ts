export { fetchAppJson, lazyDictionary } from './appFiles';
export { lookupMany, lookupOne, lookupReadingOf } from './askBackground';
export { createJapaneseLookup, createLookupClient } from './japaneseLookup';
export { buildJmdictIndex, type JmdictEntry, lookupJmdict, type RawJmdictEntry } from './jmdict';
export { partedPhrases } from './partedPhrases';
export { politeVerbAt, verbOf } from './politeVerbs';
export { isWholeWord, runsAround, type WordRun, wordOfEntry } from './wholeWords';
