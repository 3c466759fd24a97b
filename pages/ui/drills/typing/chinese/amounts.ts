// What stands with a number, and how both are read together.
import { joinSyllables } from './pinyin';
import { digitReadings, MOST_READINGS, wholeReadings } from './wholeNumbers';

/**
 * Takes one choice of each list and joins them in order, up to MOST_READINGS results. One empty
 * list makes the whole result empty, so a part that may be left out must offer '' as a choice.
 */
export const combine = (...choices: readonly (readonly string[])[]): readonly string[] =>
  joinSyllables(choices, MOST_READINGS);

/**
 * In each entry the first word is the measure as it is written, and the words after it are its
 * readings.
 */
const MEASURES: ReadonlyMap<string, readonly string[]> = new Map(
  `
°c du sheshidu shesidu|°f huashidu du|° du|‰ qianfenzhi|kg gongjin qianke|g ke|mg haoke|t dun|lb bang
oz angsi|km gongli qianmi|m mi|cm limi gongfen|mm haomi|nm nami|ft yingchi
m2 pingfangmi pingfang pingmi|km2 pingfanggongli|m3 lifangmi lifang|l sheng|ml haosheng|cc haosheng
km/h gonglimeixiaoshi qianmimeixiaoshi shisu maishi|m/s mimeimiao|h xiaoshi|min fenzhong fen|s miao
ms haomiao|hz hezi|khz qianhe|mhz zhaohe|ghz jihe|kb qianzijie|mb zhaozijie zhao|gb jizijie ji
tb taizijie|w wa wan|kw qianwa|kwh du qianwashi|v fu|a an|k qian|kcal daka qianka`
    .trim()
    .split(/[|\n]/)
    .map((row) => row.split(' '))
    .map(([measure = '', ...readings]) => [measure, readings]),
);

/** The longest first, as a pattern must try them. */
export const MEASURE_NAMES = [...MEASURES.keys()].sort((a, b) => b.length - a.length);

/** A measure may also be typed as it is written. */
export const measureReadings = (measure: string): readonly string[] => [
  ...(MEASURES.get(measure) ?? []),
  ...(/^[a-z]+\d?$/.test(measure) ? [measure] : []),
];

const CURRENCIES: ReadonlyMap<string, readonly string[]> = new Map([
  ['¥', ['yuan', 'kuai', 'renminbi']],
  ['$', ['meiyuan', 'kuai', 'meijin', 'meidao']],
  ['€', ['ouyuan']],
  ['£', ['yingbang']],
]);

export const currencyReadings = (sign: string): readonly string[] => CURRENCIES.get(sign) ?? [];

const partsOf = (written: string): readonly [whole: string, fraction: string] => {
  // "1,234.5" gives "1234" and "5"; without a point the fraction is empty.
  const [whole = '', fraction = ''] = written.replaceAll(',', '').split('.');
  return [whole, fraction];
};

/** 3.5 of them is sankuaiwu, sanyuanwumao and more. */
export function moneyReadings(written: string): readonly string[] {
  const [whole, fraction] = partsOf(written);
  // This takes the fraction apart by characters: for 3.5 the tenths are 5 and the hundredths fall
  // back to 0.
  const [tenths = '0', hundredths = '0'] = fraction;
  if (fraction.length > 2 || (tenths === '0' && hundredths === '0')) {
    return combine(wholeReadings(whole), ['yuan', 'kuai']);
  }
  // The yuan of 0.5 are not said, which leaves wumao.
  const yuan = whole === '0' ? [''] : combine(wholeReadings(whole), ['yuan', 'kuai']);
  // Mao may be dropped only when no fen follow: 3.5 is sankuaiwu, but 3.25 needs its mao, as in
  // sankuaiermaowu. For 3.05 a ling may stand in their place.
  const mao =
    tenths === '0'
      ? ['ling', '']
      : combine(wholeReadings(tenths), hundredths === '0' ? ['', 'mao', 'jiao'] : ['mao', 'jiao']);
  const fen = hundredths === '0' ? [''] : combine(wholeReadings(hundredths), ['', 'fen']);
  return combine(yuan, mao, fen);
}

/** 1.75 metres is yimiqiwu. */
export function metreReadings(written: string): readonly string[] {
  const [whole, fraction] = partsOf(written);
  // A whole number gives nothing here, as the number and its 米 are then matched one after the
  // other.
  return fraction ? combine(wholeReadings(whole), ['mi'], digitReadings(fraction)) : [];
}

/**
 * The place one step below, which may be said after the decimal digit: 3.5万 is three wan and five
 * qian.
 */
const NEXT_PLACE: Readonly<Record<string, string>> = { qian: 'bai', wan: 'qian', yi: 'qianwan' };

/** 3.5 of 万 is sanwanwu or sanwanwuqian. */
export function decimalUnitReadings(written: string, place: string): readonly string[] {
  const [whole, fraction] = partsOf(written);
  // Only a single digit other than 0 fits the place below, so 3.25 gives no joined reading.
  if (!/^[1-9]$/.test(fraction)) return [];
  return combine(wholeReadings(whole), [place], wholeReadings(fraction), [
    '',
    NEXT_PLACE[place] ?? '',
  ]);
}
