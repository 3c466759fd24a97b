import type { WordCardData } from '../../stores/study';
import type { SpeechRequest } from '../speech';

/** What is read aloud of a card's word; null where there is nothing to say. */
export function spokenWordOf(card: WordCardData): SpeechRequest | null {
  // What stands beside other words than Japanese ones is in phonetic letters.
  const lang = card.lang ? card.langCode : undefined;
  const text = ((!lang && card.reading) || card.lemma).trim();
  return text ? { text, words: [{ start: 0, end: text.length }], lang } : null;
}
