import { isTextList } from '../../../src/outsideData/checks';
import { loadSettings } from '../../../src/settings/settingsStore';
import { createShippedTables, createTextConverter } from '../../../src/text/conversion';
import { createKataEnglish, type GoogleLines, kataGoogleItem } from '../../../src/text/katakana';
import type { EpisodeTokenizer } from '../../../src/text/tokenizer';
import { answerInTime } from '../answerInTime';
import { BAD_REQUEST, forPages, type RequestTable } from '../routeMessages';

const MOST_WORDS = 300;

/** Words that are too long for a word are none: a scream must not cost the others their English. */
const isWordList = (value: unknown): value is string[] =>
  isTextList(value) && value.length <= MOST_WORDS;

/** Text from anywhere as the subtitles show it: readings, English under katakana, short glosses. */
export function conversionRequests(
  tokenizer: EpisodeTokenizer,
  googleLines: GoogleLines,
): RequestTable {
  const tables = createShippedTables('service');
  const kataEnglish = createKataEnglish({
    googleLines,
    load: kataGoogleItem.getValue,
    save: kataGoogleItem.setValue,
    enabled: async () => (await loadSettings()).katakanaGoogle,
  });
  const converter = createTextConverter({
    tokenizeLines: tokenizer.tokenizeLines,
    kataEn: tables.loadKataEn,
    zhGloss: tables.loadZhGloss,
    katakanaEnglish: async () => (await loadSettings()).katakanaEnglish,
    kataAmbiguous: tables.kataAmbiguous,
    kataGoogle: kataEnglish.lookup,
  });

  return forPages({
    CV_CONVERT: ({ text, ruby }) => converter.convert(text, ruby),
    ZH_GLOSS: ({ words }) => converter.glossMany(words),
    KATA_EN_GOOGLE: ({ words }) =>
      isWordList(words) ? answerInTime(kataEnglish.lookup(words), () => ({})) : BAD_REQUEST,
  });
}
