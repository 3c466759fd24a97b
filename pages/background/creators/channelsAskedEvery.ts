/** How often followed channels are asked for new videos. */
export const CHANNELS_ASKED_EVERY_MINUTES = 60;

/** A little less, since no clock is that exact. */
export const PAUSE_MS = (CHANNELS_ASKED_EVERY_MINUTES - 1) * 60_000;
