import { backgroundRequest, done } from '../background/backgroundRequest';
import type { InsightAction, InsightError } from './names';

/** What pages count for the anonymous usage statistics. */
export const insightRequests = {
  action: backgroundRequest<
    { name: InsightAction; code?: string; platform?: string; ms?: number },
    true
  >('TELEMETRY_ACTION', done),
  error: backgroundRequest<{ name: InsightError; code?: string }, true>('TELEMETRY_ERROR', done),
  /** The learner studies for the first time. */
  activate: backgroundRequest<{ platform: string }, true>('TELEMETRY_ACTIVATE', done),
};
