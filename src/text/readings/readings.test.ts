/*
 * Runs the real analyser and the whole chain of fixes on short lines, then compares the kana of
 * the entire line. Since the fixes run one after another, a row can fail through any of them, not
 * just the one it was written for.
 */
import { beforeAll, expect, test } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { dictCandidates, type JapaneseAnalyser, toToken } from '../analyser';
import { applyReadingFixes } from '.';

/**
 * Filled once before the tests, because loading is asynchronous; `read` must not be called
 * earlier.
 */
let analyser: JapaneseAnalyser;
beforeAll(async () => {
  analyser = await nodeAnalyser();
});

/**
 * A token without a reading shows its surface, as ？ does. If that holds digits or kanji it becomes
 * empty instead, so a missing reading leaves a gap and the comparison fails.
 */
const read = (text: string) =>
  applyReadingFixes(analyser.tokenize(text).map(toToken), dictCandidates(analyser))
    .map((token) => token.reading || (/[0-9０-９一-龠]/.test(token.surface) ? '' : token.surface))
    .join('');

test.each([
  // Numbers and counters
  ['2026円', 'にせんにじゅうろくえん'],
  ['１２人と14人', 'じゅうににんとじゅうよにん'],
  ['4月1日の7時', 'しがつついたちのしちじ'],
  ['9月20日', 'くがつはつか'],
  ['20歳', 'はたち'],
  ['3分と4分と10分', 'さんぷんとよんぷんとじゅっぷん'],
  ['1本、3本、6本', 'いっぽん、さんぼん、ろっぽん'],
  ['三日で六百', 'みっかでろっぴゃく'],
  ['一人と二晩', 'ひとりとふたばん'],
  ['十一人', 'じゅういちにん'],
  ['もう十分', 'もうじゅうぶん'],
  ['十分ほど', 'じゅっぷんほど'],
  ['2,480円と1.5倍', 'にせんよんひゃくはちじゅうえんといってんごばい'],
  ['1000万円の6キロ', 'いっせんまんえんのろっきろ'],
  ['今月の一日', 'こんげつのついたち'],
  ['2日(火)、3日（木）', 'ふつか(か)、みっか（もく）'],
  ['二十歳の百合', 'はたちのゆり'],
  ['午前0時に007', 'ごぜんれいじにぜろぜろなな'],
  // Words that depend on their neighbours
  ['何で？何が？', 'なんで？なにが？'],
  ['お金が', 'おかねが'],
  ['金メダル', 'きんめだる'],
  ['一日中と午前中', 'いちにちじゅうとごぜんちゅう'],
  ['誰も来られない', 'だれもこられない'],
  ['放っておく', 'ほうっておく'],
  ['買うてきた', 'こうてきた'],
  ['熱っ！', 'あつっ！'],
  ['唐揚げ', 'からあげ'],
  ['このカレー、辛い', 'このかれー、からい'],
  ['辛い毎日', 'つらいまいにち'],
  ['どこに行ってた？', 'どこにいってた？'],
  ['調査を行った', 'ちょうさをおこなった'],
  ['我が道を行って', 'わがみちをいって'],
  ['店が開く。目を開く', 'みせがあく。めをひらく'],
  ['あの方が早い方がいい', 'あのかたがはやいほうがいい'],
  ['食事の後、その後', 'しょくじのあと、そのご'],
  ['空の箱と青い空', 'からのはことあおいそら'],
  ['雨が降りそう。電車を降りた', 'あめがふりそう。でんしゃをおりた'],
  ['田中明が東日本へ', 'たなかあきらがひがしにほんへ'],
])('reads %s', (text, reading) => {
  expect(read(text)).toBe(reading);
});

// toBe compares identity, so an equal copy would fail: a fix that changes nothing has to hand back
// the list it was given.
test('a line without anything to mend comes back as the very same list', () => {
  const tokens = analyser.tokenize('猫が好きです。').map(toToken);
  expect(applyReadingFixes(tokens, dictCandidates(analyser))).toBe(tokens);
});
