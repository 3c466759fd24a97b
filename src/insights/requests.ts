import { fromOwnInterface, unchecked } from '../background/request';
import { isOneOf } from '../outsideData/checks';
import {
  INSIGHT_ACTIONS,
  INSIGHT_ERRORS,
  type InsightAction,
  type InsightError,
} from './usageNames';

const isAction = (value: unknown): value is InsightAction => isOneOf(INSIGHT_ACTIONS, value);
const isError = (value: unknown): value is InsightError => isOneOf(INSIGHT_ERRORS, value);

/** No action takes longer. */
export const LONGEST_ACTION_MS = 600_000;

/** What is wrong with a detail costs only the detail. */
const detail = unchecked<string | undefined>();
const amount = unchecked<number | undefined>();

/** What pages count for the anonymous usage statistics. */
export const insightRequests = {
  action: fromOwnInterface('TELEMETRY_ACTION', {
    name: isAction,
    n: amount,
    code: detail,
    platform: detail,
    ms: amount,
  }),
  error: fromOwnInterface('TELEMETRY_ERROR', { name: isError, code: detail }),
  /** The learner studies for the first time. */
  activate: fromOwnInterface('TELEMETRY_ACTIVATE', { platform: detail }),
};
