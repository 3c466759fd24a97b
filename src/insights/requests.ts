import { done, serviceRequest } from '../background/serviceRequest';
import type { InsightAction, InsightError } from './names';

/** What pages count for the anonymous usage statistics. */
export const insightRequests = {
  action: serviceRequest<
    { name: InsightAction; code?: string; platform?: string; ms?: number },
    true
  >('TELEMETRY_ACTION', done),
  error: serviceRequest<{ name: InsightError; code?: string }, true>('TELEMETRY_ERROR', done),
  /** The learner studies for the first time. */
  activate: serviceRequest<{ platform: string }, true>('TELEMETRY_ACTIVATE', done),
};
