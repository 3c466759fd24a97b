// Verbs of short lines, in which the analyser has little to go by: it cuts off their kanji and hears nouns
// in the rest. 歩くんだ is nobody's name, and 続くし no comb.
import { isPos, type Token, textOfTokens } from '../token';
import { readWord } from './misjoinedWords';
import { cheapest, recut } from './replaceTokens';

/** A verb's form, how the line goes on behind it, and what the words there are. */
const ENDINGS: readonly (readonly [form: string, words: RegExp, pos: readonly string[]])[] = [
  ['基本形', /^(ん)(?=だ|で|じゃ)/, ['名詞-非自立']],
  ['基本形', /^(し)(?=$|[。、！？…])/, ['助詞-接続助詞']],
  ['基本形', /^(って)/, ['助詞-格助詞']],
  ['連用タ接続', /^(た)(らしい)/, ['助動詞', '助動詞']],
  ['連用タ接続', /^(て)(ん)(?=の|だ|す)/, ['助詞-接続助詞', '名詞-非自立']],
  ['連用タ接続', /^(でる)/, ['動詞-非自立']],
  ['連用タ接続', /^(で)(?=た|て|な)/, ['助詞-接続助詞']],
  ['連用タ接続', /^([ただ]り)/, ['助詞-並立助詞']],
  ['連用形', /^(たり)/, ['助詞-並立助詞']],
  ['連用形', /^(たく)(?=な)/, ['助動詞']],
];
const LONGEST_ENDING = 4;
/** What lies behind a kanji that was cut off. Most nouns have a particle there. */
const isCutOff = (token: Token | undefined) =>
  token !== undefined &&
  /^[ぁ-ん]/.test(token.surface) &&
  (token.surface === 'ん' || !isPos(token, '助詞', '助動詞'));

export const fixVerbsCutApart = recut((tokens, at, findCandidates) => {
  const head = tokens[at];
  const isHead =
    isPos(head, '名詞', '接頭詞', '副詞') || (isPos(head, '形容詞') && head?.conj === 'ガル接続');
  if (
    !head ||
    !isHead ||
    !isCutOff(tokens[at + 1]) ||
    isPos(head, '名詞-接尾') ||
    !/^[一-\u9fff]/.test(head.surface)
  )
    return undefined;
  const behind = tokens.slice(at + 1, at + 5);
  const rest = textOfTokens(behind);
  for (let end = 1; end <= LONGEST_ENDING && /[ぁ-ん]/.test(rest[end - 1] ?? ''); end++) {
    for (const [form, pattern, pos] of ENDINGS) {
      const [ending = '', ...words] = pattern.exec(rest.slice(end)) ?? [];
      const length = behind.findIndex(
        (_, last) => textOfTokens(behind.slice(0, last + 1)).length === end + ending.length,
      );
      if (!ending || length < 0) continue;
      const verb = cheapest(
        findCandidates(head.surface + rest.slice(0, end)).filter(
          // 明くんだ is Akira: 開く is hardly ever written so.
          (each) => each.posDetail === '動詞-自立' && each.conj === form && each.lemma !== '明く',
        ),
      );
      if (!verb) continue;
      const others = words.map((word, at) => readWord(`${word}::${pos[at]}`, findCandidates));
      return { length: length + 2, parts: [verb, ...others] };
    }
  }
  return undefined;
});
