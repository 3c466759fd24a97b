// A rules file as the server sends it: signed, with a header around the rules document.

import { bytesOfBase64 } from '../../bytes/base64';
import { isRecord } from '../../outsideData/checks';
import { deployment } from '../../settings/serversAndAddresses';
import type { RulesChecks } from './rulesDocument';
import { RulesRejected } from './rulesRejected';
import { validateChecks } from './validateChecks';

/** The JSON document that the server sends. */
export interface RulesEnvelope {
  /** Names the signing key. */
  readonly kid: string;
  /** The JSON text of the rules file. */
  readonly payload: string;
  /** Base64 of the signature over the payload's UTF-8 bytes: ECDSA P-256 with SHA-256, r‖s. */
  readonly sig: string;
}

export interface RulesHeader {
  readonly format: 1;
  /** The engine generation that the rules need. */
  readonly engine: number;
  readonly rev: number;
  readonly publishedAt: string;
  readonly summary: string;
  readonly checks: RulesChecks;
}

export const RULES_PUBLIC_KEYS = deployment.rulesPublicKeys;

const SIGNATURE = { name: 'ECDSA', hash: 'SHA-256' } as const;

/** Opens a signed envelope `{kid, payload, sig}`. Fails with `RulesRejected`. */
export async function openRulesEnvelope(
  envelope: unknown,
  keys: Readonly<Record<string, string>>,
): Promise<RulesHeader> {
  if (!isEnvelope(envelope)) throw new RulesRejected('规则文件不是信封格式');
  const { kid, payload, sig } = envelope;
  const key = Object.hasOwn(keys, kid) ? keys[kid] : undefined;
  if (!key) throw new RulesRejected('不认识的签名钥匙');
  if (!(await isSignedBy(key, payload, sig))) throw new RulesRejected('规则文件的签名验不过');

  const header = parseRulesHeader(payload);
  return { ...header, checks: validateChecks(header.checks) };
}

const isEnvelope = (value: unknown): value is RulesEnvelope =>
  isRecord(value) &&
  [value.kid, value.payload, value.sig].every((text) => typeof text === 'string');

async function isSignedBy(key: string, payload: string, signature: string): Promise<boolean> {
  try {
    const publicKey = await crypto.subtle.importKey(
      'spki',
      bytesOfBase64(key),
      { name: 'ECDSA', namedCurve: 'P-256' },
      false,
      ['verify'],
    );
    const text = new TextEncoder().encode(payload);
    return await crypto.subtle.verify(SIGNATURE, publicKey, bytesOfBase64(signature), text);
  } catch {
    return false;
  }
}

/** The header of a payload; its `checks` are still whatever the file holds. */
function parseRulesHeader(
  payload: string,
): Omit<RulesHeader, 'checks'> & { readonly checks: unknown } {
  let file: unknown;
  try {
    file = JSON.parse(payload);
  } catch {
    throw new RulesRejected('规则文件解析不了');
  }
  if (!isRecord(file)) throw new RulesRejected('规则文件格式不对');
  const { format, engine, rev, publishedAt, summary, checks } = file;
  if (format !== 1) throw new RulesRejected('规则文件的格式版本不认识');
  if (!isInteger(engine)) throw new RulesRejected('规则文件缺少引擎号');
  if (!isInteger(rev) || rev < 1) throw new RulesRejected('规则文件缺少版本号');
  if (typeof publishedAt !== 'string' || typeof summary !== 'string') {
    throw new RulesRejected('规则文件缺少发布日期或说明');
  }
  return { format, engine, rev, publishedAt, summary, checks };
}

const isInteger = (value: unknown): value is number => Number.isInteger(value);

/** Whether the file brings something new that was not found bad. */
export function isRulesRevUsable(
  { engine, rev }: Pick<RulesHeader, 'engine' | 'rev'>,
  known: { readonly engine: number; readonly minRev: number; readonly badRev: number | null },
): boolean {
  if (engine > known.engine) throw new RulesRejected('规则文件的引擎号比插件新');
  return rev > known.minRev && rev !== known.badRev;
}
