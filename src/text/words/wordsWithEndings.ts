/*
 * Turns the tokens of a line into display words by walking them once and asking for each token
 * whether it belongs to the word before it. That decision looks at neighbouring tokens, so the
 * marks for blanks between phrases are taken out first and worked back in afterwards, with the
 * offsets and token indices of the full line. Names cut before a suffix are joined last, while the
 * blanks are still out.
 */
import { katakanaToHiragana } from '../kana';
import { isPos, type Token, textOfTokens } from '../token';
import { isGap } from '../writtenApart';
import { mergeNameSuffix } from './mergeNames';
import type { Word } from './word';

const isPredicate = (word: Word) => isPos(word, '動詞', '形容詞', '助動詞');

const isTe = (token: Token | undefined) =>
  isPos(token, '助詞-接続助詞') && /^[てで]$/.test(token?.surface ?? '');

const isNaiAdjective = (token: Token) => isPos(token, '形容詞-自立') && token.lemma === 'ない';

/** 帰ってんの is 帰ってるの. */
const isShortTeru = (token: Token) => token.surface === 'ん' && isPos(token, '名詞-非自立');

/** What て may lead on to inside one word: 見て+いる, 見て+ます, 見て+ない. */
const followsTe = (token: Token | undefined) =>
  token !== undefined &&
  (isPos(token, '動詞-非自立', '形容詞-非自立') ||
    (isPos(token, '助動詞') && /^(ます|た|ない|ん)$/.test(token.lemma)) ||
    isShortTeru(token) ||
    isNaiAdjective(token));

function joinsLastWord(last: Word | undefined, tokens: readonly Token[], at: number): boolean {
  const token = tokens[at];
  const previous = tokens[at - 1];
  if (!last || !token) return false;
  // This decides for good: a サ変 noun takes する and nothing else. Once する is joined, `posDetail`
  // becomes 動詞-自立, so this rule no longer holds for the next token.
  if (isPos(last, '名詞-サ変接続')) return token.lemma === 'する';
  // 割り勘でいい: いい is a word of its own.
  if (!isPredicate(last) || (last.lemma === 'だ' && isPos(token, '形容詞-非自立'))) return false;
  if (isPos(token, '助動詞', '動詞-非自立', '動詞-接尾', '形容詞-非自立')) return true;
  // 気持ちよさそう
  const isLinking = token.surface === 'さ' && tokens[at + 1]?.surface === 'そう';
  if (isLinking && previous?.conj === 'ガル接続') return true;
  if (isTe(token)) {
    // 気をつけて行ってらっしゃい: a word of its own.
    if (tokens[at + 1]?.lemma === '行く' && tokens[at + 3]?.lemma === 'らっしゃる') return false;
    const isAfterTeru = isPos(previous, '動詞-非自立') && /^[てで]る$/.test(previous?.lemma ?? '');
    // て is placed by what comes after it: in 見て+いる it joins, in 見て、笑った it is a word of its own.
    // What `followsTe` accepts has to join in its turn, or the word would end in a loose て.
    return followsTe(tokens[at + 1]) || isAfterTeru;
  }
  // 帰っちゃう has the ちゃう of 食べちゃう, whatever the analyser calls it.
  if (previous?.conj === '連用タ接続' && token.lemma === 'ちゃう') return true;
  // なかないで、: the analyser takes this ない for an adjective, too.
  if (previous?.conj === '未然形' && isNaiAdjective(token)) return true;
  return isTe(previous) && (isNaiAdjective(token) || isShortTeru(token));
}

const readingOf = (token: Token) => token.reading || katakanaToHiragana(token.surface);

/** The words as they are in a line whose phrases stand apart; ねむって しまいました is one. */
function spreadWords(words: readonly Word[], tokens: readonly Token[]): readonly Word[] {
  // `starts` has the offset of each token and one more entry for the end of the line; `places` has
  // the full index of each token that is no gap. Surfaces of 2, 1 (a gap) and 3 letters give [0,
  // 2, 3, 6] and [0, 2].
  const starts = [0];
  const places: number[] = [];
  for (const [at, token] of tokens.entries()) {
    starts.push((starts[at] ?? 0) + token.surface.length);
    if (!isGap(token)) places.push(at);
  }
  const text = textOfTokens(tokens);
  const between = (tokenStart: number, tokenEnd: number) => {
    const [start, end] = [starts[tokenStart] ?? 0, starts[tokenEnd] ?? 0];
    return { surface: text.slice(start, end), start, end, tokenStart, tokenEnd };
  };
  // The end is the place of the last token plus one, so a gap inside the word enters its surface
  // but one behind it does not. In the example above, a word of both closed tokens spans 0 to 6.
  const spread = words.map((word) => ({
    ...word,
    ...between(places[word.tokenStart] ?? 0, (places[word.tokenEnd - 1] ?? 0) + 1),
  }));
  return spread.flatMap((word, at) => {
    const end = spread[at - 1]?.tokenEnd ?? 0;
    const gap = tokens[end];
    if (end === word.tokenStart || !gap) return word;
    const { reading, lemma, pos, posDetail } = gap;
    return [{ reading, lemma, pos, posDetail, ...between(end, word.tokenStart) }, word];
  });
}

/** The display words of one line: a verb keeps its auxiliaries, a noun its する. */
export function mergeTokensIntoWords(tokens: readonly Token[]): readonly Word[] {
  if (!tokens.some(isGap)) return mergeClosely(tokens);
  return spreadWords(mergeClosely(tokens.filter((token) => !isGap(token))), tokens);
}

/**
 * Offsets are sums of surface lengths, so the tokens must cover their text without holes. With
 * gaps taken out they belong to the shortened text until `spreadWords` replaces them.
 */
function mergeClosely(tokens: readonly Token[]): readonly Word[] {
  const words: Word[] = [];
  let start = 0;
  tokens.forEach((token, at) => {
    const end = start + token.surface.length;
    const last = words.at(-1);
    if (last && joinsLastWord(last, tokens, at)) {
      words[words.length - 1] = {
        ...last,
        surface: last.surface + token.surface,
        reading: last.reading + readingOf(token),
        posDetail: token.lemma === 'する' ? '動詞-自立' : last.posDetail,
        end,
        tokenEnd: at + 1,
      };
    } else {
      const { surface, lemma, pos, posDetail } = token;
      const reading = readingOf(token);
      words.push({
        surface,
        reading,
        lemma,
        pos,
        posDetail,
        start,
        end,
        tokenStart: at,
        tokenEnd: at + 1,
      });
    }
    start = end;
  });
  return mergeNameSuffix(words);
}
