/*
 * Runs the AI client against made-up responses and checks what its callers get: the answer in a
 * clean shape, or an error code, but never a rejection. The clock and the token source are passed
 * in, so the rest after a switched-off AI and a failed renewal can be played through without
 * waiting.
 */
import { expect, test } from 'vitest';
import { createAiClient } from './aiClient';

/**
 * The empty point has neither text nor note, and is expected to be dropped.
 */
const explanation = { id: 'x', meaning: 'm', nuance: '', points: [{ text: 't', note: 'n' }, {}] };

// A row names just what differs from a signed-in user and a 200. In the second, one line comes
// back for two, which is a failure despite the status.
test.each([
  { answer: { lines: ['a', 'b'] }, result: { lines: ['a', 'b'] } },
  { answer: { lines: ['a'] }, result: { error: 'failed' } },
  { status: 401, result: { error: 'signed-out' } },
  { status: 422, result: { error: 'refused' } },
  { status: 400, result: { error: 'bad-request' } },
  { status: 500, result: { error: 'failed' } },
  { token: null, result: { error: 'signed-out' } },
])('translates to $result', async ({ answer, status = 200, token = 'token', result }) => {
  const ai = createAiClient({
    apiUrl: 'https://api.example',
    fetch: async () => Response.json(answer ?? {}, { status }),
    token: async () => token,
  });
  expect(await ai.translate(['一', '二'], 'ja', 'en')).toEqual(result);
});

test('an answer without a word is none', async () => {
  // The meaning is a space and the only point lacks its note, so nothing is left to show.
  const blank = { ...explanation, meaning: ' ', points: [{ text: '猫', note: '' }] };
  const ai = createAiClient({
    apiUrl: 'https://api.example',
    fetch: async () => Response.json(blank),
    token: async () => 'token',
  });
  expect(await ai.explain({ text: '猫だ', lang: 'ja', target: 'en' })).toEqual({ error: 'failed' });
});

test('asks again only some time after the AI was off', async () => {
  let now = 1e12;
  const answers = [
    () => Response.json({ error: 'off' }, { status: 503 }),
    () => Response.json(explanation),
    () => Promise.reject(new TypeError('offline')),
  ];
  const ai = createAiClient({
    apiUrl: 'https://api.example',
    fetch: async () => answers.shift()?.() ?? Response.error(),
    token: async () => 'token',
    now: () => now,
  });
  const explain = () => ai.explain({ text: '猫だ', lang: 'ja', target: 'en' });
  // The second call must not reach `fetch`: it would take the explanation out of the queue, and
  // the call after the pause would get the wrong answer.
  expect([await explain(), await explain()]).toEqual([{ error: 'off' }, { error: 'off' }]);
  now += 600_000;
  expect(await explain()).toEqual({ ...explanation, points: [{ text: 't', note: 'n' }] });
  expect(await explain()).toEqual({ error: 'offline' });
});

test('nobody is asked to sign in again while there is no network to renew the session', async () => {
  const ai = createAiClient({
    apiUrl: 'https://api.example',
    fetch: async () => Response.json(explanation),
    // A rejection, unlike null, doesn't mean that nobody is signed in.
    token: () => Promise.reject(new TypeError('offline')),
  });
  expect(await ai.explain({ text: '猫だ', lang: 'ja', target: 'en' })).toEqual({
    error: 'offline',
  });
});
