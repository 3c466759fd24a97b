// no-i18n: study material: Japanese counters and their Chinese glosses
// A number with its counter is one word: 二台 are two machines, and no 二 beside a stand.
import { isCounter, isNumber, isPos, type Token, textOfTokens } from '../token';
import type { Word } from '../words';
import { unitHere } from './countedThings';
import { COUNTERS } from './grammarWords';

export interface Amount {
  readonly word: Word;
  /** What is counted, as the dictionary has it; none in 二万. */
  readonly counter?: Token;
  readonly glosses: readonly string[];
  /** The line tells what is meant: 三日 are the third or three days, and 三本 bottles or flowers. */
  readonly isToldByLine: boolean;
}

const DIGITS = '一二三四五六七八九';
const digitOf = (token: Token | undefined) =>
  DIGITS.indexOf(token?.surface || '-') + 1 || Number(token?.surface.normalize('NFKC'));

const placeOf = (token: Token | undefined) => '十百千万'.indexOf(token?.surface || '-');

/** 二、三日 are two or three days, and so 三百五、六十円, but 二百、三十 and 二十一、二十二 two numbers. */
const isInRange = (tokens: readonly Token[], at: number) =>
  tokens[at]?.surface === '、' &&
  (!isNumber(tokens[at - 2]) || placeOf(tokens[at - 2]) > placeOf(tokens[at + 2])) &&
  digitOf(tokens[at - 1]) + 1 === digitOf(tokens[at + 1]);

const isOfNumber = (tokens: readonly Token[], at: number) =>
  isNumber(tokens[at]) || isPos(tokens[at], '接頭詞-数接続') || isInRange(tokens, at);

/** 三年ぶり is one word, and says more than three years. */
const ENDINGS: ReadonlyMap<string, string> = new Map([
  ['ぶり', '时隔{}'],
  ['おき', '每隔{}'],
  ['ごと', '每{}'],
  ['あたり', '每{}'],
  ['当たり', '每{}'],
  ['越し', '历时{}'],
  ['連続', '连续{}'],
  ['続き', '连续{}'],
  ['分', '{}的量'],
  ['増し', '增加{}'],
  ['弱', '将近{}'],
  ['強', '{}多'],
  ['余り', '{}多'],
  ['遅れ', '晚{}'],
  ['待ち', '等{}'],
  ['半', '{}半'],
  ['刻み', '每{}一次'],
  ['がかり', '花{}'],
  ['来', '{}来'],
  ['掛け', '坐{}'],
  ['ぽっきり', '正好{}'],
  ['ぽっち', '区区{}'],
  ['台', '{}多'],
  ['入り', '{}装'],
  ['過ぎ', '过了{}'],
]);

/** 一通り目を通す and 一回目を覚ます: eyes, and not the first of something. */
const isEye = ([eye, particle, verb]: readonly (Token | undefined)[]) =>
  eye?.surface === '目' &&
  particle?.surface === 'を' &&
  /^(?:通す|覚ます|離す|つぶる|つむる|閉じる|疑う|そらす|逸らす)$/.test(verb?.lemma ?? '');

const countsMonths = (token: Token | undefined) => token?.surface === '月';

/** After these words a 日 is how long something takes, and no date. */
const LASTS =
  /^(?:前|しか|後|間|目|も|早く|早い|遅く|遅い|遅れ|分(?!か)|続|連続|ぶり|ほど|くらい|ぐらい|以内|以上|おき|ごと|[はも]?かか[らりるっ]|で|を(?:切|過|超|数|要|経)|が(?:たち|たっ|たつ|経|過ぎ)|に[一二三1-3１-３][回度])/;

/** 二、三日 and 二三日 */
const isRange = (number: string) =>
  /^(?:[一二三四五六七八九]、?[一二三四五六七八九]|[1-9１-９]、[1-9１-９])$/.test(number);

/** Chinese has a 一 before every 百 and 千, and a 零 for what is left out: 百五 is 一百零五. */
const chineseNumber = (text: string) =>
  text
    .replace(/第|(?<![0-9０-９])、/g, '')
    .replace('何', '几')
    .replace('億', '亿')
    .replace(/約|およそ/, '约')
    .replace(/(?<![一二三四五六七八九几数0-9０-９])(?=[百千])|(?<=[百千])(?=十)/g, '一')
    .replace(
      /(?<=[千万])(?=[一二三四五六七八九]十)|(?<=万)(?=[一二三四五六七八九]百)|(?<=[百千万])(?=[一二三四五六七八九](?![一二三四五六七八九十百千]))/g,
      '零',
    );

