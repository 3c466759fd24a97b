// no-i18n: the analyser's parts of speech
// Roughly what nouns stand for and what verbs do, as far as particles ask: 犬に噛まれる is bitten by an
// animal, and に goes with what moves as "to".
import { lazy } from '../../state/lazy';
import { isPos, type Token } from '../token';
import generated from './meaningKinds.generated.json';

export type NounKind = keyof typeof generated.nouns;
export type VerbKind = keyof typeof generated.verbs;

function readKinds<Kind extends string>(rows: Readonly<Record<Kind, string>>) {
  return new Map(
    Object.entries<string>(rows).flatMap(([kind, words]) =>
      words.split(' ').map((word): [string, Kind] => [word, kind as Kind]),
    ),
  );
}

const nouns = lazy(() => readKinds(generated.nouns));
const verbs = lazy(() => readKinds(generated.verbs));

/** 名詞 that are names tell by themselves what they stand for. */
const NAMES: readonly (readonly [pos: string, kind: NounKind])[] = [
  ['名詞-固有名詞-人名', 'person'],
  ['名詞-接尾-人名', 'person'],
  ['名詞-固有名詞-地域', 'place'],
  ['名詞-接尾-地域', 'place'],
  ['名詞-固有名詞-組織', 'group'],
];

export function nounKind(token: Token | undefined): NounKind | undefined {
  if (!token || !isPos(token, '名詞')) return undefined;
  return (
    NAMES.find(([pos]) => isPos(token, pos))?.[1] ??
    nouns().get(token.lemma) ??
    nouns().get(token.surface)
  );
}

/** Also of what is done with する: 到着. */
export const verbKind = (token: Token | undefined): VerbKind | undefined =>
  isPos(token, '動詞', '名詞-サ変接続') ? verbs().get(token?.lemma ?? '') : undefined;
