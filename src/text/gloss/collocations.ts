// no-i18n: study material: Japanese grammar and its Chinese glosses
import { lazy } from '../../state/lazy';
import { isNumber, isPause, isPos, type Token, textOfTokens, usualSpelling } from '../token';
import { COLLOCATION_ROWS } from './collocationRows';
import { groupByWord } from './groupByWord';

/** A verb whose Chinese depends on the noun it goes with. */
export interface Collocation {
  /** ~代 stands for every noun that ends so. */
  readonly nouns: readonly string[];
  readonly verbs: readonly string[];
  /** Only after one of these particles. */
  readonly particles?: readonly string[];
  readonly zh: string;
  /** The Chinese stands for the noun as well. */
  readonly whole?: boolean;
}

/** つく in a row may be any of them, and what holds for 付く holds where it is written つく. */
const SAME_SOUND = `
つく 付く 着く 就く 点く|つける 付ける 着ける 点ける|かける 掛ける 懸ける 架ける|かかる 掛かる 懸かる 架かる
とる 取る 採る 獲る 摂る|とれる 取れる 採れる 獲れる|あがる 上がる 挙がる|あげる 上げる 挙げる
おりる 降りる 下りる|おろす 下ろす 降ろす|のる 乗る 載る|のせる 乗せる 載せる|うつ 打つ 撃つ|ひく 引く
きく 聞く 聴く 訊く|きく 効く 利く|あう 合う|あう 会う 逢う 遭う|たつ 立つ 建つ|たてる 立てる 建てる
みる 見る 観る 診る 看る|なおす 直す 治す|なおる 直る 治る|かわる 変わる 代わる 替わる 換わる
かえる 変える 代える 替える 換える|さめる 冷める 覚める 醒める|おさえる 抑える 押さえる
おさめる 収める 納める|はかる 計る 測る 量る|あける 開ける 空ける|とまる 止まる 停まる|とめる 止める 停める 留める
うつる 移る|うつる 映る 写る|うつす 映す 写す|のびる 伸びる 延びる|のばす 伸ばす 延ばす|いたむ 痛む 傷む
はる 張る 貼る|まく 巻く|まく 撒く 蒔く|ふく 吹く|わく 沸く 湧く|とける 溶ける 解ける 融ける|とく 解く 溶く
さす 指す 刺す 差す 挿す|おくる 送る 贈る|こえる 越える 超える|きる 切る|きれる 切れる|でる 出る|だす 出す
はいる 入る|いれる 入れる 淹れる|おちる 落ちる|おとす 落とす 落す|さがる 下がる|さげる 下げる|まわる 回る 廻る
まわす 回す|とおる 通る|とおす 通す|もつ 持つ|うける 受ける|ながす 流す|ながれる 流れる|わる 割る|われる 割れる
くむ 組む|むすぶ 結ぶ|つまる 詰まる|つめる 詰める|はらう 払う|はずす 外す|はずれる 外れる|おこす 起こす
ぬく 抜く|ぬける 抜ける|まもる 守る|やぶる 破る|つぶす 潰す|つぶれる 潰れる|とどく 届く|とどける 届ける
たまる 溜まる 貯まる|ためる 溜める 貯める|ふる 振る|とばす 飛ばす|とぶ 飛ぶ|のこる 残る|のこす 残す|ゆれる 揺れる
かたい 固い 硬い 堅い|はやい 早い 速い|うまい 上手い|あたたかい 温かい 暖かい|ひどい 酷い|きびしい 厳しい
たかい 高い|やすい 安い|うすい 薄い|こい 濃い|ゆるい 緩い|こまかい 細かい|ふかい 深い|おもい 重い|かるい 軽い
`
  .trim()
  .split(/[\n|]/)
  .map((group) => group.split(' '));

function withSpellings(verbs: readonly string[]): readonly string[] {
  const others = SAME_SOUND.flatMap(([kana = '', ...kanji]) => {
    if (verbs.includes(kana)) return kanji;
    return kanji.some((verb) => verbs.includes(verb)) ? [kana] : [];
  });
  return [...new Set([...verbs, ...others])];
}

const words = (text: string | undefined) => text?.trim().split(/\s+/).filter(Boolean) ?? [];

