/** A text that is one link worth previewing as a subscription. */
export const FEED_LINK = /^(https?|feed|podcast|pcast):\S+$/i;
