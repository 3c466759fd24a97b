import { hasKanji } from '../kana';
import { type FindCandidates, isPos, type Token } from '../token';
import { cheapest, recut, tokenFix } from './replaceTokens';

/** Written like a noun, but a verb when somebody is told to do it: 立て！ 前へ進め. */
const SHOUTED =
  /^(立て|切れ|割れ|引け|売れ|破れ|届け|焼け|分かれ|伝え|向け|付け|つけ|すすめ|よせ)$/;

const endsCommand = (next: Token | undefined) =>
  !next ||
  (next.pos === '記号' && next.surface !== '、') ||
  /^(よ|って|っつっ)$/.test(next.surface);

const maySayCommand = (previous: Token | undefined) =>
  !previous ||
  isPos(previous, '記号', '感動詞', '副詞', '接続詞', '名詞-代名詞', '助詞-係助詞') ||
  /^[をにへで]$/.test(previous.surface) ||
  /^(全員|みんな|皆|早く|さっさと)$/.test(previous.surface);

/**
 * Commands that the dictionary takes for something else: 出ろ is no しゅつろ, 立て！ no だて, and
 * はじめろ is one word.
 */
export const fixCommands = recut((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  const next = tokens[at + 1];
  if (isRo(next) && token.surface !== 'の') {
    const whole = token.surface + next?.surface;
    const verb = whole.length > 2 ? commandOf(whole, findCandidates) : undefined;
    if (verb) return { length: 2, parts: [verb] };
  }
  if (!isSuspicious(token) || isRo(token)) return undefined;
  const isCommand = token.surface.endsWith('ろ')
    ? hasKanji(token.surface)
    : endsCommand(next) && maySayCommand(tokens[at - 1]);
  const verb = isCommand ? commandOf(token.surface, findCandidates) : undefined;
  return verb && { length: 1, parts: [verb] };
});

/** 落ち着け、話を聞け: the analyser takes the first for what somebody is able to do. */
const CUT_SHORT: ReadonlySet<string> = new Set(
  `
    落ち着け 待て 置け 出せ 死ね やれ 聞け 書け 持て 回せ 使え 直せ 座れ 走れ 急げ
    黙れ 行け 動け 言え 歩け 笑え 飲め 食え 撃て 押せ 戻れ 帰れ 下がれ 止まれ 守れ
    戦え 話せ 返せ 殺せ 許せ 探せ 渡せ 貸せ 消せ 選べ 呼べ 運べ 読め 飛べ 頑張れ
    どけ 眠れ 立ち上がれ 思い出せ 現せ 稼げ 逃がせ 離せ 放せ 外せ 倒せ 防げ 担げ
    はしれ とべ うたえ おどれ すすめ いそげ まて いけ たて 継げ 散れ 隠せ 壊せ 流せ 叩け 引き返せ 取り返せ
  `
    .trim()
    .split(/\s+/),
);

export const fixCutCommands = tokenFix((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  const isCut =
    token.conj === '連用形' &&
    isPos(token, '動詞') &&
    CUT_SHORT.has(token.surface) &&
    (!tokens[at + 1] || isPos(tokens[at + 1], '記号', '助詞-終助詞'));
  return isCut ? commandOf(token.surface, findCandidates) : undefined;
});

/** Only these are still used with よ: 見よ！ Whoever says もう寝よ means 寝よう. */
const SOLEMN =
  /^(見る|する|せる|くれる|呉れる|知る|答える|求める|目覚める|恐れる|備える|生きる|集める|与える|捧げる)$/;

/** These look like "to be able to" some other verb, but やめよ is no more than やめる. */
const NO_ABILITY =
  /^(やめる|止める|辞める|立てる|建てる|開ける|あける|付ける|つける|届ける|向ける|進める|続ける|並べる|育てる|入れる|いれる|片付ける|落ち着ける|近づける|休める|緩める)$/;

