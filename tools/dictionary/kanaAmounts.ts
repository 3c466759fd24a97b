// Writes how amounts are written in kana: さんさつ for 三冊. The readings are the analyser's own.
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { tokenizeLine } from '../../src/text/analyser';
import { nodeAnalyser } from '../nodeAnalyser';

const FILE = fileURLToPath(
  new URL('../../src/text/analyser/kanaAmounts.generated.json', import.meta.url),
);

const NUMBERS = [...'一二三四五六七八九十何'];
const COUNTERS = '階 回 歳 円 冊 枚 匹 台 杯 個 本 人 時 時間 分 日 年 番 週間 か月 度 足 羽'.split(
  ' ',
);
const MORE = (
  '二千円 三千円 五千円 二万円 三万円 五万円 十万円 十一時 十二時 五十円 百円 二百円 三百円 五百円 一万円 ' +
  '百年 千年 百人 百回 百歳 一月 二月 三月 四月 五月 六月 七月 八月 九月 十月 十一月 十二月'
).split(' ');
/** These are other words far more often. */
const WORDS =
  /^(?:いっぱい|いちばん|いちど|いちじ|にわ|にほん|にじ|くじ|なんど|ひとり|ふたり|はたち)$/;

const analyser = await nodeAnalyser();
const amounts = new Map<string, string>();
/** Up to 九十九: somebody's age, and minutes. */
const tens = ['十', ...'二三四五六七八九'].map((digit) => (digit === '十' ? digit : `${digit}十`));
const higher = tens.flatMap((ten) => ['', ...'一二三四五六七八九'].map((digit) => ten + digit));
const aged = higher.flatMap((number) => [`${number}歳`, `${number}分`, `${number}度`]);
const counted = COUNTERS.flatMap((counter) => NUMBERS.map((number) => number + counter));
for (const amount of [...counted, ...aged, ...MORE]) {
  const kana = tokenizeLine(analyser, amount)
    .map(({ reading }) => reading)
    .join('');
  // ごかい is the fifth floor, and five times.
  if (!WORDS.test(kana) && !amounts.has(kana)) amounts.set(kana, amount);
}
writeFileSync(FILE, `${JSON.stringify(Object.fromEntries(amounts), undefined, 1)}\n`);
console.log(`kanaAmounts.generated.json: ${amounts.size} amounts`);
