/*
 * Turns a card's data into the texts to draw, cutting long lists and choosing between senses, a
 * pending translation and an error.
 */
import { posLabelOf } from '../../../src/text/partOfSpeechNames';
import { isUnknownWord } from '../session';
import type { WordCardData } from '../stores/study';
import { MOST_MEANINGS, MOST_PHRASES } from './howMuchIsShown';

/** What the card of a word says, however it is drawn. */
export function wordCardTexts(card: WordCardData) {
  const { pos, posText, entry, error, phrases = [], fallback, seen, lang = 'ja' } = card;
  // Stays true once the translation has arrived, so the senses remain hidden beside it; just a set
  // `untranslated` brings them back.
  const needsTranslation = card.awaitsTranslation && card.untranslated === undefined;
  const readable = needsTranslation ? [] : (entry?.senses ?? []);
  // The limit counts senses, not the glosses joined within one.
  const senses = readable.slice(0, MOST_MEANINGS).map((glosses) => glosses.join('; '));
  const hasSenses = senses.length > 0;
  // The error is told only when no senses are left to show.
  return {
    lang,
    pos: posText ?? posLabelOf(pos),
    lookups: seen ? `第 ${seen.count} 次查` : null,
    senses,
    /** English words are explained in Chinese, Japanese ones in English. */
    sensesLang: lang === 'en' ? 'zh-Hans' : 'en',
    problem: !hasSenses && error ? `词典暂时用不了：${error}` : null,
    isTranslating: needsTranslation && !fallback,
    isUnknown: isUnknownWord(card) && !needsTranslation,
    phrases: phrases.slice(0, MOST_PHRASES),
    translator: fallback?.source && `由 ${fallback.source} 机翻`,
  } as const;
}