function readRow(row: string): Collocation {
  const [nouns, verbs, particles, chinese = ''] = row.split('/');
  const after = words(particles);
  const zh = chinese.trim();
  return {
    nouns: words(nouns),
    verbs: withSpellings(words(verbs)),
    ...(after.length > 0 && { particles: after }),
    zh: zh.replace(/^\*/, ''),
    ...(zh.startsWith('*') && { whole: true }),
  };
}

export const collocations = lazy((): readonly Collocation[] =>
  COLLOCATION_ROWS.trim().split('\n').map(readRow),
);

interface Partner {
  /** 残業代 is cut in two: the last piece, and all of it. */
  readonly nouns: readonly string[];
  readonly particle?: string;
}

const isBetween = (token: Token | undefined) =>
  isPos(token, '副詞', '名詞-副詞可能') || (isPos(token, '形容詞') && token?.conj === '連用テ接続');

const MOST_PARTNERS = 3;

function nounsUpTo(tokens: readonly Token[], last: number): readonly string[] {
  let first = last;
  while (isPos(tokens[first - 1], '名詞') && !isPos(tokens[first - 1], '名詞-副詞可能')) first--;
  // 飲み会 is cut, too.
  if (tokens[first - 1]?.conj === '連用形' && isPos(tokens[first - 1], '動詞-自立')) first--;
  // 寒さ is cut into 寒 and さ.
  if (tokens[first]?.surface === 'さ' && isPos(tokens[first - 1], '形容詞')) first--;
  // お皿 is, too.
  if (isPos(tokens[first - 1], '接頭詞')) first--;
  const pieces = tokens.slice(first, last + 1);
  return pieces.flatMap((_, from) => {
    const noun = pieces.slice(from);
    return [...new Set([textOfTokens(noun), noun.map(usualSpelling).join('')])];
  });
}

/** 予約、取れた？ and 電話には絶対に出ない; and 仇は in 仇は俺が取る, where 俺が stands nearer. */
function partnersBefore(tokens: readonly Token[], at: number): readonly Partner[] {
  const partners: Partner[] = [];
  let end = at - 1;
  while (partners.length < MOST_PARTNERS) {
    while (isBetween(tokens[end])) end--;
    const isApart = isPause(tokens[end]);
    if (isApart) end--;
    const isTopic =
      /^[はも]$/.test(tokens[end]?.surface ?? '') && isPos(tokens[end - 1], '助詞-格助詞');
    if (isTopic) end--;
    const found = isPos(tokens[end], '助詞') ? tokens[end]?.surface : undefined;
    const isFarther = partners.length > 0;
    // お風呂、先に入って: what the line is about.
    const isTopicAlone = isFarther && isApart && found === undefined;
    if (isFarther && !isTopicAlone && !isPos(tokens[end], '助詞-格助詞', '助詞-係助詞')) break;
    if (found !== undefined) end--;
    if (!isPos(tokens[end], '名詞')) break;
    const particle = isTopicAlone ? 'は' : found;
    partners.push({ nouns: nounsUpTo(tokens, end), ...(particle !== undefined && { particle }) });
    while (isPos(tokens[end], '名詞', '接頭詞')) end--;
  }
  return partners;
}

/** この汚れ、こすっても落ちない: what the sentence begins with may be what its verbs are about. */
function topicBefore(tokens: readonly Token[], at: number): Partner | undefined {
  const start = tokens.findLastIndex(({ surface }, place) => place < at && surface === '。') + 1;
  let end = start;
  while (isPos(tokens[end], '名詞', '接頭詞', '連体詞', '助詞-連体化')) end++;
  const isTopic =
    isPause(tokens[end]) || /^(?:は|も|が|って|だけ)$/.test(tokens[end]?.surface ?? '');
  if (!isTopic || end >= at || end === start || isNumber(tokens[end - 1])) return undefined;
  return {
    nouns: nounsUpTo(tokens, end - 1),
    particle: tokens[end]?.surface === 'が' ? 'が' : 'は',
  };
}

/** 撮った写真 and 高い国際電話 */
function partnerAfter(tokens: readonly Token[], at: number): Partner | undefined {
  let next = at + 1;
  while (isPos(tokens[next], '助動詞', '動詞-非自立', '動詞-接尾', '助詞-接続助詞')) next++;
  // 着いたら連絡して: what comes first is no part of the noun.
  if (isPos(tokens[next - 1], '助詞') || /^(?:連用|仮定)/.test(tokens[next - 1]?.conj ?? ''))
    return undefined;
  // 厳しい寒さ is cut into 寒 and さ.
  if (isPos(tokens[next], '形容詞') && tokens[next + 1]?.surface === 'さ') next++;
  if (!isPos(tokens[next], '名詞') || isPos(tokens[next], '名詞-非自立')) return undefined;
  while (isPos(tokens[next + 1], '名詞')) next++;
  return { nouns: nounsUpTo(tokens, next) };
}

