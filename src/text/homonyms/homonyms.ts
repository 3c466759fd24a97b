// no-i18n: Japanese words
// はしを わたる speaks of a bridge, and はしで たべる of chopsticks: which of the words that sound alike is
// meant where they stand in kana, their neighbours tell.
import { lazy } from '../../state/lazy';
import { hasKanji, isHiragana } from '../kana';
import generated from './homonyms.generated.json';

/** A word in its usual spelling, with what calls for it. */
export interface Homonym {
  readonly lemma: string;
  /** How clearly the text around a word calls for this one: 0 for not at all. */
  score(before: string, after: string): number;
}

const PARTICLE = '(?:から|まで|だけ|しか|さえ|より|って|[をがにではもとへのや、])';
const [FIRST_PARTICLE, LAST_PARTICLE] = [new RegExp(`^${PARTICLE}`), new RegExp(`${PARTICLE}$`)];
const MOST_PARTICLES = 2;
/** What stands between a word and the noun that it describes: ながい, さいた. */
const DESCRIBING = /(?:[いなのた]|る|て(?:い)?る|ん?だ)?$/;
const WORD_END = /^(?:$|[をがにはもでとへのやな、。！？]|から|まで|だ|って)/;
/** とり is none of ひとり, but まめ is in おまめ. */
const WORD_START = /(?:^|[^ぁ-ん]|[をがはもでとのにへいなるただてくよね])[おご]?$/;
const LONGEST_ENDING = 4;
const CLAUSE_END = /[。！？!?「」]/;

/** What tells a word: its neighbour more than another word of the clause, and a long one more than a short. */
export const NEAR = 3;
const [FAR, LETTER, EXACT] = [1, 0.1, 1];
const [LONGEST, CLEAR, SHORT] = [8, 3, 2];

/** いいことあった: no particle ends these. */
const NO_PARTICLE = /(?:こと|ひと|もっと|ずっと|ちょっと|きっと|やっと|ほんと)$/;

/** Words that call for another: whole ones, and beginnings of those that inflect. */
interface Partners {
  readonly whole: ReadonlySet<string>;
  readonly beginnings: ReadonlySet<string>;
  /** What stands right before it. */
  readonly openings: readonly string[];
}

function readPartners(texts: readonly string[]): Partners {
  const ending = (mark: string) =>
    texts.flatMap((text) => (text.endsWith(mark) ? [text.slice(0, -1)] : []));
  return {
    whole: new Set(ending('.')),
    beginnings: new Set(texts.filter((text) => !/[.~]$/.test(text))),
    openings: ending('~'),
  };
}

/** How long the partner is that begins there; 0 for none. */
function lengthFrom({ whole, beginnings }: Partners, text: string, start: number): number {
  for (let length = Math.min(LONGEST, text.length - start); length > 0; length--) {
    const piece = text.slice(start, start + length);
    if (beginnings.has(piece)) return length;
    if (whole.has(piece) && WORD_END.test(text.slice(start + length, start + length + 2)))
      return length;
  }
  return 0;
}

/** How long the partner is that ends there. */
function lengthUpTo({ whole, beginnings }: Partners, text: string): number {
  for (let length = Math.min(LONGEST, text.length); length > 0; length--) {
    const piece = text.slice(-length);
    const isKnown = beginnings.has(piece) || whole.has(piece);
    if (isKnown && (length > CLEAR || WORD_START.test(text.slice(0, -length).slice(-2)))) {
      return length;
    }
  }
  return 0;
}

/** The text, and what is left of it without one and without two particles. */
function withoutParticles(text: string, particle: RegExp): readonly string[] {
  const texts = [text];
  for (let left = MOST_PARTICLES; left > 0; left--) {
    const rest = texts.at(-1)?.replace(particle, '') ?? '';
    if (rest === texts.at(-1)) break;
    texts.push(rest);
  }
  return texts;
}

