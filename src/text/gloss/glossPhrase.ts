// no-i18n: study material: Japanese grammar and its Chinese glosses
import { type GlossTable, glossesFor } from '../glossTable';
import { isCounter, isPos, type Token } from '../token';
import type { Collocation } from './collocations';
import { COUNTERS, type Modifier } from './grammarWords';
import type { GlossSupplement } from './supplement';

/**
 * `zh` is the finished text with the modifiers already around it. Where a word of the head has no
 * gloss, it carries the Japanese spelling instead, and `role` says so with `name` or `unknown`.
 */
export interface GlossedPhrase {
  readonly jp: string;
  readonly zh: string;
  readonly role: 'word' | 'name' | 'particle' | 'unknown';
}

/** A phrase while its tokens are being read. */
export interface WorkingPhrase {
  jp: string;
  head: Token[];
  /** Still a noun phrase: neither する nor an auxiliary has joined it. */
  noun: boolean;
  /**
   * A set, so an auxiliary met twice counts once and the order of the Japanese is lost;
   * `glossPhrase` lays down the Chinese order.
   */
  readonly mods: Set<Modifier>;
  /** Follows the gloss. */
  tail: string;
  /** A prefix of the head. */
  pre: string;
  /** Describes the noun behind it: 静かな. */
  adj: boolean;
}

export interface GlossContext {
  readonly table: GlossTable | null | undefined;
  readonly supplement: GlossSupplement;
  readonly collocations: readonly Collocation[];
  /** The Chinese line of the same time, where the episode has one. */
  readonly secondary: string;
}

/** The noun phrase right before, and the particle between. */
export interface NounContext {
  readonly phrase: Pick<WorkingPhrase, 'jp' | 'head'>;
  readonly particle?: string;
}

const isPredicate = (token: Token) => isPos(token, '動詞', '形容詞');

/**
 * The noun may match as the whole phrase or as the last word of its head, by lemma or surface; the
 * verb matches by lemma alone. The first entry that fits wins, so the order of the list matters.
 * An entry that names particles never fits where none is given.
 */
function collocationAfter(
  { phrase, particle }: NounContext,
  verb: Token,
  collocations: readonly Collocation[],
): Collocation | undefined {
  const last = phrase.head.at(-1);
  const names = [phrase.jp, last?.lemma, last?.surface];
  return collocations.find(
    ({ nouns, verbs, particles }) =>
      names.some((name) => name !== undefined && nouns.includes(name)) &&
      verbs.includes(verb.lemma) &&
      (!particles || (particle !== undefined && particles.includes(particle))),
  );
}

/**
 * Counts distinct characters, so 看看 against a line with 看 gives 1. Kana and punctuation are left
 * out, as they say nothing about the meaning.
 */
const sharedHanCharacters = (gloss: string, text: string) =>
  new Set([...gloss].filter((letter) => /\p{Script=Han}/u.test(letter) && text.includes(letter)))
    .size;

/** The gloss that the Chinese line uses, or comes closest to; else the commonest. */
function chooseGloss(glosses: readonly string[], secondary: string): string | undefined {
  const whole = glosses.find((gloss) => secondary.includes(gloss));
  if (whole) return whole;
  // Only a strictly higher count replaces the best, so a tie keeps the commoner gloss: 接受 and 受到
  // each share one character with 受台风影响, and 接受 stays if it comes first. Without a Chinese line
  // every count is 0 and the first gloss is kept.
  let [best, most] = [glosses[0], 0];
  for (const gloss of glosses) {
    const shared = sharedHanCharacters(gloss, secondary);
    if (shared > most) [best, most] = [gloss, shared];
  }
  return best;
}

