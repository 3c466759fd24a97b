import { parseJson } from '../../../src/outsideData/parseJson';
import { MtHttpError, noAnswer, unreachable } from '../../../src/translation';
import { TRANSLATOR_LIMIT_MS } from './timeLimitsAndRetries';

/** The answer's JSON; undefined when it is none. Fails with an `MtHttpError`. */
export async function fetchJson(
  send: typeof fetch,
  address: string,
  init?: RequestInit,
): Promise<unknown> {
  const limit = new AbortController();
  const timer = setTimeout(() => limit.abort(), TRANSLATOR_LIMIT_MS);
  try {
    const response = await send(address, { ...init, credentials: 'omit', signal: limit.signal });
    if (!response.ok) throw new MtHttpError(`HTTP ${response.status}`, response.status);
    return parseJson(await response.text());
  } catch (error) {
    if (error instanceof MtHttpError) throw error;
    throw limit.signal.aborted ? noAnswer() : unreachable();
  } finally {
    clearTimeout(timer);
  }
}
