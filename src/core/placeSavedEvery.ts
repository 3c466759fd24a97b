// How often the place is saved that something has come to: so much is played or read again at most,
// should the application end at once.

export const PODCAST_PLACE_SAVED_EVERY_SEC = 15;
export const VIDEO_PLACE_SAVED_EVERY_MS = 10_000;
export const FILM_PLACE_SAVED_EVERY_MS = 5000;
export const ARTICLE_PLACE_SAVED_EVERY_MS = 5000;

/** While something plays its place changes all the time; the account's other machines get it so often. */
export const PLACE_SENT_EVERY_MS = 60_000;
