// The words of the usage statistics. The server knows them too: they never change their meaning.
import { isOneOf } from '../outsideData/checks';

export const INSIGHT_ACTIONS = [
  'subtitle_seen',
  'lookup',
  'saved_word',
  'practice_pass',
  'dictation_pass',
  'flow_cue_done',
  'flow_complete',
  'watch_time',
  'feature',
  'setting',
  'float',
  'login',
  'screen',
  'creators_open',
  'creators_add',
  'creators_remove',
  'creators_undo',
  'creators_click',
  'creators_full',
] as const;
export type InsightAction = (typeof INSIGHT_ACTIONS)[number];

export const INSIGHT_ERRORS = [
  'tokenize_failed',
  'captions_missing',
  'translate_failed',
  'tts_failed',
  'sync_failed',
  'js_error',
  'transcribe_failed',
  'download_failed',
  'play_failed',
  'login_failed',
  'crash',
] as const;
export type InsightError = (typeof INSIGHT_ERRORS)[number];

/**
 * Ties each kind to the names it may carry; the kinds' type and list are both derived from these
 * keys.
 */
const NAMES = {
  activate: ['first_use'],
  heartbeat: ['daily'],
  action: INSIGHT_ACTIONS,
  error: INSIGHT_ERRORS,
} as const;
export type InsightKind = keyof typeof NAMES;
export const INSIGHT_KINDS = Object.keys(NAMES) as readonly InsightKind[];

/**
 * The kind is checked first, since only a known one can look up its names in `NAMES`.
 */
export const isKnownInsightName = (kind: string, name: string): boolean =>
  isOneOf(INSIGHT_KINDS, kind) && isOneOf<string>(NAMES[kind], name);

/**
 * Neither pattern admits "|", which separates the parts of a counter key, so a valid part can't
 * split one.
 */
export const CODE_PATTERN = /^[A-Za-z0-9_.>:-]{1,40}$/;
export const PLATFORM_PATTERN = /^[a-z]{1,20}$/;

interface CounterParts {
  readonly platform?: string;
  readonly code?: string;
}

/**
 * A missing part becomes an empty text, which neither pattern matches, so missing and malformed
 * parts both end up empty.
 */
const matching = (pattern: RegExp, text = '') => (pattern.test(text) ? text : '');

/** What an action is counted under: its name, or "name|platform|code". Other parts are dropped. */
export function counterKey(name: InsightAction, parts: CounterParts): string {
  const platform = matching(PLATFORM_PATTERN, parts.platform);
  const code = matching(CODE_PATTERN, parts.code);
  // Both bars are written even if one part is empty, so position tells them apart: a code alone
  // gives "lookup||ja>zh".
  return platform || code ? `${name}|${platform}|${code}` : name;
}

/**
 * Reads back what `counterKey` writes, but more strictly: a malformed part refuses the whole key
 * here, where `counterKey` merely drops it.
 */
export function parseCounterKey(
  key: string,
): ({ readonly name: InsightAction } & CounterParts) | undefined {
  // A bare name gets two empty parts; a fourth part lands in `rest` and makes the key invalid.
  const [name, platform = '', code = '', ...rest] = key.split('|');
  if (rest.length > 0 || !isOneOf(INSIGHT_ACTIONS, name)) return undefined;
  if (platform && !PLATFORM_PATTERN.test(platform)) return undefined;
  if (code && !CODE_PATTERN.test(code)) return undefined;
  return { name, ...(platform && { platform }), ...(code && { code }) };
}
