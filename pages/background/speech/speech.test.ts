/*
 * Tests the cloud voice together with the real speech cache on an in-memory IndexedDB, and the
 * check of speech requests. The clock is a shared variable that the tests move by hand, which gets
 * them past the offline pause without waiting. The cache is emptied before each test; the pause
 * belongs to the voice that start creates.
 */
import 'fake-indexeddb/auto';
import { beforeEach, expect, test, vi } from 'vitest';
import type { SpeakRequest } from '../../../src/speech/speakRequest';
import { isSpeakRequest } from '../../../src/speech/speakRequest';
import { createCloudVoice } from './cloudVoice';
import { openTtsCache } from './ttsCache';

const word = (text: string, reading = text): SpeakRequest => ({
  lang: 'ja',
  text,
  words: [{ start: 0, end: text.length, reading }],
});
const bytes = (length: number) => new Uint8Array(length);

let now: number;
beforeEach(async () => {
  now = 1e12;
  vi.spyOn(console, 'warn').mockReturnValue();
  await openTtsCache().clear();
});

/**
 * Gives a voice with a faked server. Its speak turns success into the audio's length and failure
 * into the message, so both compare as plain values.
 */
function start(answer: () => Response | Promise<Response>, signedIn = true) {
  const send = vi.fn(async () => answer());
  const voice = createCloudVoice({
    apiUrl: 'https://api.example',
    fetch: send,
    signedIn: async () => signedIn,
    token: async () => 'token',
    cache: openTtsCache(),
    now: () => now,
  });
  const speak = (request: SpeakRequest) =>
    voice.speak(request, new AbortController().signal).then(
      ({ audio }) => audio.length,
      (error: Error) => error.message,
    );
  return { send, speak };
}

test('only single kana words go to the cloud, each of them once', async () => {
  const { send, speak } = start(() => new Response(bytes(3)));
  const two = { ...word('ねこ'), words: [word('ね').words[0], word('こ').words[0]] };
  // The last three must be refused: kanji, 25 kana where 24 are the most, and two words in one
  // text.
  const requests = [word('ねこ'), word('ネコー'), word('猫', 'ねこ'), word('あ'.repeat(25)), two];
  expect(await Promise.all(requests.map((one) => speak(one as SpeakRequest)))).toEqual([
    3,
    3,
    ...Array(3).fill('no-provider'),
  ]);
  // speak doesn't wait for the cache to be written, so the test has to.
  await vi.waitFor(async () =>
    expect(await openTtsCache().get('w:ja-standard:ねこ')).toHaveLength(3),
  );
  expect(await speak(word('ねこ'))).toBe(3);
  // Two words were fetched; the repeated one came from the cache.
  expect(send).toHaveBeenCalledTimes(2);
  expect(await start(() => new Response(bytes(3)), false).speak(word('いぬ'))).toBe('no-provider');
});

test('the network gets a rest after it was away, refusals are told', async () => {
  let answer = () => Response.json({ error: 'quota' }, { status: 429 });
  const { send, speak } = start(() => answer());
  expect(await speak(word('ねこ'))).toBe('tts-quota');
  answer = () => new Response('<h1>', { status: 500 });
  expect(await speak(word('ねこ'))).toBe('云端朗读不可用（500）');
  // A reason must not be kept as the word's sound, whatever its status.
  for (const nothing of [() => new Response(''), () => Response.json({ error: 'busy' })]) {
    answer = nothing;
    expect(await speak(word('ねこ'))).toBe('云端朗读不可用（200）');
  }
  answer = () => {
    throw new TypeError('offline');
  };
  expect(await speak(word('ねこ'))).toBe('offline');
  expect(await speak(word('いぬ'))).toBe('no-provider');
  // Quota, 500, empty, JSON and the thrown error make five. The word refused during the pause
  // never reached the network.
  expect(send).toHaveBeenCalledTimes(5);
  now += 300_001;
  // A network that wants a sign-in of its own. Its page must not be kept as the word's sound.
  answer = () => new Response('<h1>', { headers: { 'Content-Type': 'text/html' } });
  expect(await speak(word('いぬ'))).toMatch('web page');
  now += 300_001;
  answer = () => new Response(bytes(2));
  expect(await speak(word('いぬ'))).toBe(2);
});

test('the speech cache keeps what was heard last', async () => {
  const cache = openTtsCache(() => now);
  const big = bytes(12_000_000);
  for (const key of ['a', 'b']) await cache.put(key, 'sentence', big);
  await cache.put('word', 'word', bytes(1));
  // Hearing a again leaves b as the oldest. With c the sentences take 36,000,000 bytes, 4,542,720
  // over the limit, and dropping b is enough. The word is counted apart and stays.
  await cache.get('a');
  await cache.put('c', 'sentence', big);
  // One byte over the limit for all sentences together: it isn't stored, and nothing else has to
  // go for it.
  await cache.put('huge', 'sentence', bytes(31_457_281));
  const kept = await Promise.all(['a', 'b', 'c', 'word', 'huge'].map(cache.get));
  expect(kept.map((audio) => audio?.length)).toEqual([
    12_000_000,
    undefined,
    12_000_000,
    1,
    undefined,
  ]);
});

// Each row spoils one field of a good request for a text of two characters.
test.each([
  { words: [{ start: 0, end: 3, reading: '' }] },
  { words: [{ start: 1, end: 1, reading: '' }] },
  { words: [{ start: 0.5, end: 1, reading: '' }] },
  { words: [{ start: 0, end: 1 }] },
  { lang: 'en' },
  { text: 'あ'.repeat(2001) },
])('refuses to read %j aloud', (wrong) => {
  expect(isSpeakRequest({ ...word('ねこ'), ...wrong })).toBe(false);
});
