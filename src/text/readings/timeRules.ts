import { isNumber, isPos } from '../token';
import type { ReadingRule } from './readingRules';

/** Weekdays in brackets, as behind a date: 1日（木）. The characters' other readings come first. */
const WEEKDAYS: readonly (readonly [surface: string, reading: string, from: string])[] = [
  ['月', 'げつ', 'つき がつ'],
  ['火', 'か', 'ひ'],
  ['水', 'すい', 'みず'],
  ['木', 'もく', 'き'],
  ['金', 'きん', 'かね きむ'],
  ['日', 'にち', 'ひ'],
];

/** Counted things that the dictionary does not call counters. */
const COUNTED =
  /^(名|なら|なり|号|級|世紀|世代|文字|列|学年|学期|学級|連勝|連敗|連休|塁|部屋|セット|グループ|チーム|箇条|次元|親等)$/;

/** Words of time and number whose neighbours tell the reading. */
export const TIME_RULES: readonly ReadingRule[] = [
  {
    id: 'juppun-mo',
    name: '五十分、十分もあれば、十分で着く 是时间，读 じゅっぷん',
    surface: '十分',
    from: ['じゅうぶん'],
    to: 'じゅっぷん',
    when: ({ previous, right, afterNext }) =>
      isNumber(previous) ||
      right === 'も' ||
      (right === 'で' && isPos(afterNext, '動詞') && afterNext?.lemma !== 'ある'),
  },
  {
    id: 'yo',
    name: '夜が明ける、夜が更ける 的 夜 读 よ',
    surface: '夜',
    from: ['よる'],
    to: 'よ',
    when: ({ right, afterNext }) =>
      /^[がもの]$/.test(right) && /^(明ける|更ける|ふける)$/.test(afterNext?.lemma ?? ''),
  },
  {
    id: 'nan-mei',
    name: '何名、何号室、何なら、何にも 的 何 读 なん',
    surface: '何',
    from: ['なに'],
    to: 'なん',
    when: ({ right, afterNext, line }) =>
      COUNTED.test(right) ||
      (right === 'に' && afterNext?.surface === 'も' && !line.includes('何にも増し')),
  },
  {
    id: 'nanpun',
    name: '何分かかる 是几分钟，读 なんぷん',
    surface: '何分',
    from: ['なにぶん'],
    to: 'なんぷん',
    when: ({ right, afterNext }) =>
      !/^(よろしく|宜しく)$/.test(right) && !(right === 'に' && afterNext?.surface === 'も'),
  },
  {
    id: 'tai',
    name: '比分 3対2 的 対 读 たい',
    surface: '対',
    from: ['つい'],
    to: 'たい',
    when: ({ next }) => isNumber(next),
  },
  {
    id: 'ato-no',
    name: '不跟在名词后的 後 读 あと（後に大統領になる 除外）',
    surface: '後',
    from: ['のち', 'ご', 'こう'],
    to: 'あと',
    when: ({ token, previous, next, right, afterNext }) => {
      if (isPos(token, '接頭詞') && !isNumber(next)) return false;
      const isLater = !previous && right === 'に' && isPos(afterNext, '名詞');
      return !isLater && (!isPos(previous, '名詞') || isPos(previous, '名詞-代名詞'));
    },
  },
  {
    id: 'sono-ato',
    name: 'その後で、その後を追う 的 後 读 あと',
    surface: 'その後',
    from: ['そのご'],
    to: 'そのあと',
    when: ({ right }) => /^[でを]$/.test(right),
  },
  {
    id: 'nanji',
    name: '何時まで 问的是几点，读 なんじ（何時も、何時の間に、何時か 除外）',
    surface: '何時',
    from: ['いつ'],
    to: 'なんじ',
    when: ({ right, afterNext, line }) => {
      if (right === 'か') return /[分知教聞覚]|わか/.test(line);
      if (right === 'の') return afterNext?.surface !== '間';
      return !/^(も|ぞ|や|何時)/.test(right) && afterNext?.surface !== 'も';
    },
  },
  {
    id: 'aida-long',
    name: '長い間、しばらくの間 的 間 读 あいだ',
    surface: '間',
    from: ['ま'],
    to: 'あいだ',
    when: ({ previous, left, beforePrevious }) =>
      isPos(previous, '形容詞') ||
      (isPos(previous, '助動詞') && left !== 'ん') ||
      (left === 'の' && !/^(一瞬|瞬く|束|つか|[ぁ-ゖァ-ヺ])$/.test(beforePrevious?.surface ?? '')),
  },
  {
    id: 'goro',
    name: 'いつ頃、3時頃 的 頃 读 ごろ',
    surface: '頃',
    from: ['ころ'],
    to: 'ごろ',
    when: ({ previous, left, beforePrevious }) =>
      isPos(previous, '名詞') || (left === 'つ' && beforePrevious?.surface === 'い'),
  },
  {
    id: 'konnichi',
    name: '单独一句的 今日は 是问候，读 こんにちは',
    surface: '今日',
    from: ['きょう'],
    to: 'こんにち',
    when: ({ previous, right, afterNext }) =>
      (!previous || previous.pos === '記号') &&
      right === 'は' &&
      (!afterNext || /^[。！!]$/.test(afterNext.surface)),
  },
  ...WEEKDAYS.map(
    ([surface, to, from]): ReadingRule => ({
      id: `weekday-${to}`,
      name: `括号里的星期：（${surface}）读 ${to}`,
      surface,
      from: from.split(' '),
      to,
      when: ({ left, right }) => /[（(]$/.test(left) && /^[）)]/.test(right),
    }),
  ),
];
