// no-i18n: study material: Japanese grammar and its Chinese glosses
import { isPos, type Token } from '../token';
import { COLLOCATION_ROWS } from './collocationRows';

/** A verb whose Chinese depends on the noun it goes with. */
export interface Collocation {
  /** ~代 stands for every noun that ends so. */
  readonly nouns: readonly string[];
  readonly verbs: readonly string[];
  /** Only after one of these particles. */
  readonly particles?: readonly string[];
  readonly zh: string;
  /** The Chinese stands for the noun as well. */
  readonly whole?: boolean;
}

const words = (text: string | undefined) => text?.trim().split(/\s+/).filter(Boolean) ?? [];

export const COLLOCATIONS: readonly Collocation[] = COLLOCATION_ROWS.trim()
  .split('\n')
  .map((row) => {
    const [nouns, verbs, particles, chinese = ''] = row.split('/');
    const after = words(particles);
    const zh = chinese.trim();
    return {
      nouns: words(nouns),
      verbs: words(verbs),
      ...(after.length > 0 && { particles: after }),
      zh: zh.replace(/^\*/, ''),
      ...(zh.startsWith('*') && { whole: true }),
    };
  });

interface Partner {
  /** 残業代 is cut in two: the last piece, and all of it. */
  readonly nouns: readonly string[];
  readonly particle?: string;
}

const isBetween = (token: Token | undefined) =>
  isPos(token, '副詞', '名詞-副詞可能') || (isPos(token, '形容詞') && token?.conj === '連用テ接続');

const MOST_PARTNERS = 3;

function nounsUpTo(tokens: readonly Token[], last: number): readonly string[] {
  let first = last;
  while (isPos(tokens[first - 1], '名詞') && !isPos(tokens[first - 1], '名詞-副詞可能')) first--;
  const pieces = tokens.slice(first, last + 1).map(({ surface }) => surface);
  return pieces.map((_, from) => pieces.slice(from).join('')).reverse();
}

/** 予約、取れた？ and 電話には絶対に出ない; and 仇は in 仇は俺が取る, where 俺が stands nearer. */
function partnersBefore(tokens: readonly Token[], at: number): readonly Partner[] {
  const partners: Partner[] = [];
  let end = at - 1;
  while (partners.length < MOST_PARTNERS) {
    while (isBetween(tokens[end])) end--;
    const isApart = tokens[end]?.surface === '、';
    if (isApart) end--;
    const isTopic =
      /^[はも]$/.test(tokens[end]?.surface ?? '') && isPos(tokens[end - 1], '助詞-格助詞');
    if (isTopic) end--;
    const found = isPos(tokens[end], '助詞') ? tokens[end]?.surface : undefined;
    const isFarther = partners.length > 0;
    // お風呂、先に入って: what the line is about.
    const isTopicAlone = isFarther && isApart && found === undefined;
    if (isFarther && !isTopicAlone && !isPos(tokens[end], '助詞-格助詞', '助詞-係助詞')) break;
    if (found !== undefined) end--;
    if (!isPos(tokens[end], '名詞')) break;
    const particle = isTopicAlone ? 'は' : found;
    partners.push({ nouns: nounsUpTo(tokens, end), ...(particle !== undefined && { particle }) });
    while (isPos(tokens[end], '名詞', '接頭詞')) end--;
  }
  return partners;
}

/** 撮った写真 and 高い国際電話 */
function partnerAfter(tokens: readonly Token[], at: number): Partner | undefined {
  let next = at + 1;
  while (isPos(tokens[next], '助動詞', '動詞-非自立', '動詞-接尾', '助詞-接続助詞')) next++;
  if (isPos(tokens[next - 1], '助詞') || /^連用/.test(tokens[next - 1]?.conj ?? ''))
    return undefined;
  if (!isPos(tokens[next], '名詞') || isPos(tokens[next], '名詞-非自立')) return undefined;
  while (isPos(tokens[next + 1], '名詞')) next++;
  return { nouns: nounsUpTo(tokens, next) };
}

const isNamed = ({ nouns }: Collocation, noun: string) =>
  nouns.some((each) => (each.startsWith('~') ? noun.endsWith(each.slice(1)) : each === noun));

const byVerb = new Map<string, Collocation[]>();
for (const row of COLLOCATIONS) {
  for (const verb of row.verbs) byVerb.set(verb, [...(byVerb.get(verb) ?? []), row]);
}

const TOPICS = ['は', 'も', 'って', 'しか', 'だけ', 'なんて'];

/**
 * Whether the verb can have this particle here; 電話は stands for 電話が or 電話を.
 *
 * @param nearer The particles of the nouns in between: in 彼女は仕事ができる nobody gets a girlfriend.
 */
function fits(
  { particles }: Collocation,
  particle: string | undefined,
  nearer: readonly (string | undefined)[],
): boolean {
  if (particle === undefined || particles?.includes(particle)) return true;
  if (TOPICS.includes(particle)) {
    return ['が', 'を'].some(
      (each) => !nearer.includes(each) && (!particles || particles.includes(each)),
    );
  }
  const usual = nearer.length > 0 ? ['を', 'が'] : ['を', 'が', 'に', 'で'];
  return !particles && usual.includes(particle) && !nearer.includes(particle);
}

/**
 * What a verb or an adjective means with its noun: 電話をかける hangs up nothing. The particle may be
 * missing.
 */
export function glossWithNoun(tokens: readonly Token[], at: number): string | undefined {
  const verb = tokens[at];
  if (!verb || !isPos(verb, '動詞', '形容詞')) return undefined;
  const rows = byVerb.get(verb.lemma);
  if (!rows) return undefined;
  const before = partnersBefore(tokens, at);
  const after = partnerAfter(tokens, at);
  const partners = [...before, ...(after ? [after] : [])];
  for (const [nearer, { nouns, particle }] of partners.entries()) {
    const taken = before.slice(0, nearer).map((partner) => partner.particle);
    for (const noun of nouns) {
      const found = rows.find(
        (row) =>
          isNamed(row, noun) &&
          fits(row, particle, taken) &&
          // 強い酒 is no 酒に強い.
          (nouns !== after?.nouns || isPos(verb, '動詞') || row.particles?.join('') !== 'に'),
      );
      if (found) return found.zh;
    }
  }
  return undefined;
}
