import type { SavedWord } from '../../../../src/saved';
import { lacksMeaning } from '../../stores/saved';
import { LineTranslation } from '../lines/LineTranslation';

interface SavedMeaningProps {
  readonly word: SavedWord;
  /** Waits until the word has been in sight for a moment. */
  readonly isLazy?: boolean;
}

/** What was saved with the word. A translation that couldn't be had then may be had now. */
export function SavedMeaning({ word, isLazy }: SavedMeaningProps) {
  const { lemma, gloss, lang = 'ja' } = word;
  if (!lacksMeaning(word)) return <span data-i18n-content="">{gloss}</span>;
  return <LineTranslation text={lemma} lang={lang} word={word} isLazy={isLazy} />;
}
