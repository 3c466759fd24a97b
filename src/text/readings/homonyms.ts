// no-i18n: Japanese grammar
// Gives words in kana the spelling of the one that is meant: はしを わたる has 橋.
import { chooseHomonym, homonymNouns, homonymVerbs, NEAR, usualHomonym } from '../homonyms';
import { hasKanji, isHiragana } from '../kana';
import { type FindCandidates, isPos, type Token } from '../token';
import { isWrittenForChildren } from '../writtenForChildren';
import { type Fix, textBefore, textFrom, tokenFix } from './replaceTokens';

/** もりの なか is in a forest, but もりさん somebody. */
const isNoun = (token: Token, next: Token | undefined) =>
  isPos(token, '名詞-一般', '名詞-サ変接続', '名詞-副詞可能', '名詞-形容動詞語幹') ||
  (isPos(token, '名詞-固有名詞') && !isPos(next, '名詞-接尾', '名詞-固有名詞'));
const isVerb = (token: Token) => isPos(token, '動詞-自立', '形容詞-自立');

const COMMON_NOUN = { posDetail: '名詞-一般' };
const LONGEST_ENDING = 2;
/** So many letters on each side tell what a word is. */
const WINDOW = 20;

/** The verbs that have this form: あっ is one of 会う as well as of ある. */
function findVerbs({ surface, pos, conj }: Token, find: FindCandidates) {
  const lengths = Array.from(
    { length: LONGEST_ENDING + 1 },
    (_, ending) => surface.length - ending,
  );
  return lengths.flatMap((length) =>
    (homonymVerbs().get(surface.slice(0, length)) ?? []).filter(([kana, { lemma }]) => {
      const stem = lemma.slice(0, lemma.length - kana.length + length);
      const written = stem + surface.slice(length);
      return (
        stem &&
        find(written).some((form) => form.lemma === lemma && form.pos === pos && form.conj === conj)
      );
    }),
  );
}

/** The same few forms return again and again. */
const verbsByForm = new Map<string, ReturnType<typeof findVerbs>>();

function verbsOf(token: Token, find: FindCandidates) {
  const key = `${token.surface} ${token.pos} ${token.conj}`;
  const verbs = verbsByForm.get(key) ?? findVerbs(token, find);
  verbsByForm.set(key, verbs);
  return verbs;
}

const before = (tokens: readonly Token[], at: number) => textBefore(tokens, at).slice(-WINDOW);
const after = (tokens: readonly Token[], at: number) => textFrom(tokens, at + 1).slice(0, WINDOW);

/** ついて has a form of つく, and ついで one of つぐ. */
const goesOn = (lemma: string, { conj }: Token, next: Token | undefined) =>
  conj !== '連用タ接続' || /[ぐぬぶむ]$/.test(lemma) === /^[だでどじ]/.test(next?.surface ?? '');

/** くじに おきる is at nine, and draws no lots. */
const isAmount = (lemma: string) => /^[一二三四五六七八九十百千何]./.test(lemma);

const fixInKana = tokenFix((tokens, at, find) => {
  const token = tokens[at] as Token;
  const { surface, lemma } = token;
  if (!isHiragana(surface)) return undefined;
  const isThing = isNoun(token, tokens[at + 1]);
  const found = isThing
    ? (homonymNouns().get(surface) ?? [])
    : isVerb(token)
      ? verbsOf(token, find).filter(([kana]) => goesOn(kana, token, tokens[at + 1]))
      : [];
  if (found.length === 0) return undefined;
  // What the analyser has found stands where the line doesn't say.
  const own = found.filter(([kana]) => isThing || kana === lemma);
  const others = found.filter((each) => !own.includes(each));
  const chosen = chooseHomonym(
    [...own, ...others].map(([, homonym]) => homonym),
    before(tokens, at),
    after(tokens, at),
  );
  // What everybody takes the sound for: not 変える, though かえました has no form of 帰る.
  const isUsual = own.length > 0 && chosen?.lemma === usualHomonym(lemma, isThing);
  // おばあちゃんち has no blood: so short a word is a noun only where the analyser was told.
  const isSure = own.length > 0 && !isAmount(lemma) && (surface.length > 1 || hasKanji(lemma));
  if (!chosen || !hasKanji(chosen.lemma) || !(isSure || chosen.score >= NEAR)) return undefined;
  if (isUsual && !hasKanji(lemma) && !isPos(token, '名詞-固有名詞')) return undefined;
  return { ...token, lemma: chosen.lemma, ...(isPos(token, '名詞-固有名詞') && COMMON_NOUN) };
});

export const fixHomonyms: Fix = (tokens, find) =>
  tokens.every(({ surface }) => isWrittenForChildren(surface)) ? fixInKana(tokens, find) : tokens;
