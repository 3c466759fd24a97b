import type { GoogleLines } from '../../../src/text/katakana';
import type { RequestTable } from '../routeMessages';
import { conversionRequests } from './conversion';
import { createPageEnglishBreaks, englishBreaksRequests } from './englishBreaks';
import { lookupRequests } from './lookups';
import { rulesRequests } from './rulesUpdates';
import { createPageTokenizer, tokenizingRequests } from './tokenizing';

export { warmUpTokenizer } from './tokenizing';

/** What the pages ask about the study language's own texts. */
export function textRequests(googleLines: GoogleLines): RequestTable {
  const tokenizer = createPageTokenizer();
  const englishBreaks = createPageEnglishBreaks();
  return {
    ...tokenizingRequests(tokenizer, englishBreaks),
    ...englishBreaksRequests(englishBreaks),
    ...lookupRequests(),
    ...conversionRequests(tokenizer, googleLines),
    ...rulesRequests(),
  };
}
