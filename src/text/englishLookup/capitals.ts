import CAPITALS from './capitals.generated.json';
import type { LinePlace } from './lineLookup';
import type { EnglishResult } from './wordForms';

/** By the word in small letters, as dictionaries write it: Monday, I, TV. */
const written = new Map(CAPITALS.split(' ').map((word) => [word.toLowerCase(), word]));

const isLoud = (text: string) => text === text.toUpperCase() && text !== text.toLowerCase();
const isLoudWord = (word: string) => /\p{Lu}.*\p{Lu}/u.test(word) && isLoud(word);

const ABBREVIATED = /\b(?:Mrs?|Ms|Dr|St|Prof|Sgt|Capt|Lt|[A-HJ-Z])\.\s*$/;
const BEGINNING = /(?:^|[.!?…:♪\]])["'“”‘’()[\s♪–—-]*$|\n\s*[–—-]\s*$/;

/** Whether a capital there is about the word: any word has one where a sentence begins. */
function isTold({ text, start }: LinePlace): boolean {
  const before = text.slice(0, start);
  const isBeginning = BEGINNING.test(before) && !ABBREVIATED.test(before);
  return !isBeginning && !isLoud(text) && text !== text.toLowerCase();
}

const capitalised = (word: string) => word.charAt(0).toUpperCase() + word.slice(1);

/** The found word for people to read, with the capitals that it has in its line or always. */
export function withCapitals(
  { headword, entry }: Pick<EnglishResult, 'headword' | 'entry'>,
  word: string,
  line: LinePlace,
): string {
  const [sense = ''] = entry.t;
  // Polish people polish their shoes.
  const usual = (!sense.startsWith('v') && written.get(headword)) || headword;
  // An App is no APP, and who says that it's NOT only speaks up.
  const known = isLoudWord(usual) && !isLoudWord(word) ? headword : usual;
  const isCapital = /^\P{L}*\p{Lu}/u.test(word);
  if (!isTold(line)) {
    const isPerson = sense.endsWith('（人名）');
    return known === headword && isPerson ? capitalised(headword) : known;
  }
  if (isLoudWord(word) || known !== headword) return isCapital ? known : headword;
  if (word.toLowerCase() === headword) return word;
  return isCapital ? capitalised(headword) : headword;
}
