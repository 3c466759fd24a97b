/*
 * Builds the text services and maps each text request to one of them. The tokenizer serves both
 * the tokenizing requests and the converter, and the converter's katakana lookup also answers
 * requests of its own. The dictionaries are shared by the whole module, not built here.
 */
import type { GoogleLines } from '../../../src/text/katakana';
import { textRequests } from '../../../src/text/requests';
import { answerInTime } from '../answerInTime';
import { type Answers, answersTo } from '../routeMessages';
import { createConversion } from './conversion';
import { englishLookup, japaneseLookup } from './dictionaries';
import { createPageEnglishBreaks } from './englishBreaks';
import { startRulesUpdater } from './startRulesUpdater';
import { createPageTokenizer } from './tokenizing';

export function textAnswers(googleLines: GoogleLines): Answers {
  const tokenizer = createPageTokenizer();
  const senseGroups = createPageEnglishBreaks();
  const { converter, kataEnglish } = createConversion(tokenizer, googleLines);
  // Building it already reads the stored status and may start a check, before any request comes.
  const rulesUpdater = startRulesUpdater();

  return answersTo(textRequests, {
    tokenize: ({ key, lines }) => tokenizer.tokenizeEpisode(key, lines),
    tokenizeLoose: ({ lines }) => tokenizer.tokenizeLines(lines),
    convert: ({ text, ruby }) => converter.convert(text, ruby),
    findEnglishBreaks: ({ lines }) => senseGroups.englishBreaks(lines),

    lookUpJapanese: ({ queries }) => japaneseLookup.lookupMany(queries),
    glossInChinese: ({ words }) => converter.glossMany(words),
    // The lookup may be slow, so an empty result stands in when it takes too long.
    katakanaEnglish: ({ words }) => answerInTime(kataEnglish.lookup(words), () => ({})),
    lookUpEnglish: ({ words, line }) => englishLookup.lookupEnglish(words, line),
    lookUpPhrases: ({ phrases, line }) => englishLookup.lookupEnglishPhrases(phrases, line),

    checkRules: ({ force = false }) => rulesUpdater.check({ force }),
    async clearTokenCache() {
      // Tokens are cleared first and a failure there reaches the caller, leaving the sense groups
      // untouched.
      await tokenizer.clearCache();
      // Nobody waits for the sense groups; they are made again when needed.
      await senseGroups.clearCache().catch(() => undefined);
    },
  });
}
