// The recognised text without white space, with what stands behind each character, and the places
// where a line may end. A place is the index of the character before it.
import { isShortForm } from '../../../src/text/abbreviations';
import type { TimedCharacter } from './timedText';

export interface BodyCharacter extends TimedCharacter {
  /** Sentence marks, commas and white space behind it. */
  readonly marks: string;
}

export interface SpeechBody {
  readonly characters: readonly BodyCharacter[];
  /** A sentence ends. */
  readonly cuts: ReadonlySet<number>;
  readonly commas: ReadonlySet<number>;
  /** A space between two Thai letters: Thai writes them between sentences and phrases. */
  readonly breaks: ReadonlySet<number>;
}

const END = '。？！?!؟।॥';
const COMMA = '、，,،؛';

/** Right behind a sentence they belong to it. */
const CLOSING = '"\'”’»」』）)】》';

const WHITE_SPACE = /^\s$/u;
const DIGIT = /^\p{Nd}$/u;
const CJK = /^[\p{scx=Han}\p{scx=Hiragana}\p{scx=Katakana}\uFF01-\uFF60]$/u;
const THAI_LETTER = /^[\u0E01-\u0E2E\u0E30-\u0E3A\u0E40-\u0E45\u0E47-\u0E4E]$/;
/** As many characters around a full stop tell whether it only shortens a word. */
const AROUND = 30;

export const isCjk = (character: string): boolean => CJK.test(character);

const textOf = ({ text, marks }: BodyCharacter) => text + marks;

export function bodyOf(spoken: readonly TimedCharacter[]): SpeechBody {
  const characters: (BodyCharacter & { marks: string })[] = [];
  const cuts = new Set<number>();
  const commas = new Set<number>();
  const breaks = new Set<number>();
  let sentenceStart = 0;

  const endsSentence = (stop: number) => {
    const last = characters.at(-1);
    const after = spoken
      .slice(stop + 1, stop + AROUND)
      .map(({ text }) => text)
      .join('');
    if (!last || DIGIT.test(last.text) || /^\S/u.test(after)) return false;
    const from = Math.max(sentenceStart, characters.length - AROUND);
    const before = characters.slice(from).map(textOf).join('');
    return !isShortForm(`${before}.`, after);
  };

  spoken.forEach((character, index) => {
    const { text } = character;
    const next = spoken[index + 1]?.text;
    const last = characters.at(-1);
    const isSpace = WHITE_SPACE.test(text);
    if (isSpace && last && next && isCjk(last.text) && isCjk(next)) return;

    const isEnd = END.includes(text) || (text === '.' && endsSentence(index));
    const isComma = COMMA.includes(text);
    const endsLast = last !== undefined && cuts.has(characters.length - 1);
    const isClosing = endsLast && CLOSING.includes(text) && !/\s$/u.test(last.marks);
    if (!last || !(isEnd || isComma || isSpace || isClosing)) {
      if (!isSpace) characters.push({ ...character, marks: '' });
      return;
    }
    last.marks += text;
    const place = characters.length - 1;
    if (isEnd) {
      cuts.add(place);
      sentenceStart = characters.length;
    }
    if (isComma) commas.add(place);
    if (isSpace && next && THAI_LETTER.test(last.text) && THAI_LETTER.test(next)) breaks.add(place);
  });
  return { characters, cuts, commas, breaks };
}
