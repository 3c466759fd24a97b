/*
 * Turns three kinds of usage messages into calls of Insights. Unsuitable optional fields are
 * replaced or left out instead of failing the message. The handlers answer at once and don't wait
 * for the counting.
 */
import {
  CODE_PATTERN,
  insightRequests,
  LONGEST_ACTION_MS,
  PLATFORM_PATTERN,
} from '../../../src/insights';
import { type Answers, answersTo } from '../routeMessages';
import type { Insights } from './insights';

/** A number above 0 and not above the most, rounded; else another one. */
const readAmount = (value: unknown, most: number, otherwise: number) =>
  typeof value === 'number' && value > 0 && value <= most ? Math.round(value) : otherwise;

const readText = (value: unknown, longest: number) =>
  typeof value === 'string' && value !== '' ? value.slice(0, longest) : undefined;

/**
 * Unlike readText, which shortens, this drops a value that doesn't match as a whole.
 */
const readMatching = (value: unknown, pattern: RegExp) =>
  typeof value === 'string' && pattern.test(value) ? value : undefined;

export const insightAnswers = (insights: Insights): Answers =>
  answersTo(insightRequests, {
    action({ name, n, code, platform, ms }) {
      const parts = {
        code: readMatching(code, CODE_PATTERN),
        platform: readMatching(platform, PLATFORM_PATTERN),
      };
      // An n of 1001 is out of range and counts as 1. A time above the limit becomes 0, so the
      // action still counts, but without a duration.
      void insights.bump(name, readAmount(n, 1000, 1), parts, readAmount(ms, LONGEST_ACTION_MS, 0));
      return { ok: true };
    },
    error({ name, code }) {
      void insights.error(name, readText(code, 40));
      return { ok: true };
    },
    activate({ platform }) {
      void insights.activate(readText(platform, 20));
      return { ok: true };
    },
  });
