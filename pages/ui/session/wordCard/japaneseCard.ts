import { type SavedWord, savedWordId } from '../../../../src/saved';
import { katakanaToHiragana } from '../../../../src/text/kana';
import { type JmdictEntry, lookupReadingOf } from '../../../../src/text/lookup';
import type { RuleHit } from '../../../../src/text/rules';
import type { Word } from '../../../../src/text/words';
import type { CategoryColors, WordCardData } from '../../stores/study';
import { rankSenses } from './rankSenses';

/** The word that is saved when the learner keeps the card. */
export interface WordDraft {
  readonly lemma: string;
  readonly reading: string;
  readonly pos: string;
  readonly gloss: string;
}

/** What only the card knows of a word in its line: it is kept beside the draft. */
export const shownOn = (
  { lemma: written, zh }: WordCardData,
  { lemma }: WordDraft,
): Pick<SavedWord, 'chinese' | 'written'> => ({
  ...(zh.length > 0 && { chinese: zh.join('　') }),
  ...(written !== lemma && { written }),
});

/** Puts together what a card shows of a Japanese word. */
export type BuildWordCardData = (
  word: Word,
  found: {
    readonly entry: JmdictEntry | null;
    /** Why the dictionary could not be asked. */
    readonly error: string | null;
    /** Chinese glosses, where the learner reads Chinese. */
    readonly zh: readonly string[];
    /** How the sense begins that the word has in its line, where that is known. */
    readonly sense?: string;
  },
  context: {
    readonly hits: readonly RuleHit[];
    readonly savedIds: ReadonlySet<string>;
    readonly colors: CategoryColors;
  },
) => { readonly data: WordCardData; readonly draft: WordDraft };

/** Neither a dictionary nor the Chinese glosses have it, though they could be asked. */
export const isUnknownWord = ({
  entry,
  error,
  zh,
}: Pick<WordCardData, 'entry' | 'error' | 'zh'>): boolean =>
  !entry?.senses.length && !error && zh.length === 0;

/**
 * Under which dictionary form the word goes: 人間, or にんげん where it stands so and was saved so. Older
 * versions knew most words in kana by their kana only.
 */
function formToSave(
  { surface, lemma }: Word,
  reading: string,
  savedIds: ReadonlySet<string>,
): string {
  const kana = katakanaToHiragana(reading);
  const isInKana = kana !== '' && surface.startsWith(kana);
  const isSaved = (form: string) => savedIds.has(savedWordId(form, reading));
  return isInKana && !isSaved(lemma) && isSaved(kana) ? kana : lemma;
}

/** What the card of a Japanese word shows, and what is saved when the learner keeps it. */
export const buildWordCardData: BuildWordCardData = (
  word,
  { entry, error, zh, sense },
  { hits, savedIds, colors },
) => {
  const { lemma, pos } = word;
  const reading = lookupReadingOf(word, entry);
  const form = formToSave(word, reading, savedIds);
  const senses = entry ? rankSenses(entry, word, sense) : [];
  return {
    data: {
      lemma,
      reading,
      pos,
      // Tags and notes are in the order of the dictionary; what they say is in the senses now.
      entry: entry && { ...entry, senses, tags: [], notes: [] },
      error,
      zh,
      hits,
      colors,
      saved: savedIds.has(savedWordId(form, reading)),
    },
    draft: { lemma: form, reading, pos, gloss: (senses[0] ?? []).join('; ') },
  };
};
