// no-i18n: Japanese particles
import { isPos, type Token } from '../../token';
import type { ParticleUse } from '../particles';
import { deUse } from './deUse';
import { niUse } from './niUse';
import { woUse } from './woUse';

/** What に, で or を means here, where the words around it tell. */
export function caseParticleUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const token = tokens[at];
  if (token?.surface === 'に' && isPos(token, '助詞')) return niUse(tokens, at);
  if (token?.surface === 'を') return woUse(tokens, at);
  return token?.surface === 'で' && isPos(token, '助詞-格助詞') ? deUse(tokens, at) : undefined;
}
