// no-i18n: study material: Japanese grammar and its Chinese glosses
import type { GlossTable } from '../glossTable';
import { isPos, type Token } from '../token';
import { type Collocation, collocations } from './collocations';
import { joinExpressions } from './expressions';
import {
  type GlossContext,
  type GlossedPhrase,
  glossPhrase,
  type NounContext,
  type WorkingPhrase,
} from './glossPhrase';
import { CONJUNCTIVE_PARTICLES, FINAL_PARTICLES, modifierOf, PARTICLES } from './grammarWords';
import { type GlossSupplement, literalGlossSupplement } from './supplement';

/**
 * A name that the analyser cuts into more tokens than this is not found.
 */
const LONGEST_NAME_TOKENS = 6;

/**
 * Blank tokens count as marks, so a space ends a phrase just as 、 does.
 */
const isSymbol = (token: Token | undefined) =>
  token === undefined || token.pos === '記号' || token.surface.trim() === '';
const isNameSuffix = (token: Token | undefined) => isPos(token, '名詞-接尾-人名');
const isNominaliser = (token: Token) =>
  isPos(token, '名詞-非自立') && /^[のん]$/.test(token.surface);
const isAuxiliary = (token: Token) =>
  isPos(token, '助動詞', '動詞-非自立', '動詞-接尾') ||
  token.posDetail.endsWith('助動詞語幹') ||
  token.surface === 'みたい';

/**
 * Called without a head for ようだ behind の. The empty head is what readParticle later goes by when に
 * follows.
 */
function openPhrase(...head: readonly Token[]): WorkingPhrase {
  return {
    jp: head.map((token) => token.surface).join(''),
    head: [...head],
    noun: isPos(head[0], '名詞'),
    mods: new Set(),
    tail: '',
    pre: '',
    adj: false,
  };
}

/** Neighbours that nothing is known about are looked up as one text. */
function mergeUnknown(phrases: readonly GlossedPhrase[]): GlossedPhrase[] {
  const merged: GlossedPhrase[] = [];
  for (const phrase of phrases) {
    const last = merged.at(-1);
    if (last?.role === 'unknown' && phrase.role === 'unknown') {
      // A mark between the two doesn't keep them apart: 海、山 becomes 海山.
      merged[merged.length - 1] = { ...last, jp: last.jp + phrase.jp, zh: last.zh + phrase.zh };
    } else merged.push(phrase);
  }
  return merged;
}

