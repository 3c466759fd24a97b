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

/** Words of time and number whose neighbours tell the reading. */
export const TIME_RULES: readonly ReadingRule[] = [
  {
    id: 'juppun-mo',
    name: '十分もあれば、十分で着く 是时间，读 じゅっぷん',
    surface: '十分',
    from: ['じゅうぶん'],
    to: 'じゅっぷん',
    when: ({ right, afterNext }) =>
      right === 'も' || (right === 'で' && isPos(afterNext, '動詞') && afterNext?.lemma !== 'ある'),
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
    name: '何名、何なら、何にも 的 何 读 なん',
    surface: '何',
    from: ['なに'],
    to: 'なん',
    when: ({ right, afterNext, line }) =>
      /^(名|なら|なり)$/.test(right) ||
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
    name: '食事の後、後で 的 後 读 あと',
    surface: '後',
    from: ['のち', 'ご'],
    to: 'あと',
    when: ({ previous, next, right }) =>
      isPos(previous, '助詞') ||
      (!isPos(previous, '名詞') && (isNumber(next) || /^[でをもが]$/.test(right))),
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
