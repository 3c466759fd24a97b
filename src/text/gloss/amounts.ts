// no-i18n: study material: Japanese counters and their Chinese glosses
// A number with its counter is one word: 二台 are two machines, and no 二 beside a stand.
import { isCounter, isNumber, isPos, type Token } from '../token';
import type { Word } from '../words';
import { unitHere } from './countedThings';
import { COUNTERS } from './grammarWords';

export interface Amount {
  readonly word: Word;
  /** What is counted, as the dictionary has it. */
  readonly counter: Token;
  readonly glosses: readonly string[];
  /** The line tells what is meant: 三日 are the third or three days, and 三本 bottles or flowers. */
  readonly isToldByLine: boolean;
}

const textOf = (tokens: readonly Token[]) => tokens.map(({ surface }) => surface).join('');

const isOfNumber = (token: Token | undefined) => isNumber(token) || isPos(token, '接頭詞-数接続');

const countsMonths = (token: Token | undefined) => token?.surface === '月';

/** After these words a 日 is how long something takes, and no date. */
const LASTS = /^(?:前|後|間|目|も|続|ぶり|ほど|くらい|ぐらい|以内|以上|おき|ごと|かかる|で)/;

function chineseNumber(text: string, unit: string): string {
  const number = text.replace('第', '').replace('何', '几').replace('約', '约');
  return /^约?二$/.test(number) && !/^[日月年号点]/.test(unit)
    ? number.replace('二', '两')
    : number;
}

/** 三割引: one pays seven tenths. */
const SHARES = '十一二三四五六七八九';
const discountOf = (number: string) =>
  `打${SHARES.charAt(10 - (SHARES.indexOf(number) > 0 ? SHARES.indexOf(number) : Number(number)))}折`;

function glossesOf(
  number: string,
  counter: string,
  thing: string | undefined,
  [before, after]: readonly [string, string],
): string[] {
  if (counter === '割引')
    return /^[一二三四五六七八九1-9]$/.test(number) ? [discountOf(number)] : [];
  const isGoods =
    counter === '点' && /^(?:で[一二三四五六七八九十百千万0-9]|お買|お持|セット)/.test(after);
  const own = thing ?? (isGoods ? '件' : COUNTERS.get(counter));
  if (!own) return [];
  const isOrdinal = number.startsWith('第') || /目$|^位$/.test(counter);
  const gloss = (unit: string) => `${isOrdinal ? '第' : ''}${chineseNumber(number, unit)}${unit}`;
  if (counter !== '日') return [gloss(own)];
  if (before === '月') return [gloss('号')];
  return LASTS.test(after) || /^(?:あと|後|もう|まだ|たった)$/.test(before)
    ? [gloss('天')]
    : [gloss('号'), gloss('天')];
}

/** The number with its counter that a clicked word of the line belongs to. */
export function amountAround(tokens: readonly Token[], clicked: Word): Amount | undefined {
  let from = clicked.tokenStart;
  if (clicked.surface === '目' && isCounter(tokens[from - 1])) from--;
  while (isOfNumber(tokens[from - 1])) from--;
  let at = from;
  while (isOfNumber(tokens[at])) at++;
  const counter = tokens[at];
  const isCounted = isCounter(counter) || countsMonths(counter) || counter?.surface === '割引';
  if (at === from || !counter || !isCounted) return undefined;
  const isOrdinal = tokens[at + 1]?.surface === '目';

  const to = at + (isOrdinal ? 2 : 1);
  const run = tokens.slice(from, to);
  const surface = textOf(run);
  const start = clicked.start - textOf(tokens.slice(from, clicked.tokenStart)).length;
  const unit = textOf(tokens.slice(at, to));
  const number = textOf(tokens.slice(from, at));
  const reading = run.map(({ reading }) => reading).join('');
  const thing = isOrdinal ? undefined : unitHere(tokens, from, to);
  const around = [tokens[from - 1]?.surface ?? '', textOf(tokens.slice(to, to + 2))] as const;
  return {
    word: {
      surface,
      reading,
      lemma: surface,
      pos: '名詞',
      posDetail: '名詞-副詞可能',
      start,
      end: start + surface.length,
      tokenStart: from,
      tokenEnd: to,
    },
    counter,
    glosses: reading === 'いちにち' ? ['一天'] : glossesOf(number, unit, thing, around),
    isToldByLine: counter.surface === '日' || thing !== undefined,
  };
}
