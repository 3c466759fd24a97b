/*
 * Fetches lists of channels from the server and returns the parsed JSON unchecked, as unknown.
 * Both operations share load, which turns a failure into an object with an error text, so callers
 * look for that field instead of catching.
 */
import { messageOf } from '../../../src/outsideData/messageOf';

const LIMIT_MS = 10_000;
const LONGEST_REPLY = 1_000_000;

/** Channels to learn with, as the product's server lists them. */
export interface Recommendations {
  langs(): Promise<unknown>;
  channels(lang: string, ui: string): Promise<unknown>;
}

export function createRecommendations(deps: {
  readonly apiUrl: string;
  readonly fetch: typeof fetch;
}): Recommendations {
  async function load(path: string): Promise<unknown> {
    try {
      const response = await deps.fetch(`${deps.apiUrl}/recs/v1/${path}`, {
        cache: 'no-store',
        signal: AbortSignal.timeout(LIMIT_MS),
      });
      if (!response.ok) throw new Error(String(response.status));
      const text = await response.text();
      if (text.length > LONGEST_REPLY) throw new Error('too large');
      return JSON.parse(text);
    } catch (error) {
      return { error: `推荐名单取不到：${messageOf(error)}` };
    }
  }
  return {
    langs: () => load('langs'),
    // URLSearchParams escapes the values, so they can't add parameters of their own.
    channels: (lang, ui) => load(`channels?${new URLSearchParams({ lang, ui })}`),
  };
}