function chineseAmount(text: string, unit: string, isDate: boolean): string {
  const number = chineseNumber(text);
  const isTwo = /^约?二三?$/.test(number) && !isDate;
  return `${isTwo ? number.replace('二', '两') : number}${unit}`;
}

/** 三割引: one pays seven tenths. */
const SHARES = '十一二三四五六七八九';
const discountOf = (number: string) =>
  `打${SHARES.charAt(10 - (SHARES.indexOf(number) > 0 ? SHARES.indexOf(number) : Number(number)))}折`;

/** 深さ in 深さ十キロ and 深さは十キロ, which is cut into 深 and さ. */
function measureBefore(tokens: readonly Token[], from: number): string | undefined {
  const end = /^[はが]$/.test(tokens[from - 1]?.surface ?? '') ? from - 1 : from;
  return tokens[end - 1]?.surface === 'さ' ? textOfTokens(tokens.slice(end - 2, end)) : undefined;
}

/** 駅まで二キロ, 三十キロ先 and 時速六十キロ: no weight. */
const isDistance = (before: string, after: string) =>
  /^(?:まで|時速|距離|[深長高]さ)$/.test(before) ||
  /^(?:も|以上|ほど)?(?:渋滞|先|離れ|走|歩|泳|手前|地点|圏|の(?:道|渋滞|距離|沖|コース))/.test(
    after,
  );

/** 五回裏 is half of the fifth inning, and nothing that happens five times. */
const isInning = (counter: string, after: string) => counter === '回' && /^の?[表裏]/.test(after);

/** 二着でゴールした: second, with no clothes to count. */
const isFinish = (counter: string, after: string) =>
  counter === '着' && /^(?:で(?:ゴール|フィニッシュ)|に(?:入|終わ))/.test(after);

/** 三十分 lasts, but 八時三十分 is a time; 一度 happens, and 三十八度 is hot. */
function unitOf(
  counter: string,
  number: string,
  before: string,
  after: string,
): string | undefined {
  if (counter === 'キロ' && isDistance(before, after)) return '公里';
  if (counter === '分' && !/^[時今]$/.test(before)) return '分钟';
  if (counter === '度' && /^[一二三両何1-3１-３、]+$/.test(number)) return '次';
  if (counter === '組' && before === '年') return '班';
  // 第二セットを落とす, 九回を無失点に抑える
  if (counter === 'セット' && number.startsWith('第')) return '局';
  if (counter === '回' && /^を(?:三者|無失点|ゼロ|抑え|投げ)/.test(after)) return '局';
  if (isInning(counter, after)) return '局';
  if (isFinish(counter, after)) return '名';
  return COUNTERS.get(counter) ?? COUNTERS.get(counter.replace(/目$/, ''));
}

function glossesOf(
  number: string,
  counter: string,
  thing: string | undefined,
  [before, after]: readonly [string, string],
): string[] {
  if (counter === '割引')
    return /^[一二三四五六七八九1-9]$/.test(number) ? [discountOf(number)] : [];
  const isGoods =
    counter === '点' &&
    /^(?:で[一二三四五六七八九十百千万0-9]|お買|お持|セット|限り|入荷|まで[とで])/.test(after);
  // 次の三点に注意: nobody scores.
  const isMatters =
    counter === '点' &&
    before === 'の' &&
    /^(?:です|だ|に(?:つい|注意|気)|が(?:あ|重|問)|を(?:確|説|お願|守|挙))/.test(after);
  const own = thing ?? (isGoods ? '件' : isMatters ? '点' : unitOf(counter, number, before, after));
  if (!own) return [];
  const isOrdinal =
    number.startsWith('第') ||
    /(?<!丁)目$|^位$/.test(counter) ||
    isInning(counter, after) ||
    isFinish(counter, after);
  if (isOrdinal) return [`第${chineseNumber(number)}${own}`];
  const isDate =
    /^(?:[日月番号]|丁目)/.test(counter) ||
    own === '班' ||
    (counter === '年' && !LASTS.test(after));
  const gloss = (unit: string) => chineseAmount(number, unit, isDate && unit !== '天');
  if (counter !== '日') return [gloss(own)];
  if (before === '月') return [gloss('号')];
  return LASTS.test(after) ||
    isRange(number) ||
    /^(?:あと|後|もう|まだ|たった|まる|丸|より|まま|に)$/.test(before)
    ? [gloss('天')]
    : [gloss('号'), gloss('天')];
}

