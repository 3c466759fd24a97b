/*
 * Runs short lines through the analyser, the word merging and the ruby blocks, and compares the
 * results as plain strings. One analyser is loaded before the tests and shared by them, so
 * `wordsOf` works only inside a test body. The block tests join katakana compounds first and give
 * the same small English table to both steps. The last test builds its words by hand to check the
 * limit on lookups.
 */
import { beforeAll, describe, expect, test } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { type JapaneseAnalyser, tokenizeLine } from '../analyser';
import { buildRubyBlocks, mergeKatakanaCompounds, mergeTokensIntoWords, wordsToLookUp } from '.';

let analyser: JapaneseAnalyser;
beforeAll(async () => {
  analyser = await nodeAnalyser();
});
const wordsOf = (text: string) => mergeTokensIntoWords(tokenizeLine(analyser, text));

// Each row holds a line and its words with one blank between them; the check splits at the blank,
// so no expected word may contain one.
test.each([
  ['食べさせられたくなかった', '食べさせられたくなかった'],
  ['ずっと見ている。', 'ずっと 見ている 。'],
  ['見て、笑った', '見 て 、 笑った'],
  ['まだ来てないよ', 'まだ 来てない よ'],
  ['毎日勉強する', '毎日 勉強する'],
  ['そんなことして', 'そんな こと し て'],
  ['泣いていた事は', '泣いていた 事 は'],
  ['教えていただけませんか', '教え て いただけません か'],
  ['食べたがって困る', '食べたがっ て 困る'],
  ['もう行っちゃうんだ', 'もう 行っちゃう ん だ'],
  ['帰っちゃうの', '帰っちゃう の'],
  ['帰ってんの', '帰ってん の'],
  ['一杯やってく？', '一杯 やってく ？'],
  ['潰れちゃったらしい', '潰れちゃったらしい'],
  ['なかないで、ぼくが', 'なかない で 、 ぼく が'],
  ['くすりをのんだ', 'くすり を のんだ'],
  ['風邪ひくから', '風邪 ひく から'],
  ['ともだちとはなした', 'ともだち と はなした'],
  ['私も連れてって。', '私 も 連れてっ て 。'],
  ['やさいがすき', 'やさい が すき'],
  ['そのはこのなか', 'その はこ の なか'],
  ['ひとりないた', 'ひとり ないた'],
  ['まいにちないていました', 'まいにち ないていました'],
  ['デパートであたらしいくつを', 'デパート で あたらしい くつ を'],
  ['バスていまで', 'バスてい まで'],
  ['どこにいったんですか', 'どこ に いった ん です か'],
  ['よくあるまちがいなんです', 'よく ある まちがい な ん です'],
  ['待っていたんだ!', '待っていた ん だ !'],
  ['これはね、待っててください。', 'これ は ね 、 待っててください 。'],
  ['予約が入ってまして。', '予約 が 入ってまし て 。'],
  ['唐揚げください', '唐 揚げ ください'],
  ['誰かいるか？', '誰 か いる か ？'],
  ['徐々に増える', '徐々に 増える'],
  ['ねえ、かおるちゃん', 'ねえ 、 かおる ちゃん'],
  ['寝てたらサンタさんが来た', '寝てたら サンタ さん が 来た'],
  ['ゆいちゃんはゆなを待ってる', 'ゆい ちゃん は ゆな を 待ってる'],
  ['セコいことしない', 'セコい こと しない'],
  ['もっと見たまえ', 'もっと 見たまえ'],
  ['スター・ウォーズを見た', 'スター ・ ウォーズ を 見た'],
  ['店、継ごうかなって', '店 、 継ごう か な って'],
])('shows the words of %s', (text, words) => {
  expect(wordsOf(text).map((word) => word.surface)).toEqual(words.split(' '));
});

test('subtitles end without a point', () => {
  expect(wordsOf('とてもいい').at(-1)?.lemma).toBe('いい');
});

describe('blocks', () => {
  const english = new Map([
    ['コーヒーカップ', 'coffee cup'],
    ['テレビ', 'television'],
  ]);
  // Writes a block as its bottom row with the top row in brackets, so 4月 read しがつ becomes 4月[しがつ];
  // a block without a bottom row is only its top.
  const blocksOf = (text: string, spans: Parameters<typeof buildRubyBlocks>[1] = []) =>
    buildRubyBlocks(mergeKatakanaCompounds(wordsOf(text), english), spans, english).map(
      ({ top, bottom }) => (bottom === null ? top : `${bottom}[${top}]`),
    );

  test.each([
    ['2026年4月1日', '2026年[にせんにじゅうろくねん] 4月[しがつ] 1日[ついたち]'],
    ['２０分で５人', '２０分[にじゅっぷん] で ５人[ごにん]'],
    ['1.5倍の1人', '1.5倍[いってんごばい] の 1人[ひとり]'],
    ['もう2つで100%だ', 'もう 2つ[ふたつ] で 100%[ひゃくぱーせんと] だ'],
    ['一九四五年の二〇歳', '一九四五年[せんきゅうひゃくよんじゅうごねん] の 二〇歳[はたち]'],
    ['コーヒーカップとテレビ', 'coffee cup[コーヒーカップ] と television[テレビ]'],
    ['二月、OK？', '二月[にがつ] 、 OK ？'],
  ])('of %s', (text, blocks) => {
    expect(blocksOf(text).join(' ')).toBe(blocks);
  });

  test("keep the subtitle file's own ruby and fill in the rest", () => {
    // 字 stands directly beside the ruby, where the reading cannot be divided, so the analyser's
    // whole かんじ is kept.
    expect(blocksOf('漢字', [{ start: 0, end: 1, reading: 'カン' }])).toEqual(['漢字[かんじ]']);
    expect(blocksOf('理由', [{ start: 0, end: 2, reading: 'わけ' }])).toEqual(['理由[わけ]']);
    // The fixed べ divides たべもの into た for 食 and もの for 物, and the file's もん takes the place of もの.
    expect(blocksOf('食べ物', [{ start: 2, end: 3, reading: 'モン' }])).toEqual([
      '食べ物[たべもん]',
    ]);
    // It reaches over the word's edge.
    expect(blocksOf('理由', [{ start: 1, end: 3, reading: 'わけ' }])).toEqual(['理由[りゆう]']);
  });
});

test('asks for at most 60 unknown katakana words', () => {
  const words = Array.from({ length: 80 }, (_, at) => {
    // The surfaces run on from テレァ in code point order. That first one is in the ambiguous set and
    // is skipped, so テレア leads the list, and the limit cuts the rest to 60.
    const surface = `テレ${String.fromCharCode(0x30a1 + at)}`;
    return { ...wordsOf('テレビ')[0], surface, lemma: surface } as ReturnType<typeof wordsOf>[0];
  });
  const asked = wordsToLookUp([{ words }, { words }], new Map(), new Set(['テレァ']), new Map());
  expect([asked.length, asked[0]]).toEqual([60, 'テレア']);
});
