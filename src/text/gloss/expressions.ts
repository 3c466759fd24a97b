// no-i18n: study material: Japanese grammar and its Chinese glosses
// Words that mean something together: しょうがない has nothing to do with ginger, and 行かなきゃ is the
// opposite of not going.
import type { GlossTable } from '../glossTable';
import { isPos, type Token, textOfTokens } from '../token';

const MOST_TOKENS = 8;
const LONGEST_OPENING = 3;

/** Together with these a verb says what must, must not or may not be done. */
const DEMANDS: readonly (readonly [lemma: string, pattern: RegExp])[] = [
  [
    'なければならない',
    /^(?:なければ|なきゃ|なけりゃ|なくては|なくちゃ|ないと)(?:なら(?:ない|なかった|ん)|なりません|いけ(?:ない|ません)|だめ|ダメ|駄目)/,
  ],
  ['なければならない', /^(?:なきゃ|なくちゃ)(?=$|[、。！？!?…」]|[なねよ]$|って|と思)/],
  ['なくてもいい', /^なくても(?:いい|大丈夫)/],
  ['てもいい', /^[てで]もいい/],
  ['てはいけない', /^(?:ちゃ|じゃ|ては|では)(?:いけ(?:ない|ません)|ならない|だめ|ダメ|駄目)/],
];

/** How many tokens make up exactly the text; undefined when it ends inside one. */
function countOf(tokens: readonly Token[], text: string): number | undefined {
  let length = 0;
  for (let count = 1; count <= tokens.length; count++) {
    length += tokens[count - 1]?.surface.length ?? 0;
    if (length >= text.length) return length === text.length ? count : undefined;
  }
  return undefined;
}

function findDemand(tokens: readonly Token[]) {
  const text = textOfTokens(tokens);
  for (const [lemma, pattern] of DEMANDS) {
    const found = pattern.exec(text)?.[0];
    const count = found && countOf(tokens, found);
    if (count) return { lemma, count };
  }
  return undefined;
}

const isFunctional = (token: Token | undefined) =>
  isPos(token, '助詞', '助動詞', '動詞-非自立', '動詞-接尾', '名詞-接尾', '名詞-非自立');

/** The longest run of tokens from here that the table has a gloss for. */
function findExpression(tokens: readonly Token[], next: readonly Token[], table: GlossTable) {
  const [first] = tokens;
  for (let count = tokens.length; count > 1; count--) {
    const run = tokens.slice(0, count);
    const last = run.at(-1) as Token;
    // かもしれない begins with a particle; からだ is a reason more often than a body.
    if (isFunctional(first) && count < LONGEST_OPENING) continue;
    const lemma = textOfTokens(run.slice(0, -1)) + last.lemma;
    const isInflected = isPos(last, '動詞', '形容詞', '助動詞') && last.lemma !== last.surface;
    const found = [textOfTokens(run), ...(isInflected ? [lemma] : [])].find((text) =>
      table.has(text),
    );
    // 待って！ is a call, but 待っている goes on.
    const goesOn = isPos(last, '助詞') && isPos(next[count], '助動詞', '動詞-非自立');
    if (found && !goesOn) return { lemma: found, count, last };
  }
  return undefined;
}

/** Puts each expression into one token, which inflects as its last word does. */
export function joinExpressions(
  tokens: readonly Token[],
  table: GlossTable | null | undefined,
): readonly Token[] {
  const output: Token[] = [];
  for (let at = 0; at < tokens.length; ) {
    const token = tokens[at] as Token;
    const rest = tokens.slice(at, at + MOST_TOKENS);
    const isAfterVerb = isPos(tokens[at - 1], '動詞', '助動詞');
    const demand = isAfterVerb ? findDemand(rest) : undefined;
    const expression = demand || !table ? undefined : findExpression(rest, rest, table);
    const count = demand?.count ?? expression?.count ?? 1;
    const surface = textOfTokens(tokens.slice(at, at + count));
    if (demand) {
      output.push({
        surface,
        reading: '',
        lemma: demand.lemma,
        pos: '助動詞',
        posDetail: '助動詞',
      });
    } else if (expression) {
      const { last, lemma } = expression;
      // A word that ends in ない or た describes; any other verb stays one.
      const pos = last.pos === '助動詞' ? '形容詞' : last.pos === '助詞' ? '副詞' : last.pos;
      output.push({
        surface,
        reading: '',
        lemma,
        pos,
        posDetail: `${pos}-${pos === '副詞' ? '一般' : '自立'}`,
        ...(last.conj && { conj: last.conj }),
      });
    } else output.push(token);
    at += count;
  }
  return output;
}
