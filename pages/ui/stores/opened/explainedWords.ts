import { listSavedWords, type SavedWord } from '../../../../src/saved';
import { withTimeout } from '../../../../src/state/withTimeout';
import { translateSavedWord } from './translateSavedLine';

/** Nobody waits longer for an export. */
const LIMIT_MS = 10_000;

/**
 * An English word was saved without a meaning when its learner reads no Chinese and no translator
 * answered. Japanese ones without one are expressions, which mean nothing by themselves.
 */
export const lacksMeaning = ({ gloss, lang }: Pick<SavedWord, 'gloss' | 'lang'>): boolean =>
  !gloss && lang === 'en';

async function explain(word: SavedWord): Promise<SavedWord> {
  if (!lacksMeaning(word)) return word;
  const asked = translateSavedWord(word);
  // no-i18n: nobody reads it
  const gloss = await withTimeout(asked, LIMIT_MS, '翻译').catch(() => null);
  return gloss ? { ...word, gloss } : word;
}

/** All saved words, with the meanings that can be had now. */
export const listExplainedWords = async (): Promise<readonly SavedWord[]> =>
  Promise.all((await listSavedWords()).map(explain));
