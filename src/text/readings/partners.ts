// What stands with a verb in its sentence: what it does, is done to, describes or goes to.
import { isPos, type Token } from '../token';
import type { Condition } from './conditions';

const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

export const FARTHEST_PARTNER = 8;

/** The noun that belongs to the verb at `at`: what it does, or what is done to it. */
export function partnerOf(
  tokens: readonly Token[],
  at: number,
): { noun: string; particle: string } {
  const none = { noun: '', particle: '' };
  const neighbour = tokens[at - 1];
  if (isPos(neighbour, '名詞')) return { noun: neighbour?.surface ?? '', particle: '' };
  for (let before = at - 1; before > 0 && at - before <= FARTHEST_PARTNER; before--) {
    const { pos, surface } = tokens[before] as Token;
    if (pos === '記号' && surface !== '、') return none;
    if (pos === '助詞' && /^[がはもを]$/.test(surface)) {
      return { noun: tokens[before - 1]?.surface ?? '', particle: surface };
    }
  }
  return none;
}

const whenPartner =
  (isRight: (particle: string) => boolean) =>
  (nouns: string): Condition => {
    const known = words(nouns);
    return (tokens, at) => {
      // 火 止めて！ But a comma parts them: 外は雨、降りたくない.
      const isApart = tokens[at - 1]?.surface.trim() === '' && isPos(tokens[at - 2], '名詞');
      const { noun, particle } = partnerOf(tokens, isApart ? at - 1 : at);
      return isRight(particle) && known.has(noun);
    };
  };

/** Whether the verb has one of these nouns, in whatever way. */
export const isPartner = whenPartner(() => true);
export const isSubject = whenPartner((particle) => particle !== 'を');
export const isObject = whenPartner((particle) => particle === 'を' || particle === '');

export const hasObject: Condition = (tokens, at) => partnerOf(tokens, at).particle === 'を';

export const isAlone: Condition = (tokens, at) => {
  const { noun, particle } = partnerOf(tokens, at);
  return noun === '' && particle === '';
};

/** The noun that the verb tells something about: 抱いていた夢. */
export function describedBy(tokens: readonly Token[], at: number): string {
  let after = at + 1;
  while (isPos(tokens[after], '助動詞', '助詞-接続助詞', '動詞-非自立', '動詞-接尾')) after++;
  return after > at + 1 ? (tokens[after]?.surface ?? '') : '';
}

export const describes = (nouns: string): Condition => {
  const known = words(nouns);
  return (tokens, at) => known.has(describedBy(tokens, at));
};

/** Where one goes to or what one goes into: 学校 in 学校に(は)通う. */
export function goalOf(tokens: readonly Token[], at: number): string {
  const particle = /^[はも]$/.test(tokens[at - 1]?.surface ?? '') ? at - 2 : at - 1;
  return tokens[particle]?.surface === 'に' ? (tokens[particle - 1]?.surface ?? '') : '';
}

/** Where one goes along: 道を行く is いく. What else is を行う is done. */
export const PATHS = words(
  '道 大通り 表通り 裏通り 裏道 下道 海岸 浜辺 道路 先 上 前 後 中 横 間 下 通り 街道 夜道 山道 坂 坂道 橋 海 空 波 線路 トンネル 地 裏 最先端 外 野 川',
);
