/*
 * Feeds Japanese lines through the tokenizer and literalGloss and compares the resulting phrases,
 * written out as one string, with the expected Chinese. One analyser and one small table serve the
 * gloss tests, so an entry changed for one line can change another. The last test looks at the
 * collocation data itself.
 */
import { describe, expect, test } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { tokenizeLine } from '../analyser';
import { collocations } from './collocations';
import { literalGloss } from './literalGloss';

const analyser = await nodeAnalyser();
/**
 * 掛ける is 挂 here, yet the line with 電話を expects 打, which has to come from the collocations. もう, 海
 * and 山 are unknown because they have no entry.
 */
const table = new Map(
  Object.entries({
    食べる: ['吃'],
    死ぬ: ['死'],
    魚: ['鱼'],
    行く: ['去', '走'],
    見る: ['看'],
    静か: ['安静'],
    部屋: ['房间'],
    勉強: ['学习'],
    電話: ['电话'],
    掛ける: ['挂'],
    友達: ['朋友'],
    雨: ['雨'],
    降る: ['下'],
    好き: ['喜欢'],
    しょうがない: ['没办法'],
    気にする: ['介意'],
  }).map(([word, glosses]): [string, string[]] => [word, glosses]),
);

function gloss(line: string, secondary?: string) {
  // The undefined lets the default supplement in, and 悟空 comes from there.
  return literalGloss(tokenizeLine(analyser, line), table, undefined, { secondary })
    .map(
      ({ jp, zh, role }) =>
        `${jp}=${zh}${role === 'word' || role === 'particle' ? '' : `(${role})`}`,
    )
    .join(' ');
}

describe('glosses phrase by phrase', () => {
  test.each([
    ['食べなかった。', '食べなかった=没吃'],
    ['行きたい', '行きたい=想去'],
    ['行きたくない', '行きたくない=不想去'],
    ['行ってる', '行ってる=正在去'],
    ['死んだ魚が三匹', '死んだ=死了 魚=鱼 が=主语 三匹=三只'],
    ['見ていない', '見ていない=没在看'],
    ['食べたら行く', '食べたら=吃的话 行く=去'],
    ['食べてしまった', '食べてしまった=吃了（完了）'],
    ['見てください', '見てください=请看'],
    ['静かな部屋だった', '静かな=安静的 部屋だった=（以前）是房间'],
    ['友達と勉強した', '友達=朋友 と=和 勉強した=学习了'],
    ['雨が降るから行くの？', '雨=雨 が=主语 降る=下 から=的原因 行く=去'],
    ['好きですか？', '好きです=是喜欢 か=吗'],
    ['雨のように、友達みたいだ', '雨=雨 の=的 ように=好像 友達みたいだ=好像朋友'],
    ['電話を掛ける', '電話=电话 を=把 掛ける=打'],
    ['しょうがなかった', 'しょうがなかった=没办法了'],
    ['もう行かなきゃ', 'もう=もう(unknown) 行かなきゃ=得去'],
    ['行かなくてもいい、見ちゃだめ', '行かなくてもいい=不用去 見ちゃだめ=不能看'],
    ['気にするな、行くな', '気にするな=别介意 行くな=别去'],
    ['悟空さんが行く', '悟空さん=悟空(name) が=主语 行く=去'],
  ])('%s', (line, expected) => {
    expect(gloss(line)).toBe(expected);
  });
});

test('takes the gloss that the Chinese line uses', () => {
  // The table lists 去 first, so 走 shows that the second line decides.
  expect(gloss('行く', '我走了')).toBe('行く=走');
});

test('joins neighbours that nothing is known about', () => {
  expect(gloss('海、山')).toBe('海山=海山(unknown)');
});

test('every row of nouns and verbs has its Chinese', () => {
  expect(collocations().filter(({ zh }) => !zh)).toEqual([]);
});
