// 農業 is 农业: kanji words that Chinese has as well, with the same meaning.
import { Converter } from 'opencc-js';
import type { RawJmdictEntry } from '../../src/text/lookup';
import { glossesOf, readCedict } from './cedict';

/** Too common to tell whether two glosses mean the same. */
const EMPTY_WORDS = new Set(
  (
    'the and for with from that not something someone somebody etc esp one thing person being ' +
    'make have take get give put used usu very being state out into'
  ).split(' '),
);

/** Words without their endings, so that "developing" meets "development". */
const rootsOf = (glosses: readonly string[]): Set<string> =>
  new Set(
    glosses
      .join(' ')
      .toLowerCase()
      .replace(/\([^)]*\)/g, ' ')
      .split(/[^a-z]+/)
      .filter((word) => word.length > 2 && !EMPTY_WORDS.has(word))
      .map((word) =>
        word.replace(/(?:ations?|ments?|ness|ings?|ies|ied|ed|es|s|ly|ion|e|y)$/, '').slice(0, 6),
      ),
  );

const FIRST_GLOSSES = 6;

/** 鳥取 is 鸟取. */
const PLACE =
  /^[A-Z][a-z]+(?: [A-Z][a-z]+)? \((?:city|prefecture|town|ward|region|area|former province|island)/;

/** Chinese by kanji spelling, for words whose first sense is also the Chinese one's. */
export async function sharedWords(
  entries: readonly RawJmdictEntry[],
): Promise<Map<string, string>> {
  const toChinese = Converter({ from: 'jp', to: 'cn' });
  const meanings = new Map<string, Set<string>>();
  for (const row of await readCedict()) {
    const roots = rootsOf(glossesOf(row).slice(0, FIRST_GLOSSES));
    meanings.set(row[1], roots.union(meanings.get(row[1]) ?? new Set()));
  }
  const shared = new Map<string, string>();
  for (const [[kanji], , , senses] of entries) {
    if (kanji && /^[一-\u9fff]+$/.test(kanji) && PLACE.test(senses[0]?.[0] ?? '')) {
      shared.set(kanji, toChinese(kanji));
    }
    if (!kanji || !/^[一-\u9fff]{2,4}$/.test(kanji) || shared.has(kanji)) continue;
    const chinese = toChinese(kanji);
    const roots = meanings.get(chinese);
    if (roots && !roots.isDisjointFrom(rootsOf(senses[0] ?? []))) shared.set(kanji, chinese);
  }
  return shared;
}
