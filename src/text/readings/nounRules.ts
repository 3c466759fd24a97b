/*
 * Gives nouns with several readings the one that their surroundings call for. A rule pairs a
 * surface with the readings it may replace and the new one, and its condition judges the
 * neighbouring tokens or the whole line. The topic table is turned into rules of the same shape,
 * which stand first. Rules can share a surface and build on each other's results: 下 goes from か or
 * げ to した after 右, and it is した that becomes もと after 法の. A changed condition therefore has to be
 * checked against the other rules for that word.
 */
import { isPos } from '../token';
import type { ReadingRule } from './readingRules';

/**
 * Entries are parted by exactly one space; a double one would put an empty string into the set.
 * That matters because the rules look up a missing neighbour as an empty string and count on not
 * finding it.
 */
const words = (text: string): ReadonlySet<string> => new Set(text.split(' '));

const MONEY_MATTERS = words(
  'なる 話 ため 力 亡者 問題 無駄 切れ目 やり取り 使い道 心配 事 こと 管理',
);
const CONTAINERS = words(
  '箱 瓶 缶 皿 グラス コップ ボトル ペットボトル 財布 部屋 袋 冷蔵庫 カップ バケツ 器 容器 段ボール 席 ベッド 棚 弁当箱',
);
const HORNED = words(
  '牛 鹿 鬼 羊 山羊 ヤギ 竜 龍 サイ 悪魔 ユニコーン トナカイ カブトムシ ドラゴン 兎 シカ',
);
const AMERICAN = words(
  '利上げ 利下げ 経済 研究 大統領 景気 株 株価 金利 雇用 中央銀行 政府 制裁 関税 軍 大学 企業 国務 長官 専門 メディア',
);
const PLACES =
  /神社|境内|寺|墓|駐車場|倉庫|ホテル|校庭|山荘|道|公園|路地|場所|通り|森|夜|廊下|街|町|駅|部屋|所|海岸|山|校舎|倉庫|ビル|島|村/;
const PEOPLE = words(
  '他 ほか 多く 全て すべて 一部 学生 女性 男性 外国 外国人 年配 高齢 高齢者 地元 大人 日本人 初めて 希望 お持ち 持ち お近く 家族 一般 お住まい 住まい 未成年 お一人 お客様 関係者 お連れ 担当 ご担当 係 受付 責任者 隣 お隣 目上 年上 年下 会社 先方 ご近所 近所 上司',
);
const OTHER_PEOPLE = words('いらっしゃる おる なさる くださる 下さる');

const UNDER = words('名 法 指導 監督 支配 命令 管理 条件 合意 協力 原則 監視 保護 旗');

/**
 * An empty text passes as well as one that ends in hiragana, so a word with nothing before it
 * counts as standing alone. 高い before 山 passes and gives やま, while 富士 fails and leaves さん.
 */
const ENDS_IN_HIRAGANA = /^$|[ぁ-ん]$/;

const AT_THE_MARKET =
  /^(働く|行く|買う|売る|会う|着く|いる|寄る|戻る|歩く|通う|人|人々|人たち|店|おじさん|おばさん)$/;
const ON_A_CHART =
  /表(に|で|が)(まと|し[たてま]|する|なっ|書|載|示|記|入力|加え|足|比|見やす|できた|出来|ある|あり|必要)/;
/**
 * Tied to the start of the lemma but not to its end, so 計算 and 計算する both pass. AT_THE_MARKET is
 * tied at both ends and needs the full lemma.
 */
const MEASURED =
  /^(大きい|小さい|高い|低い|正しい|間違う|おかしい|変わる|変化|異常|正常|計算|入力|代入|求める|測る|超える|違う|出る|ゼロ|取得|読み取る)/;

/** Nouns of one character, and a few longer ones, whose neighbours tell the reading. */
const EDGED =
  /^(川|池|湖|海|沼|崖|がけ|谷|コップ|カップ|グラス|眼鏡|メガネ|めがね|皿|鍋|桶|帽子|窓|穴|井戸|ベッド|目|テーブル|机|プール|風呂|浴槽|屋根|道|火口|絶望|深淵)$/;

