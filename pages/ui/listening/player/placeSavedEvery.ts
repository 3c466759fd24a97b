/** Seconds between two saved positions while it plays. */
export const PLACE_SAVED_EVERY_SEC = 15;
