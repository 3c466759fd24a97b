import type { SavedWord } from '../../../../src/saved';
import { isChinese } from '../../../../src/settings/languagesToStudy';
import { effectiveNativeLang } from '../../../../src/settings/languagesToTranslateInto';
import { loadSettings } from '../../../../src/settings/settingsStore';
import { applicationTables } from '../../../../src/text/conversion';
import { type GlossTable, glossesFor } from '../../../../src/text/glossTable';
import { isStudyWord } from '../../../../src/text/wordsWorthStudying';

/** Short Chinese glosses of Japanese words; none for learners who read no Chinese. */
export async function loadChineseGlosses(): Promise<GlossTable | null> {
  const { nativeLang } = await loadSettings();
  const wantsChinese = isChinese(effectiveNativeLang(nativeLang, 'ja'));
  return wantsChinese ? applicationTables.loadZhGloss() : null;
}

/** The same words as on the word's card, which may mean something else without its sentence. */
export function chineseMeaning(glosses: GlossTable | null, word: SavedWord): string {
  if (glosses && word.chinese) return word.chinese;
  const { lemma, reading = '', pos = '', lang = 'ja' } = word;
  if (lang !== 'ja' || !isStudyWord({ lemma, pos, posDetail: '' })) return '';
  return glossesFor(glosses, lemma, reading).join('　');
}
