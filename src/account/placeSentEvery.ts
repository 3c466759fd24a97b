/** While something plays its place changes all the time; the account's other machines get it so often. */
export const PLACE_SENT_EVERY_MS = 60_000;
