/*
 * Checks with a fake clock that an explanation slower than one request is kept for the next one,
 * without asking the AI twice.
 */
import { expect, test, vi } from 'vitest';
import { aiAnswers } from './aiAnswers';
import type { AiClient } from './aiClient';

test('an answer that takes longer than a request is there when the page asks again', async () => {
  vi.useFakeTimers();
  const answer = { id: 'x', meaning: 'm', nuance: '', points: [] };
  const explain = vi.fn(
    () => new Promise<typeof answer>((resolve) => setTimeout(() => resolve(answer), 38_000)),
  );
  const { AI_EXPLAIN } = aiAnswers({ explain } as unknown as AiClient, () => {});
  const ask = async () => {
    const reply = AI_EXPLAIN?.(
      { type: 'AI_EXPLAIN', text: 'はい', lang: 'ja', target: 'en' },
      {
        id: '',
        url: '',
      },
    );
    // The first ask gives up at 27 s and says `running`. The answer comes at 38 s, during the
    // second ask.
    await vi.advanceTimersByTimeAsync(27_000);
    return reply;
  };
  expect([await ask(), await ask()]).toEqual([{ code: 'running' }, { ok: true, ...answer }]);
  expect(explain).toHaveBeenCalledTimes(1);
  vi.useRealTimers();
});