/** The word, its reading in the dictionary, and the one it has where the line speaks of such things. */
const TOPICS: readonly (readonly [surface: string, from: string, to: string, topic: RegExp])[] = [
  ['お札', 'おさつ', 'おふだ', /神社|お?寺|魔除け|厄|神棚|巫女|封印|悪霊|祓|結界|貼/],
  ['分別', 'ふんべつ', 'ぶんべつ', /ゴミ|ごみ|回収|収集|リサイクル|資源|プラスチック|ペットボトル/],
  ['色紙', 'いろがみ', 'しきし', /サイン|寄せ書き|書[いくかけこ]/],
  ['仮名', 'かめい', 'かな', /漢字|振[っりる]|ふ[っり]|平仮名|片仮名|仮名で書|読み/],
  ['最中', 'さいちゅう', 'もなか', /和菓子|あんこ|餡|小豆|最中を|最中アイス|お茶/],
  ['金星', 'きんせい', 'きんぼし', /横綱|大関|土俵|相撲|力士|平幕|場所|金星を(挙|あげ|配)/],
  ['柄', 'え', 'つか', /剣|刀/],
  [
    '辛',
    'つら',
    'から',
    /カレー|ラーメン|激辛|スパイス|唐辛子|麻婆|辛さ(?:は(?:どう|普通|控え)|を(?:選|調|控)|控えめ|調整|レベル|[0-9０-９一二三])/,
  ],
  [
    '素振り',
    'そぶり',
    'すぶり',
    /[0-9０-９百千]回|[百千]本|竹刀|木刀|剣|刀|バット|ラケット|道場|練習/,
  ],
  ['一行', 'いっこう', 'いちぎょう', /[書読文詩]|ページ|コード|手紙|日記/],
];

