// The downloaded rules as both pages find them in the store.

import { isRecord } from '../../outsideData/checks';
import { storageItem } from '../../storage/storageItem';
import { BUILTIN_RULES_INFO } from './builtin';
import type { RulesChecks } from './rulesDocument';

/** The engine generation of this application. */
export const RULES_ENGINE = 3;

export interface RulesInfo {
  readonly rev: number;
  readonly engine: number;
  readonly publishedAt: string;
  readonly summary: string;
}

export interface ActiveRules extends RulesInfo {
  readonly checks: RulesChecks;
}

export interface RulesStatus {
  readonly state: 'ok' | 'checking' | 'offline' | 'rejected';
  readonly rev: number;
  readonly publishedAt: string;
  readonly summary: string;
  readonly source: 'bundled' | 'online';
  /** Milliseconds; null before the first check, or while nothing was ever downloaded. */
  readonly checkedAt: number | null;
  readonly updatedAt: number | null;
  /** Why the state is `offline` or `rejected`. */
  readonly reason?: string;
}

export const rulesActive = storageItem<unknown>('local:rulesActive', { fallback: null });
export const rulesStatus = storageItem<RulesStatus | null>('local:rulesStatus', { fallback: null });
/** A downloaded revision that broke the analysis. */
export const rulesBadRev = storageItem<unknown>('local:rulesBadRev', { fallback: null });

export const readBadRev = (value: unknown): number | null =>
  Number.isInteger(value) ? (value as number) : null;

/** A stored pack that is newer than the built-in rules and fits the engine; its rules unchecked. */
export function readActiveRules(
  value: unknown,
  badRev: number | null,
  bundled: RulesInfo = BUILTIN_RULES_INFO,
): (RulesInfo & { readonly checks: Record<string, unknown> }) | null {
  if (!isRecord(value)) return null;
  const { rev, engine, publishedAt, summary, checks } = value;
  const isUsable =
    Number.isInteger(rev) &&
    (rev as number) >= 1 &&
    (rev as number) > bundled.rev &&
    rev !== badRev &&
    Number.isInteger(engine) &&
    (engine as number) <= RULES_ENGINE &&
    typeof publishedAt === 'string' &&
    typeof summary === 'string' &&
    isRecord(checks);
  return isUsable ? (value as unknown as ReturnType<typeof readActiveRules>) : null;
}
