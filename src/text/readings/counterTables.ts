/** How a Sino-Japanese counter sounds after some numbers: 三本 さんぼん, 四分 よんぷん. */
interface SinoCounter {
  /** After 3, 何, 1,000 and 10,000. */
  readonly voiced?: string;
  readonly afterFour?: string;
}

const PLAIN_COUNTERS =
  '回 個 ヶ月 か月 カ月 ケ月 ヵ月 箇月 ヶ所 か所 カ所 箇所 ケ所 件 曲 機 球 缶 巻 期 校 課 冊 歳 才 週間 週 隻 艘 ' +
  '世紀 社 勝 戦 食 種類 種 点 着 頭 通 丁 等 ' +
  'ヶ国 か国 カ国 ケ国 ヵ国 箇国 ヶ年 か年 カ年 ケ年 ヵ年 箇年 ヶ条 か条 カ条 ヵ条 箇条 ' +
  '回目 回分 回戦 回忌 回線 個口 期生 歳児 周 周年 周忌 丁目 等分 等席 親等 兆 級 項 ' +
  '体 作 区 句 基 季 客 局 升 尺 寸 対 層 席 店 戸 斗 斤 棟 滴 灯 石 章 節 線 脚 船 艇 角 課 貫 転 選 銭 集 首 ' +
  'センチ センチメートル ㎝';

export const SINO_COUNTERS: ReadonlyMap<string, SinoCounter> = new Map<string, SinoCounter>([
  ...PLAIN_COUNTERS.split(' ').map((counter): [string, SinoCounter] => [counter, {}]),
  ['階', { voiced: 'がい' }],
  ['軒', { voiced: 'げん' }],
  ['足', { voiced: 'ぞく' }],
  ['本', { voiced: 'ぼん' }],
  ['杯', { voiced: 'ばい' }],
  ['匹', { voiced: 'びき' }],
  ['分', { voiced: 'ぷん', afterFour: 'ぷん' }],
  ['分間', { voiced: 'ぷんかん', afterFour: 'ぷんかん' }],
  ['分の', { voiced: 'ぷんの', afterFour: 'ぷんの' }],
  ['歩', { voiced: 'ぽ' }],
  ['泊', { voiced: 'ぱく' }],
  ['発', { voiced: 'ぱつ' }],
  ['遍', { voiced: 'べん' }],
  ['票', { voiced: 'びょう' }],
  ['拍', { voiced: 'ぱく' }],
  ['編', { voiced: 'ぺん' }],
  ['敗', { voiced: 'ぱい' }],
  ['俵', { voiced: 'びょう' }],
  ['波', { voiced: 'ぱ' }],
  ['版', { voiced: 'ぱん' }],
  ['犯', { voiced: 'ぱん' }],
  ['班', { voiced: 'ぱん' }],
  ['片', { voiced: 'ぺん' }],
  ['篇', { voiced: 'ぺん' }],
]);

/** Counters by their surface alone, whatever the analyser calls them. */
export const UNTAGGED_COUNTERS: ReadonlySet<string> = new Set(['世紀', '種類', '兆', '級']);

/** The last piece of the number and the counter, as they read together. */
type NumberAndCounter = readonly [number: string, counter: string];

interface SpecialCounter {
  readonly byValue?: ReadonlyMap<number, NumberAndCounter>;
  /** These values read so only in digits: 20日 はつか, but 二十日 keeps the dictionary's reading. */
  readonly onlyInDigits?: readonly number[];
  readonly lastDigit?: Readonly<Record<number, string>>;
  readonly counter?: string;
}

const DAY_READINGS: ReadonlyMap<number, NumberAndCounter> = new Map([
  [2, ['ふつ', 'か']],
  [3, ['みっ', 'か']],
  [4, ['よっ', 'か']],
  [5, ['いつ', 'か']],
  [6, ['むい', 'か']],
  [7, ['なの', 'か']],
  [8, ['よう', 'か']],
  [9, ['ここの', 'か']],
  [10, ['とお', 'か']],
  [14, ['よっ', 'か']],
  [20, ['はつ', 'か']],
  [24, ['よっ', 'か']],
]);

const DAYS_LONG = new Map(
  Array.from(DAY_READINGS, ([days, [number]]): [number, NumberAndCounter] => [
    days,
    [number, 'かかん'],
  ]),
);

const FOUR_IS_YO: SpecialCounter = { lastDigit: { 4: 'よ' } };
const HOURS: SpecialCounter = { lastDigit: { 4: 'よ', 7: 'しち', 9: 'く' } };

