import { uiLang } from '../../../../src/i18n';
import { hantContent } from '../../../../src/i18n/dom';
import { listSavedWords, type SavedWord } from '../../../../src/saved';
import { withTimeout } from '../../../../src/state/withTimeout';
import { translateSavedWord } from '../translateIntoOwnLanguage';
import { chineseMeaning, loadChineseGlosses } from './chineseMeaning';

const IN_CHINESE = /\p{Script=Han}/u;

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
export async function listExplainedWords(): Promise<readonly SavedWord[]> {
  const glosses = await loadChineseGlosses().catch(() => null);
  const words = await Promise.all((await listSavedWords()).map(explain));
  return words.map((word) => {
    const { gloss = '' } = word;
    // A Japanese word has an English one, which the application shows below the Chinese.
    const chinese = IN_CHINESE.test(gloss) ? '' : chineseMeaning(glosses, word);
    const whole = [chinese, gloss].filter(Boolean).join('\n');
    return { ...word, gloss: uiLang() === 'zh-Hant' ? hantContent(whole) : whole };
  });
}
