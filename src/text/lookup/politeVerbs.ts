// no-i18n: Japanese grammar
// お守りします: I protect you. The analyser sees a charm in it, and dictionaries have the charm.
import { isPos, type Token } from '../token';
import type { Word } from '../words';

const STEM =
  /^[おご]?([一-\u9fff々]+[ぁ-ゖ]*[いきぎしちにびみりえけげせてでねべめれ]|つなぎ|かけ|みせ|とどけ|つけ|さげ|あけ|もち|まち|わたし|おくり|よび)$/;
/** Things that one gives, takes or runs, in the same form. */
const NOUNS = /(?:願い|使い|仕置き|漏らし|代わり|見舞い|釣り|握り|絞り|祭り|参り|見合い)$/;
const ICHIDAN = /(?:[えけげせてでねべめれ]|[借降下足]り|[起生]き|過ぎ|落ち|浴び)$/;

const ENDINGS = new Map(
  [...'いきぎしちにびみり'].map((kana, at) => [kana, 'うくぐすつぬぶむる'.charAt(at)]),
);

/** 帰る for 帰り. */
export const verbOf = (stem: string) =>
  ICHIDAN.test(stem) ? `${stem}る` : stem.slice(0, -1) + (ENDINGS.get(stem.slice(-1)) ?? '');

/** お帰りですか asks for what somebody does; お守りですか for a thing. */
const DONE =
  /^(?:帰り|持ち|読み|聞き|考え|尋ね|急ぎ|決まり|疲れ|呼び|待ち|探し|困り|済み|揃い|戻り|出かけ|泊まり|忘れ|休み|かけ)$/;
const isAsked = ([copula, ending]: readonly (Token | undefined)[]) =>
  /^(?:です|でしょ|でしょう|でし)$/.test(copula?.surface ?? '') && isPos(ending, '助詞', '助動詞');

const isDoing = (token: Token | undefined) =>
  /^(?:する|いたす|致す|申し上げる|できる|くださる|下さる|なさる|いただく|いただける|頂く|頂ける|願う|願える)$/.test(
    token?.lemma ?? '',
  );

/** The verb inside a polite form of the line that was clicked: 守る in お守りします. */
export function politeVerbAt(tokens: readonly Token[], clicked: Word): Word | undefined {
  const first = tokens[clicked.tokenStart];
  const isPrefix = isPos(first, '接頭詞') && first?.surface === 'お';
  const isAfterPrefix = tokens[clicked.tokenStart - 1]?.surface === 'お';
  const at = clicked.tokenStart + (isPrefix ? 1 : 0);
  const token = tokens[at];
  const isVerb = isPos(token, '動詞-自立') && token?.conj === '連用形';
  if (!token || !(isVerb || isPos(token, '名詞'))) return undefined;
  if (!isPrefix && !isAfterPrefix && !token.surface.startsWith('お')) return undefined;

  const stem = STEM.exec(token.surface)?.[1];
  if (!stem || NOUNS.test(stem)) return undefined;
  const after = tokens.slice(at + 1, at + 3);
  const isHonoured = after[0]?.surface === 'に' && after[1]?.lemma === 'なる';
  if (!isDoing(after[0]) && !isHonoured && !(DONE.test(stem) && isAsked(after))) return undefined;

  const skipped = token.surface.length - stem.length;
  const start = clicked.start + (isPrefix ? 1 : 0) + skipped;
  return {
    surface: stem,
    reading: token.reading.slice(skipped),
    lemma: isVerb ? token.lemma : verbOf(stem),
    pos: '動詞',
    posDetail: '動詞-自立',
    start,
    end: start + stem.length,
    tokenStart: at,
    tokenEnd: at + 1,
  };
}