const isNamed = ({ nouns }: Collocation, noun: string) =>
  nouns.some((each) => (each.startsWith('~') ? noun.endsWith(each.slice(1)) : each === noun));

/** 時間がオーバーする and 字がきれいだ, too. */
const PREDICATES = ['動詞', '形容詞', '名詞-サ変接続', '名詞-形容動詞語幹'];

const rowsByVerb = lazy(() => groupByWord(collocations(), ({ verbs }) => verbs));

const TOPICS = [
  'は',
  'も',
  'でも',
  'って',
  'しか',
  'だけ',
  'なんて',
  'すら',
  'さえ',
  'くらい',
  'まで',
];

/**
 * Whether the verb can have this particle here; 電話は stands for 電話が or 電話を.
 *
 * @param nearer The particles of the nouns in between: in 彼女は仕事ができる nobody gets a girlfriend.
 */
function fits(
  { particles }: Collocation,
  particle: string | undefined,
  nearer: readonly (string | undefined)[],
): boolean {
  if (particle === undefined || particles?.includes(particle)) return true;
  // 隅へ寄せる is 隅に寄せる.
  if (particle === 'へ' && particles?.includes('に')) return true;
  // 血のついたシャツ
  if (particle === 'の') return !particles || particles.includes('が');
  if (TOPICS.includes(particle)) {
    return ['が', 'を'].some(
      (each) => !nearer.includes(each) && (!particles || particles.includes(each)),
    );
  }
  const usual = nearer.length > 0 ? ['を', 'が'] : ['を', 'が', 'に', 'で'];
  return !particles && usual.includes(particle) && !nearer.includes(particle);
}

/**
 * What a verb or an adjective means with its noun: 電話をかける hangs up nothing. The particle may be
 * missing.
 *
 * @param lemma The verb to look for, where the token is another form of it: 落とす for 落とせる.
 */
export function glossWithNoun(
  tokens: readonly Token[],
  at: number,
  lemma: string,
): string | undefined {
  const verb = tokens[at];
  const isPolite = isPos(tokens[at - 1], '接頭詞');
  // 免許をお持ちですか: the analyser sees a noun in 持ち.
  const isNoun = (isPolite || verb?.surface.startsWith('お')) && lemma !== verb?.lemma;
  const isVerb = isPos(verb, ...PREDICATES) || isNoun;
  if (!verb || !isVerb) return undefined;
  const ending = tokens[at + 1];
  // 噛まれる and 鳴らされる have rows of their own.
  const derived = isPos(ending, '動詞-接尾')
    ? rowsByVerb().get(`${verb.surface}${ending?.lemma}`)
    : undefined;
  // おなかがいっぱいになる: full, and nothing rumbles.
  const becomes =
    lemma === 'なる' && (isPos(tokens[at - 1], '形容詞') || tokens[at - 1]?.surface === 'に');
  const rows = [...(derived ?? []), ...(rowsByVerb().get(lemma) ?? [])].filter(
    ({ verbs }) => !(becomes && verbs.includes('鳴る')),
  );
  if (rows.length === 0) return undefined;
  const before = partnersBefore(tokens, isPolite ? at - 1 : at);
  const after = partnerAfter(tokens, at);
  const topic = topicBefore(tokens, at);
  // 結果出た and 時間守れ: these may be adverbs, too.
  const beside = tokens[at - 1];
  const adverb = isPos(beside, '名詞-副詞可能') && beside ? { nouns: [beside.surface] } : undefined;
  const partners: readonly Partner[] = [...before, after, topic, adverb].filter(
    (each) => each !== undefined,
  );
  for (const [nearer, { nouns, particle }] of partners.entries()) {
    const taken = before.slice(0, nearer).map((partner) => partner.particle);
    for (const noun of nouns) {
      const found = rows.find(
        (row) =>
          isNamed(row, noun) &&
          fits(row, particle, taken) &&
          // 強い酒 is no 酒に強い.
          (nouns !== after?.nouns || isPos(verb, '動詞') || row.particles?.join('') !== 'に'),
      );
      if (found) return found.zh;
    }
  }
  return undefined;
}
