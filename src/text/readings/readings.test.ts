import { beforeAll, expect, test } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { dictCandidates, type JapaneseAnalyser, toToken } from '../analyser';
import { applyReadingFixes } from '.';

let analyser: JapaneseAnalyser;
beforeAll(async () => {
  analyser = await nodeAnalyser();
});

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
])('reads %s', (text, reading) => {
  expect(read(text)).toBe(reading);
});

test('a line without anything to mend comes back as the very same list', () => {
  const tokens = analyser.tokenize('猫が好きです。').map(toToken);
  expect(applyReadingFixes(tokens, dictCandidates(analyser))).toBe(tokens);
});
