/*
 * Checks how katakana is spelled, which answers pass, and how the lookup handles its cache and
 * pauses. The lookup tests need no network or real clock: a fake fetch records what is asked, and
 * `time` moves only when a test moves it. As `stored` outlives a service, calling `create()` again
 * acts like a restart that keeps the cache but starts with fresh lines.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { kanaToRomaji } from './kanaToRomaji';
import { acceptKataAnswer, createKataEnglish } from './kataEnglish';
import { createGoogleLines } from './translationEndpoints';

// The spelling with doubled vowels comes first. Without ー both spellings are equal and one is
// left; ッ takes the first letter of what follows, so ッチャ gives ccha.
test.each([
  ['ラーメン', ['raamen', 'ramen']],
  ['カッコ', ['kakko']],
  ['キャッチャー', ['kyacchaa', 'kyaccha']],
  ['ティッシュ', ['tisshu']],
  ['ジョッキ', ['jokki']],
])('spells %s in Latin letters', (katakana, romaji) => {
  expect(kanaToRomaji(katakana)).toEqual(romaji);
});

// Turned down in order: two words merely spelled out, katakana given back, four words, 25
// characters where 24 may pass, and a digit.
test.each([
  ['コンピューター', ' Computer. ', 'Computer'],
  ['カフェ', 'Café', 'Café'],
  ['ラーメン', 'Ramen', undefined],
  ['トウキョウ', 'Tōkyō', undefined],
  ['アドバイザリー', 'アドバイザリー', undefined],
  ['ワンマン', 'one man band show', undefined],
  ['コンピューター', 'an electronic calculating', undefined], // 25 letters
  ['セブン', '7', undefined],
])('of %s takes the answer "%s" as %s', (katakana, answer, english) => {
  expect(acceptKataAnswer(katakana, answer)).toBe(english);
});

describe('asking the endpoint', () => {
  let time: number;
  let stored: unknown;
  let asked: string[];
  let answer: (word: string) => Response;

  beforeEach(() => {
    time = 1_000_000;
    stored = null;
    asked = [];
    answer = () => Response.json([[['English word']]]);
    vi.spyOn(console, 'warn').mockImplementation(() => undefined);
  });

  const create = () =>
    createKataEnglish({
      now: () => time,
      googleLines: createGoogleLines(() => time, ['https://one.test/?a', 'https://two.test/?a']),
      enabled: () => true,
      load: async () => stored,
      save: async (cache) => {
        stored = structuredClone(cache);
      },
      fetch: async (address) => {
        // The `?a` in the test lines lets the service append its parameters with `&`, so `q` can
        // be read back here.
        const word = new URL(String(address)).searchParams.get('q') ?? '';
        asked.push(word);
        return answer(word);
      },
    });

  test('asks each word once, sixty at most, and remembers words without English', async () => {
    // Indexes 0 to 29 end in ア, 30 to 59 in イ, and 60 in ウ, which is one word too many.
    const words = Array.from(
      { length: 61 },
      (_, index) => `カ${'ー'.repeat(index % 30)}${'アイウ'[Math.floor(index / 30)]}`,
    );
    answer = (word) => Response.json([[[word.endsWith('ア') ? 'car' : 'not English at all']]]);
    const found = await create().lookup([...words, ...words, 'ひらがな', 'ア']);
    expect(Object.values(found)).toEqual(Array(30).fill('car'));
    expect(asked).toHaveLength(60);
    // The 30 words with a four-word answer were stored as empty texts, so a new service asks for
    // none of them again.
    await create().lookup(words.slice(0, 60));
    expect(asked).toHaveLength(60);
  });

  test('does not keep silent for longer when the clock was ahead', async () => {
    answer = () => new Response('<html>', { status: 429 });
    await create().lookup(['カフェ']);
    // The stored end of the silence now lies a day and half an hour ahead, longer than a silence
    // lasts, so it no longer counts and two more requests go out.
    time -= 86_400_000;
    await create().lookup(['カフェ']);
    expect(asked).toHaveLength(4);
  });

  test('keeps silent for half an hour after every line refused', async () => {
    await create().lookup(['コーヒー']);
    answer = () => new Response('<html>', { status: 429 });
    const service = create();
    expect(await service.lookup(['コーヒー', 'カフェ'])).toEqual({ コーヒー: 'English word' });
    // カフェ is asked once on each of the two lines.
    expect(asked).toEqual(['コーヒー', 'カフェ', 'カフェ']);
    time += 1_799_999;
    await create().lookup(['カフェ']);
    expect(asked).toHaveLength(3);
    time += 1;
    answer = () => Response.json([[['cafe']]]);
    expect(await create().lookup(['カフェ'])).toEqual({ カフェ: 'cafe' });
  });

  test('tries the other lines after a silence, and none for a while after silence on all', async () => {
    const lines: string[] = [];
    let reachable = /two/;
    const service = createKataEnglish({
      now: () => time,
      googleLines: createGoogleLines(() => time, ['https://one.test/?a', 'https://two.test/?a']),
      enabled: () => true,
      load: async () => null,
      save: async () => undefined,
      fetch: async (address) => {
        const { host } = new URL(String(address));
        lines.push(host);
        if (!reachable.test(host)) throw new TypeError('Failed to fetch');
        return Response.json([[['cafe']]]);
      },
    });
    expect(await service.lookup(['カフェ'])).toEqual({});
    expect(await service.lookup(['カフェ'])).toEqual({ カフェ: 'cafe' });
    reachable = /none/;
    for (const word of ['コーヒー', 'ケーキ', 'パイ']) await service.lookup([word]);
    // コーヒー meets silence on two.test and ケーキ on one.test; two silences in a row for two lines mean
    // that all are down, so パイ sends nothing.
    expect(lines).toEqual(['one.test', 'two.test', 'two.test', 'one.test']);
    time += 600_000;
    reachable = /one/;
    expect(await service.lookup(['パイ'])).toEqual({ パイ: 'cafe' });
  });

  test('asks a word again after a failure', async () => {
    answer = () => new Response('', { status: 500 });
    const service = create();
    expect(await service.lookup(['カフェ'])).toEqual({});
    answer = () => Response.json([[['cafe']]]);
    expect(await service.lookup(['カフェ'])).toEqual({ カフェ: 'cafe' });
  });
});
