import { isJapanese } from '../../../src/settings/langPacks';
import { loadSettings } from '../../../src/settings/settingsStore';
import type { GoogleLines } from '../../../src/text/katakana';
import type { RequestTable } from '../routeMessages';
import { conversionRequests } from './conversion';
import { createPageEnglishBreaks, englishBreaksRequests } from './englishBreaks';
import { lookupRequests, openDictionary } from './lookups';
import { rulesRequests } from './rulesRequests';
import { createPageTokenizer, tokenizerClient, tokenizingRequests } from './tokenizing';

/** The application itself starts first. */
const WARM_UP_AFTER_MS = 2000;

/** Loads what the study language needs: the first film and the first word would wait for it. */
export function warmUpText(): void {
  setTimeout(async () => {
    const settings = await loadSettings().catch(() => undefined);
    if (!settings) return;
    if (isJapanese(settings.studyLang)) await tokenizerClient().tokenize([]);
    await openDictionary(settings.studyLang);
  }, WARM_UP_AFTER_MS);
}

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
