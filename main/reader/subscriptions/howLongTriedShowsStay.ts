import { DAY_MS } from '../../../src/core/days';

/** How long a show is kept that was only looked into, and never subscribed to. */
export const TRIED_KEPT_MS = 30 * DAY_MS;