/** The line phrase by phrase, each with a short Chinese meaning. */
export function literalGloss(
  line: readonly Token[],
  table: GlossTable | null | undefined,
  supplement: GlossSupplement = literalGlossSupplement,
  options: {
    readonly secondary?: string;
    /**
     * Takes the place of the built-in rows and isn't added to them.
     */
    readonly collocations?: readonly Collocation[];
  } = {},
): GlossedPhrase[] {
  const context: GlossContext = {
    table,
    supplement,
    collocations: options.collocations ?? collocations(),
    secondary: options.secondary ?? '',
  };
  // Positions below count in the joined tokens, not in the line that was passed in.
  const tokens = joinExpressions(line, table);
  const phrases: GlossedPhrase[] = [];
  let phrase: WorkingPhrase | undefined;
  // 電話を掛ける: closing 電話 puts it here, を is added as its particle, and 掛ける is then glossed with both
  // at hand, which gives 打.
  let before: NounContext | undefined;
  // Keeps the だ of のだ and んだ from opening a phrase of its own.
  let isAfterNominaliser = false;

  function close() {
    if (!phrase) return;
    // The phrase is glossed against the noun before it, so before may change only afterwards. With
    // nothing open, before stays as it is, and a comma behind を doesn't part the noun from its
    // verb.
    phrases.push(glossPhrase(phrase, context, before));
    before = phrase.noun ? { phrase } : undefined;
    phrase = undefined;
  }

  function emitParticle(surface: string, zh: string | undefined) {
    close();
    // The first particle stays: in 学校へは the noun keeps へ.
    if (before && before.particle === undefined) before = { ...before, particle: surface };
    // A particle without a gloss is left out of the result but has still ended the phrase.
    if (zh) phrases.push({ jp: surface, zh, role: 'particle' });
  }

  /** How many tokens from here make up a known name; 0 for none. */
  function nameLength(at: number): number {
    // The longest comes first, or 悟空 could be taken out of 孫悟空.
    for (let length = LONGEST_NAME_TOKENS; length > 0; length--) {
      const part = tokens.slice(at, at + length);
      const text = part.map((token) => token.surface).join('');
      if (part.length < length || !supplement.names.has(text)) continue;
      // A single token has to be a noun to be a name; a name in several pieces may be cut into
      // anything.
      if (length > 1 || isPos(part[0], '名詞')) return length;
    }
    return 0;
  }

  function readParticle(token: Token, at: number) {
    const { surface } = token;
    // 行くな
    const forbids =
      surface === 'な' &&
      isPos(token, '助詞-終助詞') &&
      tokens[at - 1]?.pos === '動詞' &&
      /^(?:基本形|体言接続特殊)$/.test(tokens[at - 1]?.conj ?? '');
    if (phrase && forbids) {
      phrase.jp += surface;
      phrase.mods.add('forbidden');
    } else if (phrase?.head.length === 0 && surface === 'に') {
      phrase.jp += surface; // 夢のように
    } else if (phrase && isPos(token, '助詞-副詞化')) {
      phrase.jp += surface;
      phrase.tail += '地';
    } else if (isPos(token, '助詞-接続助詞') && /^[てで]$/.test(surface)) {
      // The phrase stays open, so that しまった still joins 食べて and the whole becomes 吃了（完了）.
      if (phrase) phrase.jp += surface;
    } else if (isPos(token, '助詞-接続助詞')) {
      emitParticle(surface, CONJUNCTIVE_PARTICLES.get(surface));
    } else if (
      isPos(token, '助詞-終助詞') ||
      (FINAL_PARTICLES.has(surface) && tokens.slice(at + 1).every(isSymbol))
    ) {
      emitParticle(surface, FINAL_PARTICLES.get(surface));
    } else emitParticle(surface, PARTICLES.get(surface));
  }

  function readAuxiliary(token: Token, previous: Token | undefined, next: Token | undefined) {
    // The だ of 飲んだ is a た.
    const isTa = token.surface.startsWith('だ') && previous?.conj === '連用タ接続';
    const modifier = isTa ? 'past' : modifierOf(token);
    if (!phrase) {
      // 夢のようだ: what seems stands before の.
      const opens = modifier === 'seem' || (modifier === 'copula' && !isAfterNominaliser);
      // With no phrase to attach to, any other ending is dropped without a gloss.
      if (!opens) return;
      phrase = openPhrase();
    }
    const isAdjectival =
      token.surface === 'な' &&
      modifier === 'copula' &&
      isPos(next, '名詞') &&
      phrase.head.at(-1)?.posDetail.endsWith('形容動詞語幹');
    phrase.jp += token.surface;
    // 静か is a noun to the analyser. Without this, 部屋 in 静かな部屋 would be added to its phrase instead
    // of starting the next one.
    phrase.noun = false;
    // Kept apart from the copula, so that 静かな is 安静的 and doesn't get a 是.
    if (isAdjectival) phrase.adj = true;
    else if (/^(?:たら|だら|なら)$/.test(token.surface)) phrase.tail += '的话';
    else if (modifier !== 'ignore') phrase.mods.add(modifier);
  }

  function readWord(token: Token) {
    const last = phrase?.head.at(-1);
    if (phrase?.noun && token.lemma === 'する' && isPos(last, '名詞-サ変接続')) {
      // 勉強した: する adds its letters but no meaning, and the た that follows turns 学习 into 学习了.
      phrase.jp += token.surface;
      phrase.noun = false;
    } else if (phrase?.noun && isPos(token, '名詞')) {
      phrase.jp += token.surface;
      // Nouns in a row are one phrase with several heads: 三 and 匹 become 三匹.
      phrase.head.push(token);
    } else if (phrase && isPos(token, '名詞') && isPos(last, '接頭詞') && phrase.mods.size === 0) {
      const pre = phrase.jp;
      // The noun becomes the head in place of its prefix, which lives on in jp and pre.
      phrase = { ...openPhrase(token), jp: pre + token.surface, pre };
    } else {
      close();
      phrase = openPhrase(token);
    }
  }

  for (let at = 0; at < tokens.length; at++) {
    const token = tokens[at];
    if (!token) break;
    const wasAfterNominaliser = isAfterNominaliser;
    const named = nameLength(at);
    if (named > 0) {
      close();
      const name = tokens.slice(at, at + named).map(({ surface }) => surface);
      const zh = supplement.names.get(name.join('')) ?? '';
      // The loop itself steps over the last token of the name.
      at += named - 1;
      // Added after the lookup, so 悟空さん is found as 悟空 and shown whole.
      while (isNameSuffix(tokens[at + 1])) name.push(tokens[++at]?.surface ?? '');
      phrases.push({ jp: name.join(''), zh, role: 'name' });
    } else if (isSymbol(token)) close();
    else if (isPos(token, '助詞')) readParticle(token, at);
    else if (isAuxiliary(token)) readAuxiliary(token, tokens[at - 1], tokens[at + 1]);
    else if (phrase && isNameSuffix(token)) phrase.jp += token.surface;
    else if (isNominaliser(token)) {
      close();
      isAfterNominaliser = true;
    } else readWord(token);
    // The flag holds for one token behind の or ん and no longer.
    if (wasAfterNominaliser) isAfterNominaliser = false;
  }
  // No token follows the last phrase to close it.
  close();
  return mergeUnknown(phrases);
}

/** A translation service may know what the tables do not. */
export const hasUnknownPhrase = (phrases: readonly GlossedPhrase[]) =>
  phrases.some(({ role }) => role === 'unknown');
