// no-i18n: Japanese verbs
import { isPos, type Token } from '../../token';

const isEnd = (token: Token | undefined) => !token || token.pos === '記号';

/** 私には、帰るべき家がなかった: who goes home is no matter of に. */
function describesNoun(tokens: readonly Token[], verb: number): boolean {
  let next = verb + (isPos(tokens[verb], '名詞') ? 2 : 1);
  while (isPos(tokens[next], '助動詞', '動詞-接尾', '動詞-非自立')) next++;
  return (
    isPos(tokens[next], '名詞') &&
    (!isPos(tokens[next], '名詞-非自立', '名詞-サ変接続') ||
      /^(?:もの|ところ|人)$/.test(tokens[next]?.surface ?? ''))
  );
}

/**
 * The verb or adjective that the particle belongs to: the first one behind it.
 *
 * @param isObject Behind を even what somebody goes for counts: 本を借りに行く.
 */
export function predicateBehind(
  tokens: readonly Token[],
  particle: number,
  isObject = false,
): number {
  // 私には、無理だ and おばあちゃんに、手紙を書く
  const isTopic = isPos(tokens[particle + 1], '助詞-係助詞');
  const behind = particle + (isTopic ? 2 : 1);
  const start = tokens[behind]?.surface === '、' ? behind + 1 : behind;
  let described = -1;
  // 先生に「向いてない」って言われた: the verb stands behind what was said.
  const quoteEnd =
    tokens[start]?.surface === '「'
      ? tokens.findIndex(({ surface }, at) => at > start && surface === '」')
      : -1;
  for (let at = Math.max(start, quoteEnd + 1); !isEnd(tokens[at]); at++) {
    const isDone =
      isPos(tokens[at], '名詞-サ変接続') &&
      // 意見に賛成だ
      /^(?:する|できる|出来る|いたす|なさる|だ|です)$/.test(tokens[at + 1]?.lemma ?? '');
    // 駅に友達を迎えに行く
    const isMeeting = /^(?:会う|あう)$/.test(tokens[at]?.lemma ?? '');
    // 医者にもやめろと言われた
    const isQuoted =
      tokens[at]?.conj?.startsWith('命令') && /^(?:と|って)$/.test(tokens[at + 1]?.surface ?? '');
    const isDoing =
      isPos(tokens[at], '動詞-自立') &&
      !isQuoted &&
      // 借りがある
      !(tokens[at]?.conj === '連用形' && tokens[at + 1]?.surface === 'が') &&
      (isObject || isMeeting || tokens[at + 1]?.surface !== 'に');
    // 夜空に明るい星がある, but 体に悪い食べ物.
    const isQuality =
      !isObject &&
      isPos(tokens[at], '形容詞') &&
      // ラジオにすごく助けられた
      !(
        tokens[at]?.conj === '連用テ接続' &&
        isPos(tokens[at + 1], '動詞-自立') &&
        !/^(?:なる|する)$/.test(tokens[at + 1]?.lemma ?? '')
      ) &&
      (at === particle + 1 || !isPos(tokens[at + 1], '名詞') || tokens[at + 1]?.surface === 'ん');
    if (isTopic && (isDoing || isDone) && describesNoun(tokens, at)) described = at;
    else if (isDone || isDoing || isQuality) return at;
  }
  return described;
}

export const GOING =
  /^(?:旅立つ|向かう|急ぐ|走る|駆けつける|立ち寄る|やって来る|やってくる|いらっしゃる|通う|飛び出す|訪れる|訪ねる|寄る|集まる|行く|いく|来る|くる|出かける|でかける|参る|伺う|帰る|戻る|行ける|来れる)$/;