function lengthBeside(partners: Partners, before: string, after: string, isNoun: boolean): number {
  if (isNoun) {
    const behind = withoutParticles(after, FIRST_PARTICLE);
    return Math.max(
      lengthUpTo(partners, before.replace(DESCRIBING, '')),
      // やまの かみ: the の of すくいの is none of いのる.
      ...[lengthUpTo(partners, before)].filter(
        (length) => length > SHORT || !isHiragana(before.charAt(before.length - length - 1)),
      ),
      ...behind.map((text) => lengthFrom(partners, text, 0)),
      ...behind.map((text) => (/^[おご御]/.test(text) ? lengthFrom(partners, text, 1) : 0)),
    );
  }
  // かっている いぬ: the forms of the verb go on before the noun.
  const ending = Math.min(/^[ぁ-ん]*/.exec(after)?.[0].length ?? 0, LONGEST_ENDING);
  return Math.max(
    ...withoutParticles(before, LAST_PARTICLE).map((text) => lengthUpTo(partners, text)),
    ...Array.from({ length: ending + 1 }, (_, at) => lengthFrom(partners, after, at)),
  );
}

function isInClause(partners: Partners, text: string, isNoun: boolean): boolean {
  for (let at = 0; at < text.length; at++) {
    const length = lengthFrom(partners, text, at);
    const piece = text.slice(at, at + length);
    const isClear = length >= CLEAR || hasKanji(piece) || (!isNoun && partners.whole.has(piece));
    if (length > 0 && isClear && WORD_START.test(text.charAt(at - 1))) return true;
  }
  return false;
}

function readRow(row: string, isNoun: boolean): readonly [kana: string, Homonym] {
  const [kana = '', lemma = '', ...texts] = row.split(' ');
  const partners = lazy(() => readPartners(texts));
  return [
    kana,
    {
      lemma,
      score(before, after) {
        if (texts.length === 0) return 0;
        const its = partners();
        const opening = its.openings.find(
          (each) => before.endsWith(each) && !(each === 'と' && NO_PARTICLE.test(before)),
        );
        if (opening && opening.length > 1) return NEAR + EXACT;
        const beside = lengthBeside(its, before, after, isNoun);
        // をきる is about clothes, unless something is there to be cut.
        if (beside > 0 || opening) return NEAR + LETTER * beside;
        const clause = [before.split(CLAUSE_END).at(-1) ?? '', after.split(CLAUSE_END, 1)[0] ?? ''];
        return clause.some((text) => isInClause(its, text, isNoun)) ? FAR : 0;
      },
    },
  ];
}

const bySound = (rows: readonly string[], isNoun: boolean) =>
  Map.groupBy(
    rows.map((row) => readRow(row, isNoun)),
    ([kana]) => kana,
  );

export const homonymNouns = lazy(() => bySound(generated.nouns, true));

/** A verb or an adjective by what all its forms begin with. */
export const homonymVerbs = lazy(() =>
  Map.groupBy(
    generated.verbs.map((row) => readRow(row, false)),
    ([kana]) => kana.slice(0, -1),
  ),
);

/** The one that the text calls for most clearly; the first where it doesn't say. */
export function chooseHomonym(
  homonyms: readonly Homonym[],
  before: string,
  after: string,
): { readonly lemma: string; readonly score: number } | undefined {
  let best: { lemma: string; score: number } | undefined;
  for (const { lemma, score } of homonyms) {
    const its = score(before, after);
    if (!best || its > best.score) best = { lemma, score: its };
  }
  return best;
}

/** How most people write a word that stands in kana, where it is one of several that sound alike. */
export function usualHomonym(kana: string, isNoun: boolean): string | undefined {
  const homonyms = isNoun
    ? homonymNouns().get(kana)
    : homonymVerbs()
        .get(kana.slice(0, -1))
        ?.filter(([sound]) => sound === kana);
  return homonyms?.[0]?.[1].lemma;
}
