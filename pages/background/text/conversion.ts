/*
 * Joins the tokenizer, the shipped tables and the katakana lookup into one text converter. The
 * lookup is handed back beside it, so that callers asking for words alone use the same instance as
 * the converter.
 */
import { loadSettings } from '../../../src/settings/settingsStore';
import { createShippedTables, createTextConverter } from '../../../src/text/conversion';
import { createKataEnglish, type GoogleLines, kataGoogleItem } from '../../../src/text/katakana';
import type { EpisodeTokenizer } from '../../../src/text/tokenizer';

/** Text from anywhere as the subtitles show it: readings, English under katakana, short glosses. */
export function createConversion(tokenizer: EpisodeTokenizer, googleLines: GoogleLines) {
  const tables = createShippedTables('service');
  const kataEnglish = createKataEnglish({
    googleLines,
    load: kataGoogleItem.getValue,
    save: kataGoogleItem.setValue,
    // Asked through a function, not read once while building, so a setting changed later can still
    // take effect.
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

  return { converter, kataEnglish };
}
