import { isJapanese, type StudyLang } from '../../../src/settings/langPacks';
import type { Settings } from '../../../src/settings/settings';
import { loadSettings, watchSettings } from '../../../src/settings/settingsStore';
import { followValue } from '../../../src/state/followValue';
import type { GoogleLines } from '../../../src/text/katakana';
import type { RequestTable } from '../routeMessages';
import { conversionRequests } from './conversion';
import { createPageEnglishBreaks, englishBreaksRequests } from './englishBreaks';
import { lookupRequests, openDictionary } from './lookups';
import { rulesRequests } from './rulesRequests';
import { createPageTokenizer, tokenizerClient, tokenizingRequests } from './tokenizing';

/** The application itself starts first. */
const WARM_UP_AFTER_MS = 2000;

/** Loads what a study language needs: the first film and the first word would wait for it. */
async function warmUp(lang: StudyLang): Promise<void> {
  try {
    if (isJapanese(lang)) await tokenizerClient().tokenize([]);
    await openDictionary(lang);
  } catch (error) {
    console.warn('[Tessaline] 词典没能预先打开，查词时再试：', error);
  }
}

/** Follows the study language: a new user chooses it after the start. */
export function warmUpText(): void {
  let warm: StudyLang | undefined;
  const follow = ({ studyLang }: Settings) => {
    if (studyLang !== warm) warmUp(studyLang);
    warm = studyLang;
  };
  setTimeout(
    () => followValue({ load: loadSettings, watch: watchSettings }, follow),
    WARM_UP_AFTER_MS,
  );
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
