// no-i18n: study material: Japanese words and their Chinese glosses
// Words that mean something else among certain others.
import { lazy } from '../../state/lazy';
import { groupByWord } from './groupByWord';
import { MEANINGS_BY_NEIGHBOUR } from './meaningsByNeighbour';

/** What stands before the word, the line from the word on, and its Chinese then. */
type Row = readonly [words: string, before: RegExp, from: RegExp, chinese: string];

const START = /(?:^|[、。！？!?…」\s])$/;

/** `^` and `^|は$`: where a clause begins, or behind は. */
function readBefore(cell: string): RegExp {
  if (cell === '^') return START;
  return cell.startsWith('^|')
    ? new RegExp(`${START.source}|(?:${cell.slice(2).replace(/\$$/, '')})$`)
    : new RegExp(cell);
}

/** Behind 顔 stands が広い, and behind any form of 早い whatever its row says. */
function readRow(row: string): Row {
  const [words = '', before = '', after = '', chinese = ''] = row
    .split('/')
    .map((cell) => cell.trim());
  const behind = after && `^(?:${words.replaceAll(' ', '|')})${after}`;
  return [words, readBefore(before), new RegExp(after.startsWith('^') ? after : behind), chinese];
}

const isRow = (text: string) => text !== '' && !text.startsWith('#');

const rowsByWord = lazy(() =>
  groupByWord(MEANINGS_BY_NEIGHBOUR.split('\n').filter(isRow).map(readRow), ([words]) =>
    words.split(' '),
  ),
);

/** @param from The line from the word on. */
export const glossBetween = (lemma: string, before: string, from: string): string | undefined =>
  rowsByWord()
    .get(lemma)
    ?.find(([, isBefore, isFrom]) => isBefore.test(before) && isFrom.test(from))?.[3];
