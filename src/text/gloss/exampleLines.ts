// no-i18n: the analyser's parts of speech
// How much a Japanese line is like others in which a word has a known sense.
import { isPos, type Token } from '../token';

/** What stands around a word: 台風, の, 影響, を and 電車 around 受けて in 台風の影響を受けて電車が止まる. */
interface Company {
  readonly farther: string;
  readonly before: string;
  /** Between the word before and the word itself. */
  readonly link: string;
  /** Between the word, of which only the first part counts, and the next. */
  readonly ending: string;
  readonly after: string;
  /** What the line is about: the sum of its words, the near ones counting more. */
  readonly topic: readonly number[];
}

/** Words of like meaning have like vectors. */
export interface WordVectors {
  /** The commonest first, with a blank between them. */
  readonly words: string;
  /** A letter from a to e for each word and axis. */
  readonly vectors: string;
}

export const AXES = 40;
/** The letter of 0. */
const MIDDLE = 'c'.charCodeAt(0);
const FALLING = 0.9;
/** Stands for the word that is asked about. */
const ASKED = '~';
/** Nothing is as like a word as the word itself. */
const MOST_ALIKE = 0.8;

const CONTENT = ['名詞', '動詞-自立', '形容詞-自立', '副詞', '連体詞', '感動詞'];
const EMPTY_VERBS = /^(?:する|ある|いる|なる)$/;

const isContent = (token: Token) =>
  isPos(token, ...CONTENT) &&
  !isPos(token, '名詞-非自立', '名詞-接尾') &&
  !(token.pos === '動詞' && EMPTY_VERBS.test(token.lemma));

const plain = (text: string) => text.replace(/[\s/~]/g, '');

/** The line as examples are kept: `/ 台風/の 影響/を ~/て 電車/が 止まる/`. */
export function lineAround(tokens: readonly Token[], start: number, end: number): string {
  let line = '/';
  for (const [at, token] of tokens.entries()) {
    if (at === start) line += ` ${ASKED}/`;
    else if (isContent(token) && (at < start || at >= end)) line += ` ${plain(token.lemma)}/`;
    else line += plain(token.surface);
  }
  return line;
}

export const vectorOf = (letters: string): readonly number[] =>
  Array.from(letters, (letter) => letter.charCodeAt(0) - MIDDLE);

/** The cosine of the angle between them. */
export function alike(a: readonly number[], b: readonly number[]): number {
  const product = a.reduce((sum, value, axis) => sum + value * (b[axis] ?? 0), 0);
  return product / (Math.hypot(...a) * Math.hypot(...b) || 1);
}

export interface LineReader {
  /** @param line As `lineAround` writes it. */
  read(line: string): Company;
  /** What two lines have in common: how the word is joined to its neighbours, these, and the topic. */
  compare(company: Company, other: Company): readonly number[];
}

export function lineReader({ words, vectors }: WordVectors): LineReader {
  const ranks = new Map(words.split(' ').map((word, rank) => [word, rank]));
  function vectorOfWord(word: string): readonly number[] {
    const rank = ranks.get(word);
    return rank === undefined ? [] : vectorOf(vectors.slice(rank * AXES, (rank + 1) * AXES));
  }
  function likeness(word: string, other: string): number {
    if (word === other) return Number(word !== '');
    return MOST_ALIKE * alike(vectorOfWord(word), vectorOfWord(other));
  }
  return {
    read(line) {
      const pieces = line.split(' ').map((piece) => piece.split('/'));
      const at = pieces.findIndex(([word]) => word === ASKED);
      const topic = new Array<number>(AXES).fill(0);
      for (const [place, [word = '']] of pieces.entries()) {
        const vector = vectorOfWord(word);
        const weight = Math.log(1 + (ranks.get(word) ?? 0)) * FALLING ** Math.abs(place - at);
        const length = Math.hypot(...vector) || 1;
        for (const [axis, value] of vector.entries())
          topic[axis] = (topic[axis] ?? 0) + (value * weight) / length;
      }
      const [farther = '', before = '', after = ''] = [at - 2, at - 1, at + 1].map(
        (place) => pieces[place]?.[0],
      );
      const [link = '', ending = ''] = [at - 1, at].map((place) => pieces[place]?.[1]);
      return { farther, before, link, ending, after, topic };
    },
    compare(company, other) {
      const isSameLink = Number(company.link === other.link);
      const isSameStart = Number(company.ending.at(0) === other.ending.at(0));
      const before = likeness(company.before, other.before);
      const after = likeness(company.after, other.after);
      return [
        isSameLink,
        Number(company.link.at(-1) === other.link.at(-1)),
        isSameStart,
        Number(company.ending === other.ending),
        before * isSameLink,
        before,
        after * isSameStart,
        after,
        Math.max(likeness(company.farther, other.before), likeness(company.before, other.farther)),
        alike(company.topic, other.topic),
      ];
    },
  };
}