/** What 三冊 means where it is one word: learners' texts have さんさつ. */
export function glossOfAmount(word: string): string | undefined {
  const [, number = '', counter = ''] = /^([一二三四五六七八九十百千万]+|何)(.+)$/.exec(word) ?? [];
  const unit = counter && unitOf(counter, number, '', '');
  return unit ? chineseAmount(number, unit, /^[階番日]$/.test(counter)) : undefined;
}

function wordOf(tokens: readonly Token[], from: number, to: number, clicked: Word): Word {
  const run = tokens.slice(from, to);
  const surface = textOfTokens(run);
  const start = clicked.start - textOfTokens(tokens.slice(from, clicked.tokenStart)).length;
  return {
    surface,
    reading: run.map(({ reading }) => reading.replace('、', '')).join(''),
    lemma: surface,
    pos: '名詞',
    posDetail: '名詞-副詞可能',
    start,
    end: start + surface.length,
    tokenStart: from,
    tokenEnd: to,
  };
}

/** The number, with its counter if it has one, that a clicked word of the line belongs to. */
export function amountAround(tokens: readonly Token[], clicked: Word): Amount | undefined {
  let from = clicked.tokenStart;
  const isBehind =
    isPos(clicked, '名詞') && (clicked.surface === '目' || ENDINGS.has(clicked.surface));
  if (isBehind && isCounter(tokens[from - 1])) from--;
  while (isOfNumber(tokens, from - 1)) from--;
  let at = from;
  while (isOfNumber(tokens, at)) at++;
  const counter = tokens[at];
  const isCounted = isCounter(counter) || countsMonths(counter) || counter?.surface === '割引';
  if (at === from) return undefined;
  // 四分の一
  const isShare = /^分の$/.test(counter?.surface ?? '') && isNumber(tokens[at + 1]);
  if (isShare && tokens[at + 1]) {
    const [whole, part] = [tokens.slice(from, at), tokens.slice(at + 1, at + 2)].map(textOfTokens);
    const word = wordOf(tokens, from, at + 2, clicked);
    return { word, glosses: [`${whole}分之${part}`], isToldByLine: false };
  }
  if (!counter || !isCounted) {
    const word = wordOf(tokens, from, at, clicked);
    const number = chineseNumber(word.surface).replace(/^二(?=[三百千万億])/, '两');
    const place = word.surface.startsWith('第') ? '第' : '';
    return at - from > 1 ? { word, glosses: [place + number], isToldByLine: false } : undefined;
  }
  const isOrdinal = tokens[at + 1]?.surface === '目' && !isEye(tokens.slice(at + 1, at + 4));

  const end = at + (isOrdinal ? 2 : 1);
  const unit = textOfTokens(tokens.slice(at, end));
  const number = textOfTokens(tokens.slice(from, at));
  const thing = unitHere(tokens, from, end);
  const around = [
    measureBefore(tokens, from) ?? tokens[from - 1]?.surface ?? '',
    textOfTokens(tokens.slice(end, end + 3)),
  ] as const;
  const isWholeDay = tokens[from]?.surface === '一' && counter.reading === 'にち' && !isOrdinal;
  const glosses = isWholeDay ? ['一天'] : glossesOf(number, unit, thing, around);

  const ending = isPos(tokens[end], '名詞') ? ENDINGS.get(tokens[end]?.surface ?? '') : undefined;
  const to = ending ? end + 1 : end;
  return {
    word: wordOf(tokens, from, to, clicked),
    counter,
    glosses: ending ? glosses.slice(0, 1).map((gloss) => ending.replace('{}', gloss)) : glosses,
    isToldByLine: counter.surface === '日' || thing !== undefined || isInning(unit, around[1]),
  };
}
