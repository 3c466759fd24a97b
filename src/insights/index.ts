export { browserFamily, clientVersionTag, deviceOsOf } from './client';
export {
  cleanInsightEvents,
  type InsightEvent,
  MAX_INSIGHT_MS,
  validateInsightEvent,
} from './events';
export { insightRequests, LONGEST_ACTION_MS } from './requests';
export { createScreenTimer, type ScreenTimer, screenName } from './screenTimer';
export {
  CODE_PATTERN,
  counterKey,
  type InsightAction,
  type InsightError,
  PLATFORM_PATTERN,
  parseCounterKey,
} from './usageNames';