function glossWord(word: Token, context: GlossContext): string | undefined {
  const { supplement, secondary, collocations } = context;
  if (isPos(word, '名詞-数')) return word.surface;
  // 本 is 根 only as a counter, hence the check before the lookup. A counter that the map lacks
  // falls through to the supplement, which goes before the table.
  const own =
    (isCounter(word) && COUNTERS.get(word.surface)) ||
    (supplement.glosses.get(word.lemma) ?? supplement.glosses.get(word.surface));
  if (own) return own;
  const glosses = glossesFor(context.table, word.lemma, word.reading);
  // Only when none of the verb's own glosses is in the Chinese line may a collocation's Chinese
  // stand in. The noun isn't checked here; that the line contains the wording is the evidence.
  if (isPredicate(word) && !glosses.some((gloss) => secondary.includes(gloss))) {
    const spoken = collocations.find(
      ({ verbs, whole, zh }) => !whole && verbs.includes(word.lemma) && secondary.includes(zh),
    );
    if (spoken) return spoken.zh;
  }
  return chooseGloss(glosses, secondary);
}

/** Several words, or a prefix and its word, that have one Chinese word together. */
function glossTogether({ head, pre }: WorkingPhrase, context: GlossContext): string | undefined {
  const text = head.map((word) => word.surface).join('');
  const own = context.supplement.glosses;
  const prefixed = pre ? own.get(pre + text) : undefined;
  if (prefixed) return prefixed;
  // A single word is left to `glossWord`, which weighs the Chinese line; the table lookup below
  // would just take the first gloss.
  if (head.length < 2) return undefined;
  const reading = head.map((word) => word.reading).join('');
  return own.get(text) ?? glossesFor(context.table, text, reading)[0];
}

function glossHead(
  phrase: WorkingPhrase,
  context: GlossContext,
  before: NounContext | undefined,
): Pick<GlossedPhrase, 'zh' | 'role'> {
  const { head } = phrase;
  const [first] = head;
  if (!first) return { zh: '', role: 'word' };
  // Goes before every other source, since the noun decides what such a verb means. It needs a head
  // of one word: in a longer one the verb is part of something else.
  if (head.length === 1 && before && isPredicate(first)) {
    const collocation = collocationAfter(before, first, context.collocations);
    if (collocation) return { zh: collocation.zh, role: 'word' };
  }
  const together = glossTogether(phrase, context);
  if (together) return { zh: together, role: 'word' };
  const glosses = head.map((word) => glossWord(word, context));
  // All or nothing: one word without a gloss puts the whole head in Japanese, so that the two
  // languages never mix within it.
  if (glosses.every((gloss) => gloss)) return { zh: glosses.join(''), role: 'word' };
  return {
    zh: phrase.pre + head.map((word) => word.surface).join(''),
    role: head.some((word) => word.posDetail.includes('固有名詞')) ? 'name' : 'unknown',
  };
}

export function glossPhrase(
  phrase: WorkingPhrase,
  context: GlossContext,
  before?: NounContext,
): GlossedPhrase {
  const { mods, adj } = phrase;
  const { zh, role } = glossHead(phrase, context, before);
  const isPast = mods.has('past');
  // A past state takes （以前） in front instead of 了 behind: `past` and `progressive` around 吃 give
  // （以前）正在吃.
  const isState = mods.has('copula') || mods.has('progressive');
  // The order here is the word order of the Chinese, and whatever is false or empty drops out at
  // the end. With `past`, `neg` and `want`, 去 becomes 没想去: the past turns 不 into 没, and the
  // negation keeps 了 away.
  const parts = [
    isPast && isState && '（以前）',
    mods.has('please') && '请',
    mods.has('seem') && '好像',
    mods.has('forbidden') && '别',
    mods.has('must') && '得',
    mods.has('may-not') && '不能',
    mods.has('may') && '可以',
    mods.has('need-not') && '不用',
    mods.has('neg') && (isPast || mods.has('progressive') ? '没' : '不'),
    mods.has('want') && '想',
    mods.has('causative') && '让',
    mods.has('passive') && '被',
    mods.has('progressive') && (mods.has('neg') ? '在' : '正在'),
    mods.has('copula') && !mods.has('seem') && !mods.has('look') && !adj && '是',
    zh,
    adj && '的',
    mods.has('look') && '的样子',
    mods.has('complete') ? '了（完了）' : isPast && !mods.has('neg') && !isState && '了',
    mods.has('volition') && '吧',
    phrase.tail,
  ];
  return { jp: phrase.jp, zh: parts.filter(Boolean).join(''), role };
}