export const NOUN_RULES: readonly ReadingRule[] = [
  ...TOPICS.map(
    ([surface, from, to, topic]): ReadingRule => ({
      id: `topic-${to}`,
      name: `谈到 ${topic.source} 时，${surface} 读 ${to}`,
      surface,
      from: [from],
      to,
      // The topic may stand anywhere on the line, near the word or not: ゴミ at the start is enough
      // to make a later 分別 ぶんべつ. The patterns must stay without the g flag, since test would then
      // remember its position from one line to the next.
      when: ({ line }) => topic.test(line),
    }),
  ),
  {
    id: 'yaiba',
    name: '光の刃、氷の刃 的 刃 读 やいば',
    surface: '刃',
    from: ['は'],
    to: 'やいば',
    when: ({ left, beforePrevious }) =>
      left === 'の' && /^(光|闇|氷|風|炎|鬼滅|正義|復讐)$/.test(beforePrevious?.surface ?? ''),
  },
  {
    id: 'fuchi',
    name: '杯子、河、眼镜等的 縁 读 ふち',
    surface: '縁',
    from: ['えん'],
    to: 'ふち',
    when: ({ left, beforePrevious }) => left === 'の' && EDGED.test(beforePrevious?.surface ?? ''),
  },
  {
    id: 'heri',
    name: '畳の縁 读 へり',
    surface: '縁',
    from: ['えん'],
    to: 'へり',
    when: ({ left, beforePrevious }) => left === 'の' && beforePrevious?.surface === '畳',
  },
  {
    id: 'toko',
    name: '床に就く 的 床 读 とこ',
    surface: '床',
    from: ['ゆか'],
    to: 'とこ',
    // The last test keeps ゆか for the floor that a body touches: 膝を床につく has に and つく in the right
    // places, but 膝 on the line rules とこ out.
    when: ({ right, afterNext, line }) =>
      /^[にへ]$/.test(right) &&
      /^(就く|臥せる|伏せる|つく|入る)$/.test(afterNext?.lemma ?? '') &&
      !/[足手膝]/.test(line),
  },
  {
    id: 'oozei',
    name: '指许多人的 大勢 读 おおぜい',
    surface: '大勢',
    from: ['たいせい'],
    to: 'おおぜい',
    // おおぜい is the default, also with nothing after the word. Only a verdict or an influence two
    // tokens on, as in 大勢が決まる, keeps たいせい.
    when: ({ afterNext }) =>
      !/^(影響|判明|判明する|決まる|決する|固まる)$/.test(afterNext?.lemma ?? ''),
  },
  {
    id: 'ichiba',
    name: '买菜买鱼、有人干活的 市場 读 いちば',
    surface: '市場',
    from: ['しじょう'],
    to: 'いちば',
    // A noun directly before, as in 株式市場, means the financial kind and rules いちば out. Nouns of
    // time such as 今日 are let through, because they are tagged as nouns but form no compound with
    // it. After that, either a word for goods on the line is enough, or a particle followed by
    // something one does or meets at a market.
    when: ({ previous, right, afterNext, line }) =>
      (!isPos(previous, '名詞') || isPos(previous, '名詞-副詞可能')) &&
      (/魚|野菜|果物|買い物|屋台|新鮮/.test(line) ||
        (/^[にへでまからの]+$/.test(right) && AT_THE_MARKET.test(afterNext?.lemma ?? ''))),
  },
  {
    id: 'atai',
    name: '量出来、算出来的 値 读 あたい（値が張る 除外）',
    surface: '値',
    from: ['ね'],
    to: 'あたい',
    // Any one of three signs is enough: a verb or noun of measuring after the particle, a single
    // Latin letter two tokens back as in xの値, or a term such as 平均 before の. 値が張る shows none of
    // them, since 張る is not in MEASURED, and stays ね.
    when: ({ left, right, beforePrevious, afterNext }) =>
      (/^[がはをも]$/.test(right) && MEASURED.test(afterNext?.lemma ?? '')) ||
      /^[a-zA-Zａ-ｚ]$/.test(beforePrevious?.surface ?? '') ||
      (left === 'の' &&
        /^(平均|最大|最小|変数|関数|検査|血液|測定)$/.test(beforePrevious?.surface ?? '')),
  },
  {
    id: 'hitome',
    name: '一目で、一目だけ 的 一目 读 ひとめ',
    surface: '一目',
    from: ['いちもく'],
    to: 'ひとめ',
    when: ({ line }) => !/一目(を?置|瞭然|散)/.test(line),
  },
  {
    id: 'ichimoku',
    name: '一目置かれる 的 一目 读 いちもく',
    surface: '一目',
    from: ['ひとめ'],
    to: 'いちもく',
    // The mirror of the rule above, for a word that already reads ひとめ. Whatever matches here also
    // fails the condition there, so the two can't turn the same word back and forth. Keep it so
    // when either pattern grows.
    when: ({ line }) => /一目を?置/.test(line),
  },
  {
    id: 'ame',
    name: '毎日雨だ 的 雨 读 あめ，酸性雨 除外',
    surface: '雨',
    from: ['う'],
    to: 'あめ',
    when: ({ left }) => !/^(酸性|流星|人工|熱帯|集中)$/.test(left),
  },
  {
    id: 'sou',
    name: '100メートル走 的 走 读 そう',
    surface: '走',
    from: ['はし'],
    to: 'そう',
    when: ({ previous }) => isPos(previous, '名詞'),
  },
  ...(
    [
      ['笑', 'えみ', 'わらい'],
      ['泣', '', 'なき'],
      ['怒', 'いか', 'いかり'],
    ] as const
  ).map(
    ([surface, from, to]): ReadingRule => ({
      id: `aside-${to}`,
      name: `括号里的（${surface}）读 ${to}`,
      surface,
      from: [from],
      to,
      when: ({ left, right }) => /[（(]$/.test(left) && /^[）)]/.test(right),
    }),
  ),
  {
    id: 'yama',
    name: '不跟在山名后的 山 读 やま',
    surface: '山',
    from: ['さん'],
    to: 'やま',
    when: ({ left }) => ENDS_IN_HIRAGANA.test(left),
  },
  {
    id: 'oto',
    name: '单用的 音 读 おと',
    surface: '音',
    from: ['おん'],
    to: 'おと',
    when: ({ left, right }) => ENDS_IN_HIRAGANA.test(left) && /^[をがはも]$/.test(right),
  },
  {
    id: 'tori',
    name: '鶏もも、鶏ガラ 的 鶏 读 とり',
    surface: '鶏',
    from: ['にわとり'],
    to: 'とり',
    when: ({ next, right }) => isPos(next, '名詞') && !/^(小屋|肉)$/.test(right),
  },
  {
    id: 'kane-verb',
    name: '金貸して、金のなる木 的 金 读 かね',
    surface: '金',
    from: ['きん', 'きむ'],
    to: 'かね',
    // 世の中 is tested first and on its own because it is a noun, and the ban on nouns before 金 would
    // otherwise reject 世の中金だ. ない is recognised by its lemma, whatever its part of speech. In 金のなる木
    // the word after の is なる, which is why MONEY_MATTERS holds a verb among its nouns.
    when: ({ previous, next, left, right, afterNext }) =>
      left === '世の中' ||
      (!isPos(previous, '名詞', '接頭詞') &&
        (isPos(next, '動詞-自立', '形容詞-自立') ||
          next?.lemma === 'ない' ||
          (right === 'の' && MONEY_MATTERS.has(afterNext?.surface ?? '')))),
  },
  {
    id: 'shita-ichiban',
    name: '一番下、右下 的 下 读 した',
    surface: '下',
    from: ['か', 'げ'],
    to: 'した',
    when: ({ left }) => /^(一番|右|左|斜め|すぐ|もっと|真)$/.test(left),
  },
  {
    id: 'ue-ichiban',
    name: '一番上、右上 的 上 读 うえ',
    surface: '上',
    from: ['じょう'],
    to: 'うえ',
    when: ({ left }) => /^(一番|右|左|斜め|すぐ|もっと|真)$/.test(left),
  },
  {
    id: 'daibu',
    name: '大分 作“相当”时读 だいぶ',
    surface: '大分',
    from: ['おおいた'],
    to: 'だいぶ',
    // The place name stays before a word that fits a place, such as 県 or に, and at the end of the
    // line, which the empty last alternative stands for. The second test overrides that: in もう大分、
    // the comma alone would keep おおいた, but もう before it gives だいぶ.
    when: ({ left, right }) =>
      !/^(?:県|市|駅|空港|の|に|で|へ|を|が|は|から|まで|出身|名物|、|)$/.test(right) ||
      /^(?:まだ|もう|は)$/.test(left),
  },
  {
    id: 'kanki',
    name: '寒气流的 寒気 读 かんき',
    surface: '寒気',
    from: ['さむけ'],
    to: 'かんき',
    when: ({ afterNext }) =>
      !/^(する|走る|感じる|覚える|止まる|おさまる|ある)$/.test(afterNext?.lemma ?? ''),
  },
  {
    id: 'yatsu',
    name: '奴 读 やつ，冷奴 除外',
    surface: '奴',
    from: ['やっこ'],
    to: 'やつ',
    when: ({ left, right }) => left !== '冷' && !right.startsWith('豆腐'),
  },
  {
    id: 'tono',
    name: '称呼主公的 殿 读 との',
    surface: '殿',
    from: ['しんがり'],
    to: 'との',
    when: ({ right }) => !/^[をに]$/.test(right),
  },
  {
    id: 'kome',
    name: '指大米的 米 读 こめ',
    surface: '米',
    from: ['べい'],
    to: 'こめ',
    when: ({ previous, right, afterNext }) =>
      !isPos(previous, '名詞', '接頭詞') &&
      /^[のをはがもとやにで]$/.test(right) &&
      !AMERICAN.has(afterNext?.surface ?? ''),
  },
  {
    id: 'tokoro',
    name: '单用的 所 读 ところ',
    surface: '所',
    from: ['しょ', 'じょ'],
    to: 'ところ',
    when: ({ previous }) => !isPos(previous, '名詞', '接頭詞'),
  },
  {
    id: 'kata',
    name: '指人的 方 读 かた',
    surface: '方',
    from: ['ほう'],
    to: 'かた',
    when: ({ previous, left, right, beforePrevious }) => {
      // 行った方がいい, この方が早い: a comparison.
      if (right === 'が' && left !== 'あの') return false;
      // The order of these tests matters. が has been dealt with above, so この方に gets かた here while
      // この方が早い never comes this far.
      if (/^(あの|この|その|どの|いろんな|色んな)$/.test(left)) return true;
      // After の the person before it decides, and the answer is final either way: 担当の方 and 参加者の方
      // give かた, the second by its ending 者, while 駅の方 keeps ほう.
      if (left === 'の')
        return (
          PEOPLE.has(beforePrevious?.surface ?? '') ||
          /[者員客]$/.test(beforePrevious?.surface ?? '')
        );
      if (OTHER_PEOPLE.has(previous?.lemma ?? '')) return true;
      // After a plain verb the particle has to speak for a person: 来た方は gives かた, but 来た方を keeps
      // ほう. The honorific verbs of the line above need no such proof.
      return isPos(previous, '動詞', '助動詞') && /^(は|へ|には)$/.test(right);
    },
  },
  {
    id: 'kara',
    name: '空の箱、空になる 的 空 读 から',
    surface: '空',
    from: ['そら'],
    to: 'から',
    when: ({ right, afterNext }) =>
      (right === 'の' && CONTAINERS.has(afterNext?.surface ?? '')) ||
      (right === 'に' && /^(なる|する)$/.test(afterNext?.lemma ?? '')),
  },
  {
    id: 'tsuno',
    name: '牛の角 的 角 读 つの',
    surface: '角',
    from: ['かく', 'かど'],
    to: 'つの',
    // 牛の角を fits this rule and the one for かど below. かど is listed in from beside かく, so the word
    // can still become つの if it has already been read かど.
    when: ({ left, right, beforePrevious, afterNext }) =>
      (left === 'の' && HORNED.has(beforePrevious?.surface ?? '')) ||
      (right === 'が' && /^生える?/.test(afterNext?.lemma ?? '')) ||
      (right === 'を' && afterNext?.lemma === '突き合わせる'),
  },
  {
    id: 'kado',
    name: '街角、桌角的 角 读 かど',
    surface: '角',
    from: ['かく'],
    to: 'かど',
    when: ({ previous, right }) =>
      !isPos(previous, '名詞', '接頭詞') && /^(を|に|で|まで|から|の|が|、|。|)$/.test(right),
  },
  {
    id: 'omote',
    name: '表で待つ、表に出る、裏と表 的 表 读 おもて',
    surface: '表',
    from: ['ひょう'],
    to: 'おもて',
    when: ({ previous, beforePrevious, left, right, afterNext, line }) => {
      const inning = left === 'の' ? beforePrevious : previous;
      // This has to come before the ban on nouns and の below. 9回の表 has の directly before 表 and 回の表
      // is meant as half an inning, so the next test would reject it. 裏, コイン or 封筒 anywhere on the
      // line speaks of a front side too.
      if (inning?.surface === '回' || /裏|コイン|封筒/.test(line)) return true;
      if (isPos(previous, '名詞', '助詞-連体化', '連体詞')) return false;
      if (right === 'の') return /^(顔|世界|通り|ドア|門|仕事)$/.test(afterNext?.surface ?? '');
      // What is left are places and charts with the same particle. 表に出る gives おもて, while 表にまとめる
      // matches ON_A_CHART and stays ひょう.
      return /^[にへでが]$/.test(right) && !ON_A_CHART.test(line);
    },
  },
  {
    id: 'hitoke',
    name: '人気のない夜道 的 人気 读 ひとけ',
    surface: '人気',
    from: ['にんき'],
    to: 'ひとけ',
    // A place on the line tells an empty street from an unpopular thing: 人気のない夜道 has 夜 and 道,
    // while 人気のない商品 names no place and stays にんき.
    when: ({ line, right, afterNext }) =>
      /^[のが]$/.test(right) && /^(ない|無い)$/.test(afterNext?.lemma ?? '') && PLACES.test(line),
  },
  {
    id: 'ichizu',
    name: '一途な、一途に 的 一途 读 いちず',
    surface: '一途',
    from: ['いっと'],
    to: 'いちず',
    when: ({ left }) => left !== 'の',
  },
  {
    id: 'chotto',
    name: '一寸待って 的 一寸 读 ちょっと',
    surface: '一寸',
    from: ['いっすん'],
    to: 'ちょっと',
    when: ({ right }) => !/^(の|先|法師|ずつ)$/.test(right),
  },
  {
    id: 'moto',
    name: '法の下、指導の下 的 下 读 もと',
    surface: '下',
    from: ['した'],
    to: 'もと',
    when: ({ left, beforePrevious }) => left === 'の' && UNDER.has(beforePrevious?.surface ?? ''),
  },
  {
    id: 'miyako',
    name: '水の都 的 都 读 みやこ',
    surface: '都',
    from: ['と'],
    to: 'みやこ',
    when: ({ left }) => left === 'の',
  },
  {
    id: 'mato',
    name: '注目の的 的 的 读 まと',
    surface: '的',
    from: ['てき'],
    to: 'まと',
    when: ({ left }) => left === 'の',
  },
  {
    id: 'fu',
    name: '負の遺産 的 負 读 ふ',
    surface: '負',
    from: ['まけ'],
    to: 'ふ',
    when: ({ right }) => right === 'の',
  },
  {
    id: 'go',
    name: '单用的 語 读 ご',
    surface: '語',
    from: ['かたり'],
    to: 'ご',
    // No context is needed, since from does the choosing: 語 inside a compound that already reads ご
    // is not touched.
    when: () => true,
  },
  {
    id: 'gai',
    name: 'やり甲斐、生き甲斐 的 甲斐 读 がい',
    surface: '甲斐',
    from: ['かい'],
    to: 'がい',
    when: ({ previous }) => isPos(previous, '動詞'),
  },
  {
    id: 'biyori',
    name: '遠足日和 的 日和 读 びより',
    surface: '日和',
    from: ['ひより'],
    to: 'びより',
    when: ({ previous }) => isPos(previous, '名詞'),
  },
  {
    id: 'takusan',
    name: '沢山 读 たくさん，盛り沢山 除外',
    surface: '沢山',
    from: ['だくさん'],
    to: 'たくさん',
    when: ({ left }) => !/盛り?$/.test(left),
  },
  {
    id: 'hitai',
    name: '额头的 額 读 ひたい',
    surface: '額',
    from: ['がく'],
    to: 'ひたい',
    // Two shapes are accepted. Things found on a forehead are compared by surface, as in 額の汗, and
    // what is done to it by lemma, so that 額を拭いた counts as 拭く. A noun directly before means an
    // amount or a frame and rules both out.
    when: ({ previous, right, afterNext }) =>
      !isPos(previous, '名詞') &&
      ((/^[のに]$/.test(right) &&
        /^(汗|しわ|シワ|皺|傷|血|手|キス|青筋|包帯|タオル|絆創膏|口づけ|鉢巻|はちまき|たんこぶ|こぶ)$/.test(
          afterNext?.surface ?? '',
        )) ||
        (/^[をに]$/.test(right) &&
          /^(押さえる|押える|当てる|触れる|拭う|拭く|ぬぐう|つける|ぶつける|撫でる)$/.test(
            afterNext?.lemma ?? '',
          ))),
  },
];
