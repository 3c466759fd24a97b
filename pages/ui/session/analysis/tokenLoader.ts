import { friendlyError } from '../../../../src/background/friendlyError';
import type { Episode } from '../../../../src/core/episode';
import { cacheKey } from '../../../../src/text/linesKey';
import { textRequests } from '../../../../src/text/requests';
import type { Token } from '../../../../src/text/token';

const RETRY_SECONDS = [3, 8, 20] as const;

export type TokenLists = readonly (readonly Token[])[];

/** A whole film in one message would hold up every page that it passes. */
const PART_LINES = 300;

/**
 * Asks for the tokens of an episode part by part, the one with the line `first` before the others.
 * A second call asks only for what is missing.
 */
export function createTokenLoader({ platform, id, primary: { cues } }: Episode) {
  const parts = new Map<number, TokenLists>();

  async function loadPart(from: number): Promise<TokenLists> {
    const lines = cues.slice(from, from + PART_LINES).map(({ text }) => text);
    const key = cacheKey(`${platform}:${id}`, lines);
    const tokens = await textRequests.tokenize({ key, lines });
    if (tokens.length !== lines.length) throw new Error('后台没有回应');
    return tokens;
  }

  return async (
    first: number,
    onPart: (from: number, tokens: TokenLists) => void,
    signal: AbortSignal,
  ): Promise<TokenLists> => {
    const count = Math.ceil(cues.length / PART_LINES);
    const start = Math.floor(Math.max(first, 0) / PART_LINES);
    for (let step = 0; step < count; step++) {
      const from = ((start + step) % count) * PART_LINES;
      if (parts.has(from)) continue;
      const tokens = await loadPart(from);
      signal.throwIfAborted();
      parts.set(from, tokens);
      onPart(from, tokens);
    }
    return [...parts].sort(([a], [b]) => a - b).flatMap(([, tokens]) => tokens);
  };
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
  for (let attempt = 0; ; attempt++) {
    try {
      const loaded = await load();
      signal.throwIfAborted();
      return loaded;
    } catch (error) {
      signal.throwIfAborted();
      console.warn('[Tessaline] 分词失败：', error);
      const reason = friendlyError(error);
      // Where only a new page helps, asking again does not.
      const seconds = reason.includes('刷新页面') ? undefined : RETRY_SECONDS[attempt];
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
