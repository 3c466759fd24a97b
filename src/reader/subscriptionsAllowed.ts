/** How many subscriptions and followed channels are allowed, unless the account says otherwise. */
export const SUBSCRIPTIONS_ALLOWED = 50;
