import { DAY_MS } from '../core/days';

/**
 * So long home offers what was neither opened nor marked as read. Older items count as read: nobody works
 * through the past of a new subscription.
 */
export const UNREAD_MS = 30 * DAY_MS;

/**
 * So long the learner is told of something new, and it is prepared unasked. Some feeds serve it a little
 * late.
 */
export const NEWS_MS = 3 * DAY_MS;
