/*
 * Chooses between readings of time and number words such as 十分, 何 and 後 by what stands around
 * them. Each rule is plain data: a surface, the readings it may replace, the one it puts there,
 * and a `when` test over the neighbouring tokens and the text of the line. The rules for 四, 何人 and
 * the weekdays are made from short lists, one rule for each entry.
 */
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
  /^(名|枚|両|試合|割引き?|なら|なり|号|級|世紀|世代|文字|列|学年|学期|学級|連勝|連敗|連休|塁|部屋|セット|グループ|チーム|箇条|次元|親等)$/;

/** 十分遅れる; 十分考える is thinking enough. */
const TAKES_MINUTES =
  /^(ください|下さい|くれ|遅[れ刻]|早[くめ]|過ぎ[たてに]|煮[込てま]|茹で[てま]|ゆで[てま]|焼[きい]|蒸[しら]|寝かせ|放置|待って|弱(?![いくっ])|強(?![いくかい力])|足らず|ちょうど)/;

/** Words of time and number whose neighbours tell the reading. */
export const TIME_RULES: readonly ReadingRule[] = [
  {
    id: 'juppun-mo',
    name: '五十分、十分もあれば、十分で着く 是时间，读 じゅっぷん',
    surface: '十分',
    from: ['じゅうぶん'],
    to: 'じゅっぷん',
    // 十分である says that something is enough, so ある is kept out although 十分で着く counts minutes.
    when: ({ previous, right, afterNext }) =>
      isNumber(previous) ||
      right === 'も' ||
      (right === 'で' && isPos(afterNext, '動詞', '名詞-サ変接続') && afterNext?.lemma !== 'ある'),
  },
  {
    id: 'juppun-walk',
    name: '歩いて十分、駅から十分、十分遅れる 是时间，读 じゅっぷん',
    surface: '十分',
    from: ['じゅうぶん'],
    to: 'じゅっぷん',
    // 駅から十分 needs a noun before から; after a verb, から tells no starting place.
    when: ({ left, beforePrevious, following }) =>
      TAKES_MINUTES.test(following) ||
      /^(あと|約|およそ|ほんの|たった|徒歩|残り)$/.test(left) ||
      (/^[てで]$/.test(left) && /^(歩い|走っ)$/.test(beforePrevious?.surface ?? '')) ||
      (left === 'で' &&
        /^(徒歩|車|バス|電車|自転車|タクシー)$/.test(beforePrevious?.surface ?? '')) ||
      (left === 'から' && isPos(beforePrevious, '名詞')),
  },
  ...['四', '4', '４'].map(
    (surface): ReadingRule => ({
      id: `yoban-${surface}`,
      name: '棒球的四番打者：四番 读 よばん',
      surface,
      from: ['よん'],
      to: 'よ',
      // A number before it, as in 十四番, keeps よん, and so does a line that never speaks of baseball.
      when: ({ previous, right, line }) =>
        !isNumber(previous) &&
        right === '番' &&
        /満塁|打者|打線|打順|バッター|ホームラン|エース|野球|打席/.test(line),
    }),
  ),
  {
    id: 'juunibun',
    name: '十二分に注意 是充分，读 じゅうにぶん',
    surface: '分',
    from: ['ふん'],
    to: 'ぶん',
    when: ({ left, beforePrevious, following }) =>
      left === '二' &&
      beforePrevious?.surface === '十' &&
      /^に(気|注意|発揮|楽|満|活|味|堪|力)/.test(following),
  },
  {
    id: 'wari-bu',
    name: '三割五分の打率 的 分 读 ぶ',
    surface: '分の',
    from: ['ふんの', 'ぷんの'],
    to: 'ぶの',
    // The digit has to stand right between 割 and 分: 五分の by itself keeps its minutes.
    when: ({ line }) => /割[一二三四五六七八九0-9０-９]分の/.test(line),
  },
  // 何人ですか、日本人ですか asks for a country, 何人ですか for a number.
  ...(
    [
      ['何', 'なん', 'なに'],
      ['人', 'にん', 'じん'],
    ] as const
  ).map(
    ([surface, from, to]): ReadingRule => ({
      id: `nanijin-${to}`,
      name: `问国籍的 何人 里，${surface} 读 ${to}`,
      surface,
      from: [from],
      to,
      // 何 looks right for 人 and 人 looks left for 何, under the same tests of the line, so that both
      // halves change together: なんにん becomes なにじん.
      when: ({ left, right, line }) =>
        (surface === '何' ? right === '人' : left === '何') &&
        /何人(です|だ|な)/.test(line) &&
        /(日本|米国|外国|中国|韓国|フランス|アメリカ|イギリス|ドイツ|イタリア|インド|ロシア|スペイン|ブラジル)人|国籍|どこの国/.test(
          line,
        ),
    }),
  ),
  {
    id: 'hitotsuki',
    name: '一月前、一月に二回 的 一月 是一个月，读 ひとつき',
    surface: '一月',
    from: ['いちがつ'],
    to: 'ひとつき',
    // 一月前半 and 一月後半 are halves of January. After に a count must follow: 一月に二回 fits, 一月に生まれた does
    // not.
    when: ({ following }) =>
      /^(前(?!半)|後(?!半)|も([すし経たか]|ない)|以上|半|ぶり|近く|余り|おき|ごと|に([一二三四五六七八九十数何0-9０-９]+|いっ)[回度冊本])/.test(
        following,
      ),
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
    // 何にも増して keeps なに.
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
    // Works by exception: 何分よろしく and 何分にも keep なにぶん, and what else follows is taken to mean
    // minutes.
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
      // As a prefix it is あと only before a number.
      if (isPos(token, '接頭詞') && !isNumber(next)) return false;
      // At the head of a line, 後に before a noun is のちに.
      const isLater = !previous && right === 'に' && isPos(afterNext, '名詞');
      // 三日後 keeps its reading behind the noun; a pronoun does not count as such a noun.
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
      // 何時か分からない asks for the hour, 何時か会おう is いつか; only a word of knowing or telling in the line
      // decides.
      if (right === 'か') return /[分知教聞覚]|わか/.test(line);
      if (right === 'の') return afterNext?.surface !== '間';
      // The second test keeps いつ where も comes one token later, as in 何時までも.
      return !/^(も|ぞ|や|何時)/.test(right) && afterNext?.surface !== 'も';
    },
  },
  {
    id: 'aida-long',
    name: '長い間、しばらくの間 的 間 读 あいだ',
    surface: '間',
    from: ['ま'],
    to: 'あいだ',
    // 知らん間に stays ま, hence the exception for ん; so does 束の間.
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
    // 今日は暑い and 今日は、 go on after は and keep きょう.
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
      // Both brackets are needed, but their tokens may hold more signs, so only the touching ends
      // are tested.
      when: ({ left, right }) => /[（(]$/.test(left) && /^[）)]/.test(right),
    }),
  ),
];
