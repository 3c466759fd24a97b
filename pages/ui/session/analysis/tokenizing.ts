/*
 * Gets the tokens of all lines of an episode in one request, and offers a retry loop for loads
 * that fail. `tokenizeEpisode` throws when the reply does not fit, which lets `withRetries` treat
 * a missing answer like any other error. An abort is different: it leaves the loop as a rejection,
 * never as null.
 */
import type { Episode } from '../../../../src/core/episode';
import type { BackgroundRequest } from '../../../../src/platform/browser/callBackground';
import { friendlyError, isStaleContextError } from '../../../../src/platform/browser/friendlyError';
import { cacheKey } from '../../../../src/state/cacheKey';
import type { Token } from '../../../../src/text/token';

const RETRY_SECONDS = [3, 8, 20] as const;

export type TokenLists = readonly (readonly Token[])[];

export async function tokenizeEpisode(
  { platform, id, primary }: Episode,
  ask: (request: BackgroundRequest) => Promise<unknown>,
): Promise<TokenLists> {
  const lines = primary.cues.map(({ text }) => text);
  const key = cacheKey(`${platform}:${id}`, lines);
  const tokens = await ask({ type: 'TOKENIZE_EPISODE', key, lines });
  // Tokens belong to lines by index, so a list of another length would put readings on the wrong
  // lines.
  if (!Array.isArray(tokens) || tokens.length !== lines.length) throw new Error('后台没有回应');
  return tokens;
}

function wait(ms: number, signal: AbortSignal): Promise<void> {
  return new Promise((resolve, reject) => {
    const timer = setTimeout(resolve, ms);
    signal.addEventListener('abort', () => {
      clearTimeout(timer);
      reject(signal.reason);
    });
  });
}

/**
 * Tries again after 3, 8 and 20 seconds, telling the learner each time. Answers null when it gave
 * up; the lines are shown as they are meanwhile.
 */
export async function withRetries<T>(
  load: () => Promise<T>,
  onFailure: (status: string, attempt: number) => void,
  signal: AbortSignal,
): Promise<T | null> {
  // Attempts 0, 1 and 2 find a delay in the table; attempt 3 finds none, so the fourth failure is
  // the last.
  for (let attempt = 0; ; attempt++) {
    try {
      const loaded = await load();
      signal.throwIfAborted();
      return loaded;
    } catch (error) {
      // Once aborted, a failure is neither logged nor reported to the learner.
      signal.throwIfAborted();
      console.warn('[Tessaline] 分词失败：', error);
      // A page that lost the application gets no answer, however often it asks.
      const seconds = isStaleContextError(error) ? undefined : RETRY_SECONDS[attempt];
      const reason = friendlyError(error);
      onFailure(
        seconds
          ? `分词失败，已显示不带注音的原文：${reason}（${seconds} 秒后自动重试）`
          : `分词失败，已显示不带注音的原文：${reason}`,
        attempt,
      );
      if (!seconds) return null;
      await wait(seconds * 1000, signal);
    }
  }
}
