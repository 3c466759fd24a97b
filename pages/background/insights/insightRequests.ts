/*
 * Builds the table of handlers for usage messages and for recommended channels. Names are checked
 * against the known lists inside the handlers, and an unknown one gets BAD_REQUEST. Optional
 * fields are only tidied, so a bad code or platform doesn't cost the count. Usage handlers answer
 * before anything is stored, while the channel handlers return the promise of the load.
 */
import {
  CODE_PATTERN,
  INSIGHT_ACTIONS,
  INSIGHT_ERRORS,
  PLATFORM_PATTERN,
} from '../../../src/insights';
import { isOneOf } from '../../../src/outsideData/checks';
import { isStudyLang } from '../../../src/settings/langPacks';
import { BAD_REQUEST, forOwnInterface, type RequestTable } from '../routeMessages';
import type { Insights } from './insights';
import type { Recommendations } from './recommendedChannels';

/**
 * A longer time isn't cut to this limit but read as 0: 600_001 leaves the action counted without a
 * duration.
 */
const LONGEST_MS = 600_000;

/** A number above 0 and not above the most, rounded; else another one. */
const readAmount = (value: unknown, most: number, otherwise: number) =>
  typeof value === 'number' && value > 0 && value <= most ? Math.round(value) : otherwise;

const readText = (value: unknown, longest: number) =>
  typeof value === 'string' && value !== '' ? value.slice(0, longest) : undefined;

const readMatching = (value: unknown, pattern: RegExp) =>
  typeof value === 'string' && pattern.test(value) ? value : undefined;

export const insightRequests = (
  insights: Insights,
  recommendations: Recommendations,
): RequestTable =>
  forOwnInterface({
    TELEMETRY_ACTION({ name, n, code, platform, ms }) {
      // This also narrows name to the type that bump takes.
      if (!isOneOf(INSIGHT_ACTIONS, name)) return BAD_REQUEST;
      const parts = {
        code: readMatching(code, CODE_PATTERN),
        platform: readMatching(platform, PLATFORM_PATTERN),
      };
      void insights.bump(name, readAmount(n, 1000, 1), parts, readAmount(ms, LONGEST_MS, 0));
      return { ok: true };
    },
    TELEMETRY_ERROR({ name, code }) {
      if (!isOneOf(INSIGHT_ERRORS, name)) return BAD_REQUEST;
      void insights.error(name, readText(code, 40));
      return { ok: true };
    },
    TELEMETRY_ACTIVATE({ platform }) {
      void insights.activate(readText(platform, 20));
      return { ok: true };
    },
    RECS_LANGS: recommendations.langs,
    // Both values end up in a server address, so they must be known languages first.
    RECS_CHANNELS: ({ lang, ui }) =>
      isStudyLang(lang) && isOneOf(['zh', 'en'], ui)
        ? recommendations.channels(lang, ui)
        : BAD_REQUEST,
  });
