/*
 * Sends one request without cookies and reads the answer as JSON. One time limit covers both the
 * headers and the body.
 */
import { parseJson } from '../../../src/outsideData/parseJson';
import { MtHttpError, unreachable } from '../../../src/translation';
import { noAnswer, TRANSLATOR_LIMIT_SECONDS } from './timeLimitsAndRetries';

/** The answer's JSON; undefined when it is none. Fails with an `MtHttpError`. */
export async function fetchJson(
  send: typeof fetch,
  address: string,
  init?: RequestInit,
): Promise<unknown> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), TRANSLATOR_LIMIT_SECONDS * 1000);
  try {
    const response = await send(address, { ...init, credentials: 'omit', signal: limit.signal });
    if (!response.ok) throw new MtHttpError(`HTTP ${response.status}`, response.status);
    return parseJson(await response.text());
  } catch (error) {
    // The HTTP error from above keeps its status. For the rest, an aborted signal tells a timeout
    // from a failed connection.
    if (error instanceof MtHttpError) throw error;
    throw limit.signal.aborted ? noAnswer() : unreachable();
  } finally {
    // Not earlier, since reading the body can hang as well.
    clearTimeout(timer);
  }
}
