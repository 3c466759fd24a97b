// What is downloaded and written down before anybody asks for it.

import { DAY_MS } from '../core/days';

/** Whether new episodes of a show are, from subscribing on. The learner can switch it off there. */
export const PREPARED_FROM_SUBSCRIBING = true;

/** So long after something of a show was opened, its new episodes are. */
export const PREPARED_SINCE_OPENED_MS = 14 * DAY_MS;

/** How many new episodes at once, until there is room for more. */
export const NEW_PREPARED_AT_ONCE = 3;

/** How many episodes of the queue, before their turn. */
export const PREPARED_AHEAD = 2;
