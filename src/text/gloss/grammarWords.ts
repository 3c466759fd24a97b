// no-i18n: study material: Japanese grammar and its Chinese glosses
// The Chinese of particles, and what auxiliaries add to a phrase.

const glosses = (text: string): ReadonlyMap<string, string> =>
  new Map(
    text
      .trim()
      .split(/\s+/)
      .map((row) => row.split('=') as [string, string]),
  );

/** Case and adverbial particles. */
export const PARTICLES = glosses(`
  は=主题 が=主语 を=把 に=向/在 で=用/在 と=和 も=也 の=的 へ=往 から=从 まで=到 より=比 や=和 か=或
  とか=之类 など=等 なんて=之类 なんか=之类 だけ=只 しか=只 ばかり=光是 ほど=程度 くらい=大约 ぐらい=大约
  さえ=连 こそ=正是 でも=即使 って=（说是） ってば=（说是）
`);

export const CONJUNCTIVE_PARTICLES = glosses(`
  ので=的原因 から=的原因 のに=却 けど=但是 けれど=但是 けれども=但是 が=但是 ば=的话 ながら=一边 し=而且
`);

export const FINAL_PARTICLES = glosses('か=吗 かい=吗 かな=吗');

export type Modifier =
  | 'past'
  | 'copula'
  | 'progressive'
  | 'please'
  | 'seem'
  | 'want'
  | 'neg'
  | 'causative'
  | 'passive'
  | 'look'
  | 'complete'
  | 'volition'
  | 'ignore';

const AUXILIARIES: Readonly<Record<Modifier, string>> = {
  copula: 'だ です',
  past: 'た',
  ignore: 'ます',
  neg: 'ない ぬ ん ず まい',
  passive: 'れる られる',
  causative: 'せる させる',
  want: 'たい',
  seem: 'らしい みたい よう',
  look: 'そう',
  volition: 'う',
  progressive: 'いる てる でる',
  complete: 'しまう ちゃう じゃう',
  please: 'くださる 下さる',
};

const MODIFIERS: ReadonlyMap<string, Modifier> = new Map(
  Object.entries(AUXILIARIES).flatMap(([modifier, lemmas]) =>
    lemmas.split(' ').map((lemma): [string, Modifier] => [lemma, modifier as Modifier]),
  ),
);

export const modifierOf = ({ lemma, surface }: { lemma: string; surface: string }): Modifier =>
  MODIFIERS.get(lemma) ?? MODIFIERS.get(surface) ?? 'ignore';