/** These shorten only 6, 10 and 100: 1キロ いちキロ, but 10キロ じゅっキロ. */
export const MEASURES =
  /^(キロ|カロリー|トン|ページ|頁|ポイント|パーセント|％|パック|ポンド|ピース|ケース|カラット)/;

export const SPECIAL_COUNTERS: ReadonlyMap<string, SpecialCounter> = new Map<
  string,
  SpecialCounter
>([
  ['日', { byValue: DAY_READINGS, onlyInDigits: [20], lastDigit: { 9: 'く' } }],
  ['日間', { byValue: DAYS_LONG, onlyInDigits: [20], lastDigit: { 9: 'く' } }],
  ['番', { byValue: new Map([[110, ['とお', 'ばん']]]) }],
  ['歳', { byValue: new Map([[20, ['', 'はたち']]]), onlyInDigits: [20] }],
  ['人', FOUR_IS_YO],
  ['人前', FOUR_IS_YO],
  ['人組', FOUR_IS_YO],
  ['時', HOURS],
  ['時半', HOURS],
  ['時限', FOUR_IS_YO],
  ['時間', { lastDigit: { 4: 'よ', 9: 'く' } }],
  ['棟', { byValue: new Map([[1, ['ひと', 'むね']]]), counter: 'とう' }],
  ['年', FOUR_IS_YO],
  ['年間', FOUR_IS_YO],
  ['年度', FOUR_IS_YO],
  ['年目', FOUR_IS_YO],
  ['畳', FOUR_IS_YO],
  ['年生', FOUR_IS_YO],
  ['円', FOUR_IS_YO],
  ['月', { lastDigit: { 4: 'し', 7: 'しち', 9: 'く' }, counter: 'がつ' }],
]);

export const FIRST_OF_MONTH: NumberAndCounter = ['つい', 'たち'];

/** Before 十分 they mean "enough": もう十分 じゅうぶん. */
export const ENOUGH_BEFORE = ['もう', 'それで', 'これで', 'あれで', 'それだけで', 'これだけで'];

export const NATIVE_NUMBERS: ReadonlyMap<string, string> = new Map([
  ['一', 'ひと'],
  ['1', 'ひと'],
  ['１', 'ひと'],
  ['二', 'ふた'],
  ['2', 'ふた'],
  ['２', 'ふた'],
]);

/** Counters after ひと and ふた that keep their own reading. */
const TAGGED_NATIVE_COUNTERS = '晩 通り 皿 切れ 粒 束 袋 桁 箱 口 筋 揃い 振り 握り 掴み'.split(
  ' ',
);

/** Native counters that the analyser takes for something else. */
export const UNTAGGED_NATIVE_COUNTERS: ReadonlySet<string> = new Set(
  (
    '駅 部屋 つまみ つかみ にぎり かけ すくい 掬い かじり 煮立ち 株 枝 匙 さじ 鍋 鉢 籠 樽 冬 回り まわり 波乱 悶着 ' +
    '頑張り 踏ん張り 工夫 泳ぎ 走り 遊び 稼ぎ 儲け 暴れ 芝居 勝負 塗り 巻き 拭き 押し 区切り くぎり'
  ).split(' '),
);

export const NATIVE_COUNTERS: ReadonlySet<string> = new Set([
  ...TAGGED_NATIVE_COUNTERS,
  ...UNTAGGED_NATIVE_COUNTERS,
]);

export const PERSON_COUNTERS: ReadonlyMap<string, string> = new Map([
  ['人', 'り'],
  ['人組', 'りぐみ'],
]);

interface InternalSound {
  readonly unit: string;
  readonly after: readonly string[];
  /** New reading of the digit before the unit; left out when it stays. */
  readonly digit?: string;
  readonly reading: string;
}

/** Sound changes inside numbers in kanji: 三百 さんびゃく, 八千 はっせん. */
export const NUMBER_INTERNAL: readonly InternalSound[] = [
  { unit: '百', after: ['三', '何', '3'], reading: 'びゃく' },
  { unit: '百', after: ['六', '6'], digit: 'ろっ', reading: 'ぴゃく' },
  { unit: '百', after: ['八', '8'], digit: 'はっ', reading: 'ぴゃく' },
  { unit: '千', after: ['三', '何', '3'], reading: 'ぜん' },
  { unit: '千', after: ['八', '8'], digit: 'はっ', reading: 'せん' },
  { unit: '千', after: ['一', '1'], digit: 'いっ', reading: 'せん' },
];
