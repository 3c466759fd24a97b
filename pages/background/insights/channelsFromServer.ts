/*
 * Answers two requests with JSON fetched from the server. answersTo pairs the request table, which
 * holds the message types and field checks, with the handlers, and both handlers go through one
 * load function. A failed load becomes an object with an error text instead of a rejected promise.
 */
import { fromOwnInterface } from '../../../src/background/request';
import { isOneOf } from '../../../src/outsideData/checks';
import { messageOf } from '../../../src/outsideData/messageOf';
import { isStudyLang } from '../../../src/settings/languagesToStudy';
import { type Answers, answersTo } from '../routeMessages';

const isListLang = (value: unknown): value is 'zh' | 'en' => isOneOf(['zh', 'en'], value);

/** Only the browser extension asks. */
const recommendationRequests = {
  langs: fromOwnInterface('RECS_LANGS'),
  channels: fromOwnInterface('RECS_CHANNELS', { lang: isStudyLang, ui: isListLang }),
};

const LIMIT_MS = 10_000;
const LONGEST_REPLY = 1_000_000;

/** Channels to learn with, as the product's server lists them. */
export function recommendationAnswers(deps: {
  readonly apiUrl: string;
  readonly fetch: typeof fetch;
}): Answers {
  async function load(path: string): Promise<unknown> {
    try {
      const response = await deps.fetch(`${deps.apiUrl}/recs/v1/${path}`, {
        cache: 'no-store',
        signal: AbortSignal.timeout(LIMIT_MS),
      });
      // fetch resolves for a 404 or 500 too. Throwing sends these to the same catch as timeouts
      // and unreadable JSON.
      if (!response.ok) throw new Error(String(response.status));
      const text = await response.text();
      // Measured in UTF-16 units of the decoded text, not in bytes.
      if (text.length > LONGEST_REPLY) throw new Error('too large');
      return JSON.parse(text);
    } catch (error) {
      return { error: `推荐名单取不到：${messageOf(error)}` };
    }
  }
  return answersTo(recommendationRequests, {
    langs: () => load('langs'),
    channels: (fields) => load(`channels?${new URLSearchParams(fields)}`),
  });
}
