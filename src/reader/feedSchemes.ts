/** In links of web pages that want to be opened by a program for podcasts. */
const SCHEMES = 'feed|podcast|pcast';

export const FEED_URL = new RegExp(`^(?:${SCHEMES}):`, 'i');

/** Any address that may lead to a feed. */
export const FEED_LINK = new RegExp(`^(?:https?|${SCHEMES}):\\S+$`, 'i');

const SCHEME = new RegExp(`^(?:${SCHEMES}):(?://)?`, 'i');
export const withoutFeedScheme = (link: string): string => link.replace(SCHEME, '');
