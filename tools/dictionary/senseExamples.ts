// Lines of our own for the senses of English words: english/examples.txt.
import { englishStems } from '../../src/text/englishLookup/wordForms';
import { readIrregular, readLines, regularForms } from './englishWords';

/** A line in which a word has a certain sense. */
export interface SenseExample {
  readonly word: string;
  /** "n. 车牌" */
  readonly sense: string;
  /** Whether the word lists lack the sense. */
  readonly isNew: boolean;
  readonly line: string;
  /** Where the word stands in the line; -1 where it isn't there exactly once. */
  readonly start: number;
  /** As it is written there. */
  readonly form: string;
  /** One line in four measures what was learnt from the others. */
  readonly isKeptAside: boolean;
}

const KEPT_ASIDE = 4;

const irregular = readIrregular();

function findWord(line: string, word: string): Pick<SenseExample, 'start' | 'form'> {
  const forms = [...(irregular.get(word) ?? []), ...regularForms(word, new Set(['adj.']))];
  const isForm = (text: string) =>
    [word, ...forms].includes(text) || englishStems(text).includes(word);
  const pattern = word.includes('-') ? /[\p{L}\d'.-]+\p{L}/gu : /[\p{L}\d]+(?:['’.]\p{L}+)*/gu;
  const found = Array.from(line.matchAll(pattern)).filter(([text]) =>
    [text, text.toLowerCase(), text.toLowerCase().replace(/['’](?:s|d)$/, '')].some(isForm),
  );
  const [first] = found;
  return found.length === 1 && first
    ? { start: first.index, form: first[0] }
    : { start: -1, form: '' };
}

/** `plate + n. 板块: Two plates grind past each other. / …`; + marks a sense that the word lists lack. */
export function parseExamples(row: string): SenseExample[] {
  const [, word = '', plus, sense = '', lines = ''] =
    row.match(/^(\S+) (\+ )?(\S+ .+?): (.+)$/) ?? [];
  return lines.split(' / ').map((line, at) => ({
    word,
    sense,
    isNew: Boolean(plus),
    line,
    ...findWord(line, word),
    isKeptAside: (at + 1) % KEPT_ASIDE === 0,
  }));
}

export const readExamples = () => readLines('examples.txt').flatMap(parseExamples);

export const readLearntExamples = () => readExamples().filter(({ isKeptAside }) => !isKeptAside);
