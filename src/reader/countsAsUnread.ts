import { DAY_MS } from '../core/days';

/** Older items count as read: nobody works through the past of a new subscription. */
export const UNREAD_MS = 30 * DAY_MS;
