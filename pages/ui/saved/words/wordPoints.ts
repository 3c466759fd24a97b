import type { SavedWord } from '../../../../src/saved';
import type { LineAnnotations, LooseLine } from '../../../../src/text/annotation';
import { currentRules, type RuleHit } from '../../../../src/text/rules';

/** What a saved colloquial expression is. */
export interface WordPoint extends Pick<RuleHit, 'cat' | 'catLabel' | 'catShort' | 'to' | 'mean'> {
  /** How it was said. Absent where its sentence is on another machine. */
  readonly hit?: RuleHit;
}

/** The colloquial expressions among the saved words, by the word's id. */
export type WordPoints = ReadonlyMap<string, WordPoint>;

/** The sentences of the words, to be analysed. */
export const wordSentences = (words: readonly SavedWord[]): readonly LooseLine[] =>
  words.flatMap(({ id, sentence: text, lang }) =>
    text ? [{ id, text, ...(lang && { lang }) }] : [],
  );

const PARTICLES = /[をがにはへでと]/g;

/** Speech leaves particles out. That says something about the sentence, and nothing about its words. */
const lacksOnlyParticle = ({ text, to }: RuleHit): boolean =>
  [...to.matchAll(PARTICLES)].some(
    ({ index }) => to.slice(0, index) + to.slice(index + 1) === text,
  );

/** What was saved with an expression: its category stands in place of a part of speech. */
function savedPoint({ reading = '', pos, gloss = '' }: SavedWord): WordPoint | undefined {
  const { categories } = currentRules();
  const cat = Object.keys(categories).find((key) => categories[key]?.label === pos);
  const { label = '', short = label } = categories[cat ?? ''] ?? {};
  return cat === undefined
    ? undefined
    : { cat, catLabel: label, catShort: short, to: reading, mean: gloss };
}

export function wordPoints(words: readonly SavedWord[], { byId }: LineAnnotations): WordPoints {
  return new Map(
    words.flatMap((word) => {
      const { id, lemma, reading } = word;
      const hits = byId.get(id)?.hits ?? [];
      const hit = hits.find(
        (hit) =>
          (hit.text.includes(lemma) || lemma.includes(hit.text)) &&
          (reading === hit.to || !lacksOnlyParticle(hit)),
      );
      const point = hit ? { ...hit, hit } : savedPoint(word);
      return point ? [[id, point] as const] : [];
    }),
  );
}

/** Saved by the browser extension. */
export const isExtensionWord = ({ from, platform }: SavedWord): boolean =>
  !from && platform !== 'local';
