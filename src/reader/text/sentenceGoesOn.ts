import { isShortForm } from '../../text/abbreviations';

/** "p.m. and", "5 янв. в": what goes on in small letters went on before. */
const SMALL_LETTER = /^\s*(?:[–—-]\s*)?\p{Ps}?\p{Ll}(?!\p{Lu})/u;

/** "あの...行きます。" is one sentence, as with a single sign for the dots. */
const DOTS = /\.\.$/;

/** Korean hangs its "said" on the quotation mark: "좋다."라고. */
const QUOTED = /["'”’」』»]$/;
const AFTER_QUOTE = /^(?:\p{Script=Hangul}|\s(?:이?라[고는며]|하고|하며)(?!\p{L}))/u;

/** Hindi ends its sentences with another mark, and writes आई.ए.एस. */
const INSIDE_HINDI = /^\p{Script=Devanagari}/u;

/** Whether no sentence ends between the two texts, though a mark stands there. */
export const sentenceGoesOn = (before: string, after: string): boolean =>
  SMALL_LETTER.test(after) ||
  DOTS.test(before) ||
  isShortForm(before, after) ||
  (QUOTED.test(before) && AFTER_QUOTE.test(after)) ||
  (before.endsWith('.') && INSIDE_HINDI.test(after));
