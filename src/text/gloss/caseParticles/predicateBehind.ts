// no-i18n: Japanese verbs
import { isPos, type Token } from '../../token';

const isEnd = (token: Token | undefined) => !token || token.pos === '記号';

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
  const behind = particle + (isPos(tokens[particle + 1], '助詞-係助詞') ? 2 : 1);
  const start = tokens[behind]?.surface === '、' ? behind + 1 : behind;
  for (let at = start; !isEnd(tokens[at]); at++) {
    const isDone =
      isPos(tokens[at], '名詞-サ変接続') &&
      /^(?:する|できる|出来る|いたす|なさる)$/.test(tokens[at + 1]?.lemma ?? '');
    // 駅に友達を迎えに行く
    const isMeeting = /^(?:会う|あう)$/.test(tokens[at]?.lemma ?? '');
    const isDoing =
      isPos(tokens[at], '動詞-自立') && (isObject || isMeeting || tokens[at + 1]?.surface !== 'に');
    // 夜空に明るい星がある, but 体に悪い食べ物.
    const isQuality =
      isPos(tokens[at], '形容詞') && (at === particle + 1 || !isPos(tokens[at + 1], '名詞'));
    if (isDone || isDoing || isQuality) return at;
  }
  return -1;
}

export const GOING =
  /^(?:訪れる|訪ねる|寄る|集まる|行く|いく|来る|くる|出かける|でかける|参る|伺う|帰る|戻る|行ける|来れる)$/;
