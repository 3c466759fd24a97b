import { savedWordId } from '../../../../src/saved';
import { glossesFor } from '../../../../src/text/gloss';
import { lookupReadingOf } from '../../../../src/text/lookup';
import { isStudyWord } from '../../../../src/text/studyWord';
import type { BuildWordCardData } from '../parts';
import { rankSenses } from './rankSenses';

/** What the card of a Japanese word shows, and what is saved when the learner keeps it. */
export const buildWordCardData: BuildWordCardData = (
  word,
  { entry, error, zh },
  { hits, savedIds, colors },
) => {
  const { lemma, pos } = word;
  const reading = lookupReadingOf(word, entry);
  const senses = entry ? rankSenses(entry, word) : [];
  return {
    data: {
      lemma,
      reading,
      pos,
      // Tags and notes are in the order of the dictionary; what they say is in the senses now.
      entry: entry && { ...entry, senses, tags: [], notes: [] },
      error,
      zh: isStudyWord(word) ? glossesFor(zh, lemma, reading) : [],
      hits,
      colors,
      saved: savedIds.has(savedWordId(lemma, reading)),
    },
    draft: { lemma, reading, pos, gloss: (senses[0] ?? []).join('; ') },
  };
};
