// no-i18n: the analyser's parts of speech
// A grammar word means what it does in its line: ため is a purpose or a reason, って quotes or tells what
// the talk is about. What stands beside it tells which.
import { lazy } from '../../state/lazy';
import { isPos, type Token, textOfTokens } from '../token';
import { GRAMMAR_ROWS } from './grammarRows';
import { groupByWord } from './groupByWord';
import type { ParticleUse } from './particles';
import { kindsAt, type WordKind } from './wordKinds';

interface Row {
  readonly words: readonly string[];
  readonly kindsBefore: readonly WordKind[];
  /** Parts of speech. */
  readonly next: readonly string[];
  readonly before: RegExp;
  readonly after: RegExp;
  readonly use: ParticleUse;
}

function readRow(row: string): Row {
  const [words = '', beside = '', before = '', after = '', chinese = '', english] = row
    .split('/')
    .map((cell) => cell.trim());
  const besides = beside.split(' ').filter(Boolean);
  return {
    words: words.split(' '),
    kindsBefore: besides.filter((each) => !each.startsWith('>')) as WordKind[],
    next: besides.filter((each) => each.startsWith('>')).map((each) => each.slice(1)),
    before: new RegExp(before),
    after: new RegExp(after),
    use: { glosses: chinese.split(','), ...(english && { sense: english }) },
  };
}

const rowsByWord = lazy(() =>
  groupByWord(
    GRAMMAR_ROWS.split('\n')
      .filter((row) => row !== '' && !row.startsWith('#'))
      .map(readRow),
    ({ words }) => words,
  ),
);

/** A word of a line, or several that are one: かな. */
interface Place {
  readonly surface: string;
  readonly lemma: string;
  readonly tokenStart: number;
  readonly tokenEnd: number;
}

/** The text; where subtitles leave a blank, others put a mark: 負けるもんか　まだ終わってない. */
function punctuated(tokens: readonly Token[], from: number, to = tokens.length): string {
  const piece = tokens.slice(from, to);
  const text = textOfTokens(piece);
  if (!/\s/.test(text)) return text;
  return piece
    .map(({ surface }, index) => {
      if (surface.trim() !== '') return surface;
      const at = from + index;
      const isClosed =
        isPos(tokens[at - 1], '動詞', '形容詞', '助動詞') ||
        (isPos(tokens[at - 1], '助詞') && !isPos(tokens[at - 2], '名詞'));
      return isClosed ? '。' : '、';
    })
    .join('');
}

/** What the grammar word does here, where its neighbours tell. */
export function grammarUse(
  tokens: readonly Token[],
  { surface, lemma, tokenStart, tokenEnd }: Place,
): ParticleUse | undefined {
  // The で of 静かで is a form of だ.
  const rows = rowsByWord().get(lemma) ?? rowsByWord().get(surface);
  if (!rows) return undefined;
  const kinds = kindsAt(tokens, tokenStart - 1);
  const before = punctuated(tokens, 0, tokenStart);
  const after = punctuated(tokens, tokenEnd);
  return rows.find(
    (row) =>
      (row.kindsBefore.length === 0 || row.kindsBefore.some((kind) => kinds.includes(kind))) &&
      (row.next.length === 0 || isPos(tokens[tokenEnd], ...row.next)) &&
      row.before.test(before) &&
      row.after.test(after),
  )?.use;
}
