/** A free translator is tried once more. */
export const RETRY_MS = 1500;

/** Once it was out of reach, the next lines don't wait for it. */
export const OFFICIAL_REST_MS = 60_000;

/** The user's own service refused the key, or its money or allowance is used up. */
export const REFUSALS = [401, 402, 429];

export const REFUSED_REST_MS = 60_000;
