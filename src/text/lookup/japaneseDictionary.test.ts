/*
 * Tests lookup at three levels: the choice of an entry in the real dictionary, the loading of the
 * file, and the batching of queries. The first group unpacks and indexes the dictionary once, and
 * its cases share that index. The others put made-up responses or replies in place of the fetch
 * and the sender, so they need no network.
 */
import { readFileSync } from 'node:fs';
import { gunzipSync, gzipSync } from 'node:zlib';
import { describe, expect, test } from 'vitest';
import { createJapaneseLookup, createLookupClient, type LookupReply } from './japaneseDictionary';
import { bestKana, buildJmdictIndex, type LookupQuery, lookupJmdict } from './jmdict';

describe('in the shipped dictionary', () => {
  const shipped = readFileSync(new URL('../../../dict/jmdict-lite.json.gz', import.meta.url));
  const index = buildJmdictIndex(JSON.parse(gunzipSync(shipped).toString()));

  // Rows with an empty reading rest on pins, part of speech and the common flag, while only the
  // reading tells the two 人気 apart. ググ has no entry as it stands and is looked up again as ググる.
  test.each([
    ['来る', '', '動詞-自立', 'to come'],
    ['くる', '', '動詞-自立', 'to come'],
    ['鴨', 'かも', '名詞-一般', 'duck'],
    ['カモ', '', '名詞-一般', 'duck'],
    ['かも', '', '助詞-副助詞', 'may'],
    ['かも', '', '名詞-一般', 'may'],
    ['掛ける', '', '動詞-自立', 'to hang'],
    ['お願い', 'おねがい', '名詞-サ変接続', 'request'],
    ['ググる', '', '動詞-自立', 'to Google'],
    ['ググ', '', '名詞-一般', 'to Google'],
    ['する', '', '動詞-自立', 'to do'],
    ['てる', '', '動詞-非自立', 'to be ...-ing'],
    ['て', '', '助詞-接続助詞', 'and then'],
    ['甘い', '', '形容詞-自立', 'sweet'],
    ['止まる', '', '動詞-自立', 'to stop'],
    ['くれる', '', '動詞-非自立', 'to give'],
    ['人気', 'にんき', '名詞-一般', 'popularity'],
    ['人気', 'ひとけ', '名詞-一般', 'sign of life'],
    ['ので', '', '助詞-接続助詞', 'because'],
    ['ちらりと', 'ちらりと', '副詞-一般', 'glance'],
    ['お便り', 'おたより', '名詞-一般', 'letter'],
    ['おうち', '', '名詞-一般', 'home'],
    ['ぼうし', '', '名詞-一般', 'hat'],
  ])('%s (%s, %s) means "%s"', (lemma, reading, pos, meaning) => {
    const entry = lookupJmdict(index, { lemma, reading, pos });
    expect(entry?.senses[0]?.join('; ')).toContain(meaning);
  });

  // ん and すげる are pinned to no entry; the pin is found because 名詞-非自立-一般 is cut to 名詞 first. 鴨 is
  // in the index, but as a particle it has neither a fitting nor a fallback code, so no candidate
  // is left.
  test.each([
    ['ん', '名詞-非自立-一般'],
    ['すげる', '動詞-自立'],
    ['', '名詞'],
    ['ぬぬぬ', '名詞'],
    ['シゲ', '名詞-固有名詞-人名-名'],
    ['鴨', '助詞'], // only nouns are written so
  ])('%s as %s has no entry', (lemma, pos) => {
    expect(lookupJmdict(index, { lemma, reading: '', pos })).toBeUndefined();
  });
});

// ユッ is compared as ゆっ and shares one kana with ゆう, none with いう. An empty reading shares nothing,
// so the first form stays.
test('shows the kana form that is closest to the reading', () => {
  const entry = { kana: ['いう', 'ゆう'] };
  expect([bestKana(entry, 'ユッ'), bestKana(entry, '')]).toEqual(['ゆう', 'いう']);
});

describe('the dictionary file', () => {
  const file = gzipSync(JSON.stringify([[['鴨'], ['かも'], ['n'], [['duck']], 1]]));
  const duck = { lemma: '鴨', reading: '', pos: '名詞' };

  test.each([
    ['missing', new Response(null, { status: 404 }), /^词典加载失败（HTTP 404）$/],
    ['cut short', new Response(file.subarray(0, 30)), /./],
  ])('is read again after it was %s', async (_, broken, error) => {
    const answers = [broken, new Response(file)];
    const lookUp = createJapaneseLookup(async () => answers.shift() ?? Response.error());
    // Both lookups must share one load: only one broken answer is queued, so a second fetch would
    // get the good file and report no error. The later success shows that a failed load is not
    // kept.
    const failed = await Promise.all([lookUp([duck]), lookUp([duck])]);
    expect(failed.map((reply) => reply.error)).toEqual(Array(2).fill(expect.stringMatching(error)));
    // The second lookup is answered from memory: the file cannot be fetched again.
    for (const reply of [await lookUp([duck]), await lookUp([duck])]) {
      expect(reply.results?.[0]?.senses).toEqual([['duck']]);
    }
  });
});

describe('many lookups', () => {
  const query = { lemma: '鴨', reading: '', pos: '名詞' };
  const clientOf = (send: (queries: readonly LookupQuery[]) => LookupReply) =>
    createLookupClient({ ready: async () => undefined, send: async (queries) => send(queries) });

  test('go out in batches and come back in order', async () => {
    const sizes: number[] = [];
    const client = clientOf((queries) => {
      sizes.push(queries.length);
      return { results: queries.map(() => null) };
    });
    expect(await client.lookupMany(Array(1001).fill(query))).toHaveLength(1001);
    expect(sizes).toEqual([500, 500, 1]);
  });

  // The first three are refused before anything is sent; 20,001 is one above the limit. In the
  // last, two queries get one result, and as the reply names no error, the general message is
  // used.
  test.each([
    ['not a list', query, '查词请求格式不对'],
    ['a malformed query', [{ lemma: '鴨' }], '查词请求格式不对'],
    ['too many', Array(20_001).fill(query), '查词请求格式不对'],
    ['a short reply', [query, query], '查词失败'],
  ])('fail whole for %s', async (_, queries, error) => {
    const client = clientOf(() => ({ results: [null] }));
    await expect(client.lookupMany(queries)).rejects.toThrow(error);
  });
});
