/*
 * Answers dictionary requests for Japanese words, English words and English phrases by passing
 * them to lookup clients that are built once for each table.
 */
import { createEnglishLookup, createEnglishLookupClient } from '../../../src/text/englishLookup';
import { createJapaneseLookup, createLookupClient } from '../../../src/text/lookup';
import type { RequestTable } from '../routeMessages';

/** The dictionaries live in this page: nothing has to start before they are asked. */
const ready = async () => {};

export function lookupRequests(): RequestTable {
  const japanese = createLookupClient({ ready, send: createJapaneseLookup() });
  // Words and phrases go through this one dictionary; calling the factory twice would build a
  // second.
  const dictionary = createEnglishLookup();
  const english = createEnglishLookupClient({
    ready,
    sendWords: dictionary.words,
    sendPhrases: dictionary.phrases,
  });
  return {
    LOOKUP_MANY: ({ queries }) => japanese.lookupMany(queries),
    LOOKUP_EN: ({ words }) => english.lookupEnglish(words),
    LOOKUP_EN_PHRASES: ({ phrases }) => english.lookupEnglishPhrases(phrases),
  };
}
