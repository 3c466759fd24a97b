import { isPauseOn } from '../../src/state/pause';
import type { BookCache } from './keptAnswersOnDisk';

/** How long a source that failed is left alone. */
const RETRY_MS = 120_000;
const MOST_KEPT = 200;

export interface KeptAnswer<T> {
  readonly key: string;
  readonly freshMs: number;
  /** Checks what a file kept. */
  readonly read: (stored: unknown) => T | null;
  /** Null, or a failure: the source has no answer now. */
  readonly load: () => Promise<T | null>;
  /** A learner asks for it by hand: after a failure each question is a new try. */
  readonly isAskedByHand?: boolean;
}

/**
 * Answers from memory, from the disk or from the network. An old answer is given at once and
 * renewed behind it; a source that failed is asked again only after a while.
 */
export function createKeptAnswers({
  cache,
  now,
}: {
  readonly cache: BookCache | undefined;
  readonly now: () => number;
}) {
  const kept = new Map<
    string,
    { readonly until: number; readonly forMs: number; readonly value: Promise<unknown> }
  >();

  function keep(key: string, forMs: number, value: Promise<unknown>) {
    kept.set(key, { until: now() + forMs, forMs, value });
    const [oldest] = kept.keys();
    if (kept.size > MOST_KEPT && oldest !== undefined) kept.delete(oldest);
  }

  async function resolve<T>(question: KeptAnswer<T>): Promise<T | null> {
    const { key, freshMs, read, load, isAskedByHand } = question;
    const stored = (await cache?.read(key)) ?? null;
    const old = stored && read(stored.value);
    const ageMs = stored ? now() - stored.at : 0;
    if (old !== null && ageMs >= 0 && ageMs < freshMs) {
      keep(key, freshMs - ageMs, Promise.resolve(old));
      return old;
    }
    const loading = load()
      .catch((error: unknown) => {
        console.warn('[Tessaline] 书架取不到：', key, error);
        return null;
      })
      .then((value) => {
        if (value === null && old === null && isAskedByHand) kept.delete(key);
        else keep(key, value === null ? RETRY_MS : freshMs, Promise.resolve(value ?? old));
        if (value !== null) void cache?.write(key, value);
        return value;
      });
    return old ?? loading;
  }

  return function answerTo<T>(question: KeptAnswer<T>): Promise<T | null> {
    const held = kept.get(question.key);
    if (held && isPauseOn(held.until, held.forMs, now())) return held.value as Promise<T | null>;
    const value = resolve(question);
    keep(question.key, RETRY_MS, value);
    return value;
  };
}

export type AnswerTo = ReturnType<typeof createKeptAnswers>;
