// How long translators are waited for, and when they are asked again.

import { MtHttpError } from '../../../src/translation';

/** A translator that hasn't answered by then counts as out of reach. */
export const TRANSLATOR_LIMIT_SECONDS = 15;
export const noAnswer = () =>
  new MtHttpError(`服务没有响应（${TRANSLATOR_LIMIT_SECONDS} 秒超时）`, 0);

/** The product's own translator takes many lines at once. This leaves the free ones time for them. */
export const OFFICIAL_LIMIT_MS = 15_000;
/** Once it was out of reach, the next lines don't wait for it. */
export const OFFICIAL_REST_MS = 60_000;

/** The user's own service is tried once more where it was busy or broken. */
export const RETRY_MS = 1500;
/** It refused the key, or its money or allowance is used up: then it rests. */
export const REFUSALS = [401, 402, 429];
export const REFUSED_REST_MS = 60_000;

/** Once all ways to Google have refused, only the first of them is tried for so long. */
export const GOOGLE_REST_MS = 600_000;