const ending = (surface: string): Token => ({
  surface,
  reading: surface,
  lemma: surface,
  pos: '助詞',
  posDetail: '助詞-終助詞',
});
const YO = ending('よ');
const NA = ending('な');

const stemOf = (surface: string, findCandidates: FindCandidates) =>
  cheapest(findCandidates(surface).filter(({ pos, conj }) => pos === '動詞' && conj === '連用形'));

/** 手伝いなよ tells to help: no noun with a だ. */
export const fixNa = recut((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  if (tokens[at + 1]?.surface !== 'な') return undefined;
  if (!isPos(token, '名詞-一般', '名詞-サ変接続') && token.surface !== '着') return undefined;
  if (!endsCommand(tokens[tokens[at + 2]?.surface === 'よ' ? at + 3 : at + 2])) return undefined;
  const verb = stemOf(token.surface, findCandidates);
  return verb && { length: 2, parts: [verb, NA] };
});

const TOKU: Token = {
  surface: 'とい',
  reading: 'とい',
  lemma: 'とく',
  pos: '動詞',
  posDetail: '動詞-非自立',
  conj: '連用タ接続',
};

/** ネジ、締めといて is 締めておいて, and nobody is with a 締め. */
export const fixToku = recut((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  const [to, i, te] = tokens.slice(at + 1, at + 4);
  const isCut = to?.surface === 'と' && i?.surface === 'い' && /^[てた]$/.test(te?.surface ?? '');
  if (!isCut) return undefined;
  // かけ直しといて
  if (isPos(token, '動詞') && token.conj === '連用形') return { length: 3, parts: [token, TOKU] };
  if (!isPos(token, '名詞')) return undefined;
  const verb = stemOf(token.surface, findCandidates);
  if (verb) return { length: 3, parts: [verb, TOKU] };
  // 車止めといて: nor is there a 車止め.
  for (let cut = 1; cut < token.surface.length - 1; cut++) {
    const noun = cheapest(
      findCandidates(token.surface.slice(0, cut)).filter((word) => isPos(word, '名詞-一般')),
    );
    const inner = noun && stemOf(token.surface.slice(cut), findCandidates);
    if (inner) return { length: 3, parts: [noun, inner, TOKU] };
  }
  return undefined;
});

/**
 * 言えよ tells to say it: a command of 言う, though the dictionary prefers 言える. And もう寝よ tells
 * nobody anything: it is 寝よう.
 */
export const fixYo = recut((tokens, at, findCandidates) => {
  const token = tokens[at] as Token;
  const { surface, lemma, conj = '' } = token;
  const hasYo = conj === '命令ｙｏ';
  const isAble =
    !NO_ABILITY.test(lemma) &&
    (hasYo
      ? surface === `${lemma.slice(0, -1)}よ`
      : /^(連用|未然)形$/.test(conj) && `${surface}る` === lemma && endsCommand(tokens[at + 1]));
  const command = isAble
    ? commandOf(hasYo ? surface.slice(0, -1) : surface, findCandidates)
    : undefined;
  if (command) return { length: 1, parts: hasYo ? [command, YO] : [command] };
  return hasYo && !SOLEMN.test(lemma)
    ? { length: 1, parts: [{ ...token, conj: '未然ウ接続' }] }
    : undefined;
});

const isSuspicious = ({ pos, surface }: Token) =>
  pos === '名詞' && (surface.endsWith('ろ') || SHOUTED.test(surface));

/** What is left of a command that was cut in two. */
const isRo = (token: Token | undefined) =>
  token?.pos === '名詞' && /^[げべ]?ろ$/.test(token.surface);

const commandOf = (surface: string, findCandidates: FindCandidates) =>
  cheapest(
    findCandidates(surface).filter(
      ({ pos, conj }) => pos === '動詞' && /^命令(ｒｏ|ｅ)$/.test(conj ?? ''),
    ),
  );
