// no-i18n: Japanese particles
import { isPos, type Token } from '../../token';
import type { ParticleUse } from '../particles';
import { deUse } from './deUse';
import { gaUse } from './gaUse';
import { meaning, PLACE } from './meaning';
import { niUse } from './niUse';
import { isPlace } from './placesAndTimes';
import { woUse } from './woUse';

/** 夢でまた逢えたら: the analyser takes this で for a form of だ. */
const isMisread = (tokens: readonly Token[], at: number) =>
  isPos(tokens[at], '助動詞') &&
  isPos(tokens[at - 1], '名詞') &&
  !isPos(tokens[at - 1], '名詞-形容動詞語幹', '名詞-非自立', '名詞-ナイ形容詞語幹') &&
  (isPos(tokens[at + 1], '動詞-自立', '副詞', '接続詞', '名詞', '連体詞')
    ? !/^(?:ある|ござる|いらっしゃる|いる)$/.test(tokens[at + 1]?.lemma ?? '')
    : isPlace(tokens[at - 1]) && isPos(tokens[at + 1], '助詞-終助詞'));

/** What に, で, を or が means here, where the words around it tell. */
export function caseParticleUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const token = tokens[at];
  if (token?.surface === 'に' && isPos(token, '助詞')) return niUse(tokens, at);
  if (token?.surface === 'を') return woUse(tokens, at);
  if (token?.surface === 'が' && isPos(token, '助詞-格助詞')) return gaUse(tokens, at);
  const isDe = token?.surface === 'で' && (isPos(token, '助詞-格助詞') || isMisread(tokens, at));
  return isDe ? (deUse(tokens, at) ?? meaning('在', PLACE)) : undefined;
}
