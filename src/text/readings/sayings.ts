import { lazy } from '../../state/lazy';
import { isPos, type Token } from '../token';
import { createTokenEdit, type Fix } from './replaceTokens';
import rows from './sayings.generated.json';

/** A word of a saying, and how the beginning of its reading changes there. */
interface Word {
  readonly text: string;
  /** The last word of a saying may be inflected: 異を唱えた. */
  readonly isLemma: boolean;
  readonly from: string;
  readonly to?: string;
}

type Saying = readonly Word[];

/** `異:こと>い を ~唱える`, as tools/dictionary/sayings.ts writes it. */
function parseSaying(row: string): Saying {
  return row.split(' ').map((part) => {
    const [word = '', change] = part.split(':');
    const isLemma = word.startsWith('~');
    const [from = '', to] = change?.split('>') ?? [];
    return { text: isLemma ? word.slice(1) : word, isLemma, from, to };
  });
}

/** By the first word; the longer one first. */
const sayings = lazy(() =>
  Map.groupBy(
    rows.map(parseSaying).sort((a, b) => b.length - a.length),
    ([word]) => word?.text ?? '',
  ),
);

const fits = ({ text, isLemma, from }: Word, token: Token | undefined) =>
  (isLemma ? token?.lemma : token?.surface) === text && token?.reading.startsWith(from);

/** テレビの音を上げる is no saying: what belongs to something is meant as it stands. */
const isOwned = (previous: Token | undefined) =>
  isPos(previous, '助詞-連体化', '連体詞', '名詞', '接頭詞');

/** Words that are read otherwise in a saying: 異を唱える, 高を括る. */
export const fixSayings: Fix = (tokens) => {
  const edit = createTokenEdit(tokens);
  for (let at = 0; at + 1 < tokens.length; at++) {
    const saying = sayings()
      .get(tokens[at]?.surface ?? '')
      ?.find(
        (words) =>
          words.every((word, index) => fits(word, tokens[at + index])) &&
          !(words[0]?.to !== undefined && isOwned(tokens[at - 1])),
      );
    saying?.forEach(({ from, to }, index) => {
      const reading = tokens[at + index]?.reading ?? '';
      if (to !== undefined) edit.setReading(at + index, to + reading.slice(from.length));
    });
    at += saying ? saying.length - 1 : 0;
  }
  return edit.result();
};
