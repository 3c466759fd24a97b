// What is downloaded and written down before anybody asks for it.

import { DAY_MS } from '../core/days';

/** So long after something of a show was opened, its new episodes are. */
export const PREPARED_SINCE_OPENED_MS = 14 * DAY_MS;
/** What the settings say of it, with the time in words. */
export const PREPARED_HELP =
  '最近两周打开过的源，有新内容就先下载、转写好。本地转写要先下好本地模型。';

/** How many new episodes at once, until there is room for more. */
export const NEW_PREPARED_AT_ONCE = 3;

/** How many episodes of the queue, before their turn. */
export const PREPARED_AHEAD = 2;
