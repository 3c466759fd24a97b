import { LONGEST_PART } from './howMuchIsTranslatedAtOnce';

/** Where to cut, the best place first: at the end, after a sentence, a part of one, a word. */
const ENDS = [
  '$',
  '(?<=[。！？…][」』”’）]*|[.!?…][”’»")]*\\s)',
  '(?<=[、，；：—]|[,;:]\\s)',
  '(?<=\\s)',
  '',
];
const CHUNKS = new RegExp(ENDS.map((end) => `.{1,${LONGEST_PART}}${end}`).join('|'), 'gsu');

/** As much at once as the translator takes. Nothing is left out. */
export const translationChunks = (text: string): readonly string[] => text.match(CHUNKS) ?? [];

/** Chinese and Japanese put no blank between sentences. */
const UNSPACED_END = /[\u3000-\u9fff\uff00-\uffef]$/;

/** Puts the translation of the next part behind those before it. */
export const addTranslated = (before: string, part: string): string =>
  before && part && !UNSPACED_END.test(before) ? `${before} ${part}` : before + part;

/** Translates a line of any length. Null where a part of it has no translation. */
export async function translateInChunks(
  text: string,
  translate: (chunk: string) => Promise<string | null>,
): Promise<string | null> {
  let translation = '';
  for (const part of await Promise.all(translationChunks(text).map(translate))) {
    if (!part) return null;
    translation = addTranslated(translation, part);
  }
  return translation || null;
}
