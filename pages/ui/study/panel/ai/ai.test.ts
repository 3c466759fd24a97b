/*
 * Checks the explainer together with its cache, the closing by film and line, and the marking of
 * parts. The tests run the real explainer and replace only the browser's messaging, so replies can
 * be chosen, held back or made to fail. Since `explain` and `report` return nothing to wait for,
 * the tests watch the view until it reaches the wanted state.
 */
import 'fake-indexeddb/auto';
import { expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../../../src/browser/memoryStorage';
import { createResultCache } from '../../../../../src/storage/resultCache';
import { createStudyStore } from '../../../stores/study';
import { type AiExplainer, type AiView, createAiExplainer } from './aiExplainer';
import { closeWithLines } from './closeWithLines';
import { markParts } from './markParts';

const answerTo = (text: string) => ({
  id: text,
  meaning: `about ${text}`,
  nuance: '',
  points: [{ text, note: 'n' }],
});
const line = (text: string, target = 'en') => ({ text, lang: 'ja', target });

/**
 * Each call gets a cache under a random name, so tests don't share answers. Explainers made by the
 * same `start` do share it, which is how a restart is imitated: the view is new, the stored
 * answers remain.
 */
function open(answer: (request: Record<string, unknown>) => unknown) {
  const answers = createResultCache(`answers-${Math.random()}`, 300);
  const sendMessage = vi.fn(async (request: Record<string, unknown>) => answer(request));
  const { browser } = globalThis as { browser?: object };
  const runtime = { id: 'tessaline', sendMessage };
  vi.stubGlobal('browser', { ...browser, runtime });
  return { send: sendMessage, start: () => createAiExplainer({ answers }) };
}

/** The view once it is one that was waited for. */
const viewWhen = (
  ai: AiExplainer,
  isWanted = (view: AiView): boolean => view.status !== 'loading',
): Promise<AiView> =>
  new Promise((resolve) => {
    // The state may be right already, with no change to come, so `look` also runs once directly.
    // Further calls after the promise is resolved have no effect.
    const look = () => isWanted(ai.get()) && resolve(ai.get());
    ai.subscribe(look);
    look();
  });

test('an answer is asked for once, also over a restart, and the oldest are forgotten', async () => {
  const { send, start } = open(({ text }) => ({ ok: true, ...answerTo(String(text)) }));
  const first = start();
  for (let index = 0; index <= 300; index += 1) {
    first.explain(line(`line ${index}`));
    await viewWhen(first);
  }
  send.mockClear();
  const second = start();
  // The first is found despite its spaces, as the key is trimmed. The second has another target
  // language and so another key, and the third was pushed out: two requests remain.
  for (const asked of [line(' line 300 '), line('line 300', 'fr'), line('line 0')]) {
    second.explain(asked);
    await viewWhen(second);
  }
  expect(send.mock.calls.map(([{ text, target }]) => [text, target])).toEqual([
    ['line 300', 'fr'],
    ['line 0', 'en'],
  ]);
});

test('an answer goes with its film, and a failure with its line', async () => {
  installMemoryStorage();
  const { start } = open(({ text }) =>
    text === 'bad'
      ? { code: 'offline', error: 'offline' }
      : { ok: true, ...answerTo(String(text)) },
  );
  const ai = start();
  const store = createStudyStore();
  closeWithLines(ai, store);
  // Moves to a film and line and returns the status straight after, which counts on the store
  // calling its subscribers within `patch`.
  const show = (current: string | null, active: number) => {
    const { list } = store.get();
    const ctx = { current, synced: false, blocked: [], missing: [], missingWords: [] };
    store.patch({ list: { ...list, active, ctx } });
    return ai.get().status;
  };
  const ask = async (text: string) => {
    ai.explain(line(text));
    return (await viewWhen(ai)).status;
  };
  show('local:a', 0);
  // The answer outlasts a change of line, and also the moment without a film, in which
  // `closeWithLines` keeps the last one in mind.
  expect([await ask('good'), show('local:a', 1), show(null, -1), show('local:a', 1)]).toEqual(
    Array(4).fill('done'),
  );
  // The line is still 1, so the change of film alone closes the answer.
  expect(show('local:b', 1)).toBe('idle');
  expect([await ask('bad'), show('local:b', -1), show('local:b', 2)]).toEqual([
    ...['failed', 'failed', 'idle'],
  ]);
});

// Only the 'refused' case rules out another try. The third reply claims success but can't be read
// as an explanation, and the last error has an empty message, so both get a general text.
test.each([
  {
    reply: { code: 'refused', error: '这一句 AI 没法讲' },
    error: '这一句 AI 没法讲',
    canRetry: false,
  },
  { reply: { code: 'signed-out', error: '请先登录' }, error: '请先登录', canRetry: true },
  {
    reply: { ok: true, id: 'x', meaning: 'm', points: [] },
    error: 'AI 讲解没成功，请稍后再试',
    canRetry: true,
  },
  { reply: new Error(''), error: '连不上 AI 服务，请检查网络后再试', canRetry: true },
])('tells why there is no answer: $error', async ({ reply, error, canRetry }) => {
  const ai = open(() => {
    if (reply instanceof Error) throw reply;
    return reply;
  }).start();
  ai.explain(line('はい'));
  expect(await viewWhen(ai)).toMatchObject({ status: 'failed', error, canRetry });
});

test('an answer that comes late never shows for another line', async () => {
  const replies: ((reply: unknown) => void)[] = [];
  const ai = open(() => new Promise((resolve) => replies.push(resolve))).start();
  // The request goes out only after the cache was read, so each one must be waited for before its
  // reply can be given.
  const areAsked = (count: number) => vi.waitFor(() => expect(replies).toHaveLength(count));
  ai.explain(line('一'));
  await areAsked(1);
  ai.close();
  ai.explain(line('二'));
  await areAsked(2);
  // Answers the second question first, so that the reply to the closed one arrives when a newer
  // answer is already on show.
  replies[1]?.({ ok: true, ...answerTo('二') });
  await viewWhen(ai);
  replies[0]?.({ ok: true, ...answerTo('一') });
  await Promise.resolve();
  expect(ai.get()).toMatchObject({ status: 'done', answer: { id: '二' } });
});

test('feedback that did not arrive can be sent again', async () => {
  let isTaken = false;
  const { start } = open(({ type, text }) => {
    if (type === 'AI_EXPLAIN') return { ok: true, ...answerTo(String(text)) };
    return isTaken ? { ok: true } : { code: 'offline', error: 'offline' };
  });
  const ai = start();
  ai.explain(line('はい'));
  await viewWhen(ai);
  const says = (feedback: string) =>
    viewWhen(ai, (view) => view.status === 'done' && view.feedback === feedback);
  ai.pick();
  ai.report('其他');
  await says('failed');
  isTaken = true;
  // 'failed' is a state from which `pick` opens the reasons again. This time the report is sent
  // without a reason.
  ai.pick();
  ai.report();
  await says('sent');
});

// In the second row 'とくわ' takes places 2 to 5, so 'とく' overlaps it and is left out. ' 考え ' is
// trimmed and ends at 2, where the other begins, which is no overlap. The missing and the empty
// part mark nothing.
test.each([
  ['だって、だって', ['だって'], '[だって]、だって'],
  ['考えとくわ', ['とくわ', ' 考え ', 'とく', '猫', ''], '[考え][とくわ]'],
])('marks the parts of %s', (text, parts, shown) => {
  const runs = markParts(text, parts);
  expect(runs.map((run) => (run.isMarked ? `[${run.text}]` : run.text)).join('')).toBe(shown);
});
