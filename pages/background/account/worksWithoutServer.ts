/** So long somebody stays signed in while the server can't confirm it: a week. */
export const WORKS_WITHOUT_SERVER_MS = 604_800_000;
