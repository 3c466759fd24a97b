/*
 * Corrects the reading of verbs and adjectives that are written alike and read in two ways. The
 * base form of a token picks its rows in a table, and the first row that fits the token's present
 * reading and its neighbours puts another beginning in front of the same ending. The conditions
 * weigh the noun and particle before the word, what it describes, or the tokens right beside it.
 * Some rows also change the base form, since the new reading belongs to another word. A token
 * takes one row per visit, so rows that go opposite ways don't undo one another.
 */
import { isPos, type Token } from '../token';
import { type Fix, textAround, tokenFix } from './fix';
import {
  describedBy,
  FARTHEST_PARTNER,
  goalOf,
  isObject,
  isSubject,
  PATHS,
  partnerOf,
  words,
} from './partners';

/**
 * Verbs and adjectives that are written alike and read differently, in all their forms: 辛い is
 * からい of food and つらい of life.
 */
interface Homograph {
  /** The base form as written. */
  readonly lemma: string;
  /** The beginning of the reading that the dictionary gave, and the one to put there. */
  readonly from: string;
  /**
   * May be the same as `from`: the row then changes the base form alone, as for 足る, whose たり
   * becomes a form of 足りる.
   */
  readonly to: string;
  /** The base form that the word has then, where it is another one. */
  readonly newLemma?: string;
  /** Left out when the other reading is hardly ever meant. */
  readonly when?: (tokens: readonly Token[], at: number) => boolean;
}

/**
 * Serves for the noun before the verb and for the one behind it. Compared whole, so 店 and お店 both
 * have to stand here.
 */
const OPENS_BY_ITSELF = words(
  'ドア 扉 窓 戸 門 店 お店 口 穴 蓋 ふた フタ 鍵 カギ 箱 幕 瓶 金庫 蛇口 シャッター カーテン ゲート ハッチ 玄関 引き出し 図書館 病院 銀行 郵便局 レストラン 胸元 襟元',
);
/**
 * Decides 空く both ways: 腹が空いた is すいた, and with a subject that isn't here, as in 席が空いた, it is あいた.
 */
const EMPTIES = words('腹 お腹 おなか 小腹 電車 車内 バス 道 道路 高速 店内');
const DAMAGES = words('損害 被害 迷惑 影響 恩恵 損失 不利益 打撃 損 害');
const PICTURES = words(
  '絵 漫画 マンガ まんが イラスト 似顔絵 図 線 地図 円 丸 顔 キャラクター キャラ 原稿',
);
/**
 * こと, 事 and の stand for a whole clause: 吸うのを止める is やめる.
 */
const GIVEN_UP = words(
  '会社 仕事 タバコ 煙草 たばこ 酒 お酒 話 冗談 開発 学校 部活 喧嘩 ケンカ 真似 マネ 考え バイト 勉強 争い 遊び こと 事 の',
);
/**
 * Searched for in the text around the word, not token by token, so 味 also counts inside a longer
 * word. 辛い itself counts by what follows it: 辛いのが苦手 matches that branch, 辛いのは仕事 doesn't.
 */
const FOOD =
  /カレー|ぴりり|ピリ|ヒリ|料理|味|食[べうい]|唐辛子|キムチ|ラーメン|麻婆|スープ|ソース|[わワ][さサ][びビ]|スパイス|舌|汁|鍋|麺|ご飯|飲|激辛|甘い|酸っぱ|辛い(物|もの|の((が|は)?(好き|苦手|だめ|ダメ|無理)|(は|も|って)?(大丈夫|平気|いけ|食)))|甘辛/;

const HONOUR = words('名 名前 名誉 家名 神聖');
const SACRED = words('心 魂 名 名誉 家名 血筋');
const FLYING = words('弾 銃弾 車 石 矢 ボール パンチ 拳 攻撃 刀 剣 ナイフ 水たまり');
/**
 * 降り is written alike for 降りる and 降る, so the subject has to tell: 雨 falls, 客 gets off.
 */
const FALLING = words('雨 大雨 小雨 霧雨 にわか雨 雪 大雪 粉雪 初雪 みぞれ あられ ひょう 星');
const DRINKS = words('お茶 茶 酒 お酒 ビール ワイン コーヒー 紅茶 熱燗 シャンパン');
const UTTERED = words('嘘 うそ ウソ 噓 ため息 溜め息 溜息 悪態');
/** 分かり難い is にくい, but 許し難い がたい. */
const HARD_TO_DO = words(
  '分かる わかる 解る 判る 読む 見る 見える 聞く 聞こえる 食べる 飲む 使う 扱う 書く 歩く 住む やる 答える 話す 覚える 話しかける 聞き取る 見分ける 着る 持つ 出る 入る 動く 動かす 頼む 頼る 働く',
);
const OPENED = words('教科書 本 ノート 聖書 帳面 ページ 地図 傘 心');
const TIED = words('縄 紐 ひも 帯 靴紐 靴ひも リボン 結び目 ロープ 縄目 包み 荷物 髪');
const CUT_OFF = words('退路 縁 関係 連絡 命 未練 望み 酒 補給 補給路');
const SPOTS = words('そこ ここ ちょっと');

const MUSIC = words(
  'ピアノ ギター ベース バイオリン ヴァイオリン チェロ オルガン エレキ ウクレレ ハープ キーボード 鍵盤 琴 三味線 楽器 曲 弦 弾き語り ショパン ベートーヴェン モーツァルト',
);
const FLICKED = words(
  '指 そろばん 算盤 コイン 硬貨 雨 汗 水 水滴 油 弾 弾丸 銃弾 攻撃 剣 刀 光 爪 額',
);
const GATES = words('門 暖簾 のれん 鳥居 トンネル 網 目 修羅場 死線 扉 アーチ 戸口 城門 校門 敷居');
/**
 * Asked in both directions for 叩く: 布団を叩く is はたく, and what isn't listed gets たたく.
 */
const DUSTED = words('埃 ほこり ホコリ 塵 布団 粉 小麦粉 片栗粉 おしろい 雪');
const PINCHED = words('鼻 菓子 お菓子 耳 頬 ほっぺ 肉 指 裾 ごみ ゴミ 生地 豆');
const BURIED = words('顔 頭 鼻 身 骨 唇');
const ENTERED =
  /^(?:中|部屋|家|うち|店|お店|会場|教室|学校|トイレ|お?風呂|会社|大学|高校|ここ|そこ|館内|店内|寮|温泉|プール)$/;
/** What lives in the heart: 夢を抱く is いだく, 子供を抱く だく. */
const FELT =
  /^(夢|気持ち?|大志|志|恨み|憎しみ|疑い|疑問|憧れ|思い|想い|悩み|怒り|恐れ|幻想|イメージ|期待|不安|不満|興味|印象|偏見|.*(心|感|感情|念|意|望|惑))$/;
const EXAMS = words(
  '試験 審査 オーディション 面接 選考 書類 予選 国会 議会 会議 検査 企画 コンペ テスト 一次 二次 最終',
);
/**
 * Tied to the end of the word alone, so 音楽教室 counts as well as 教室.
 */
const SCHOOLS =
  /(学校|大学|高校|中学|塾|園|教室|道場|病院|ジム|スクール|予備校|会社|店|クリニック|図書館|プール)$/;
const COMMUTES = /^(毎日|毎朝|毎週|毎晩|せっせと|足しげく|足繁く)$/;

/** 学校に通った, 血の通った; but 試験に通った and 道を通った. */
function isAttended(tokens: readonly Token[], at: number): boolean {
  // A goal settles it alone: anything that isn't an exam is a place one attends.
  const goal = goalOf(tokens, at);
  if (goal) return !EXAMS.has(goal);
  if (partnerOf(tokens, at).particle === 'を') return false;
  const near = tokens.slice(Math.max(0, at - FARTHEST_PARTNER), at);
  // No goal was found, so に may stand farther back. `particle` is the index of に within `near`,
  // and the token before it must end like a school. At index 0 there is none, and the empty string
  // doesn't match.
  const isSchoolBefore = near.some(
    ({ surface }, particle) => surface === 'に' && SCHOOLS.test(near[particle - 1]?.surface ?? ''),
  );
  if (isSchoolBefore) return true;
  // Behind が or の the answer is final here: 血の通った is かよった, 道の通った is not.
  if (/^[がの]$/.test(tokens[at - 1]?.surface ?? '')) {
    return /^(血|心|神経)$/.test(tokens[at - 2]?.surface ?? '');
  }
  // 毎日 right before the verb tells nothing when a path is near, since one can also pass along a
  // road every day.
  const isPath = near.some(({ surface }) => PATHS.has(surface));
  return (
    SCHOOLS.test(describedBy(tokens, at)) ||
    (!isPath && COMMUTES.test(tokens[at - 1]?.surface ?? '')) ||
    /^(電車|バス|自転車|車)$/.test(
      tokens[at - 1]?.surface === 'で' ? (tokens[at - 2]?.surface ?? '') : '',
    )
  );
}

const isPlayed = (tokens: readonly Token[], at: number) => MUSIC.has(partnerOf(tokens, at).noun);

const isFelt = (tokens: readonly Token[], at: number) => {
  const { noun, particle } = partnerOf(tokens, at);
  // In 夢さえ抱く the stressing particle stands where が or を would, so the noun is taken from two
  // tokens back.
  const isStressed =
    /^(さえ|すら|まで|だけ|など|ばかり)$/.test(tokens[at - 1]?.surface ?? '') &&
    FELT.test(tokens[at - 2]?.surface ?? '');
  // A noun without a particle doesn't count as the partner; the noun behind the verb does, as in
  // 抱いた夢.
  return isStressed || (particle !== '' && FELT.test(noun)) || FELT.test(describedBy(tokens, at));
};

/**
 * 止める間もなく and 止める者 are about stopping somebody, so they keep とめる.
 */
const isHindered = (tokens: readonly Token[], at: number) =>
  /^(間|者|人|暇|すべ|術)/.test(tokens[at + 1]?.surface ?? '');

/** 左に寄せて止める, そこに止める and ここで止めてください: a car. */
function isParked(tokens: readonly Token[], at: number): boolean {
  // Looks at the two tokens right before the verb: 左に寄せて止める has 寄せ here and て behind it.
  const place = tokens[at - 2];
  const particle = tokens[at - 1]?.surface;
  if (place?.lemma === '寄せる') return true;
  // 静かに has に too, but is a manner and no place.
  if (!isPos(place, '名詞') || isPos(place, '名詞-形容動詞語幹')) return false;
  // In 止めてください the asking verb is two tokens on, behind て.
  const isAsked = /^(?:くださる|もらう|もらえる|くれる|いただける)$/.test(
    tokens[at + 2]?.lemma ?? '',
  );
  // に is enough for a place. で needs the request as well, and 途中で止めてください still asks to give
  // something up, so it isn't parking.
  return (
    particle === 'に' ||
    (particle === 'で' && isAsked && !/^(?:途中|加減)$/.test(place?.surface ?? ''))
  );
}

/** 開く扉, 開いた口, 開いてる店. */
const describesOpening = (tokens: readonly Token[], at: number) =>
  partnerOf(tokens, at).particle !== 'を' &&
  (OPENS_BY_ITSELF.has(tokens[at + 1]?.surface ?? '') ||
    (/^(た|てる)$/.test(tokens[at + 1]?.surface ?? '') &&
      OPENS_BY_ITSELF.has(tokens[at + 2]?.surface ?? '')));

/** まだ開いてる？ */
const isStillOpen = (tokens: readonly Token[], at: number) =>
  partnerOf(tokens, at).noun === '' &&
  (tokens[at + 1]?.lemma === 'てる' ||
    (tokens[at + 1]?.surface === 'て' && tokens[at + 2]?.lemma === 'いる'));

/** 研いだ, not 研いた. */
const isVoiced = (tokens: readonly Token[], at: number) =>
  /^[でだ]/.test(tokens[at + 1]?.surface ?? '');

/** 汚そう looks dirty; 汚そうとする is about to make it so. */
const looksSo = (tokens: readonly Token[], at: number) => tokens[at + 2]?.surface !== 'と';

/** 予約なしでも入れますか */
const isVisitor = (tokens: readonly Token[], at: number) =>
  /^(?:でも|から)$/.test(tokens[at - 1]?.surface ?? '') &&
  /^(?:なし|一人|人|子供|大人|誰|女性|男性|今|犬)$/.test(tokens[at - 2]?.surface ?? '');

/**
 * Rows of one lemma are tried from top to bottom and the first that fits wins, so the order
 * matters: 弾く has ひか before the shorter ひ.
 */
const HOMOGRAPHS: readonly Homograph[] = [
  {
    lemma: '辛い',
    from: 'つら',
    to: 'から',
    // 辛っ is a cry at something hot and needs no food around it.
    when: (tokens, at) => tokens[at + 1]?.surface === 'っ' || FOOD.test(textAround(tokens, at)),
  },
  {
    lemma: '開く',
    from: 'ひら',
    to: 'あ',
    // 開かれる stays ひらかれる, even with ドア as its subject.
    when: (tokens, at) =>
      tokens[at + 1]?.lemma !== 'れる' &&
      (isSubject(OPENS_BY_ITSELF)(tokens, at) ||
        isStillOpen(tokens, at) ||
        describesOpening(tokens, at)),
  },
  { lemma: '空く', from: 'あ', to: 'す', when: isSubject(EMPTIES) },
  {
    lemma: '空く',
    from: 'す',
    to: 'あ',
    when: (tokens, at) => !isSubject(EMPTIES)(tokens, at),
  },
  {
    lemma: '被る',
    from: 'こうむ',
    to: 'かぶ',
    // かぶる is the rule and こうむる the exception, whether the harm comes before the verb or behind it,
    // as in 被った損害.
    when: (tokens, at) =>
      !DAMAGES.has(partnerOf(tokens, at).noun) && !DAMAGES.has(describedBy(tokens, at)),
  },
  {
    lemma: '止める',
    from: 'と',
    to: 'や',
    when: (tokens, at) => {
      const { noun, particle } = partnerOf(tokens, at);
      // 誰か止めて calls for somebody to stop it, so か keeps とめる.
      const isSomebody = tokens[at - 1]?.surface === 'か';
      // A noun that one gives up is enough. Without any noun or particle, as in もう止めて, it is やめる
      // unless one of the three checks objects. 車を止めて has another noun and stays とめて.
      return (
        GIVEN_UP.has(noun) ||
        (noun === '' &&
          particle === '' &&
          !isSomebody &&
          !isHindered(tokens, at) &&
          !isParked(tokens, at))
      );
    },
  },
  {
    lemma: '描く',
    from: 'えが',
    to: 'か',
    when: (tokens, at) => PICTURES.has(partnerOf(tokens, at).noun),
  },
  // ここにおります: somebody is here and gets off nothing.
  {
    lemma: 'おりる',
    from: 'おり',
    to: 'おり',
    newLemma: 'おる',
    // The pattern also matches the empty string, so おります at the very beginning counts.
    when: (tokens, at) =>
      tokens[at]?.surface === 'おり' &&
      tokens[at + 1]?.lemma === 'ます' &&
      /^[にがはも、]?$/.test(tokens[at - 1]?.surface ?? ''),
  },
  // 雨が降ります
  { lemma: '降りる', from: 'お', to: 'ふ', newLemma: '降る', when: isSubject(FALLING) },
  {
    lemma: '注ぐ',
    from: 'そそ',
    to: 'つ',
    when: (tokens, at) => DRINKS.has(partnerOf(tokens, at).noun),
  },
  {
    lemma: '吐く',
    from: 'は',
    to: 'つ',
    when: (tokens, at) => UTTERED.has(partnerOf(tokens, at).noun),
  },
  {
    lemma: '退く',
    from: 'しりぞ',
    to: 'ど',
    when: (tokens, at) => SPOTS.has(partnerOf(tokens, at).noun),
  },
  {
    lemma: '詰る',
    from: 'なじ',
    to: 'つま',
    newLemma: '詰まる',
    when: (tokens, at) => tokens[at + 1]?.lemma === 'ない',
  },
  // 涙を堪える, 見るに堪えない; 寒さが堪える stays こたえる.
  {
    lemma: '堪える',
    from: 'こた',
    to: 'こら',
    // Stands before the row for た, so that 涙を堪えられない becomes こらえ and isn't taken for たえ because of
    // its られる.
    when: (tokens, at) => partnerOf(tokens, at).particle === 'を',
  },
  {
    lemma: '堪える',
    from: 'こた',
    to: 'た',
    when: (tokens, at) =>
      tokens[at - 1]?.surface === 'に' || /^ら?れる$/.test(tokens[at + 1]?.lemma ?? ''),
  },
  { lemma: '手強い', from: 'てづよ', to: 'てごわ' },
  { lemma: '獲る', from: 'え', to: 'と' },
  { lemma: '見惚れる', from: 'みほ', to: 'みと' },
  { lemma: '荒らげる', from: 'あらげ', to: 'あららげ' },
  { lemma: '過ぎる', from: 'よぎ', to: 'すぎ' },
  { lemma: '割る', from: 'われれ', to: 'われ' },
  { lemma: '割る', from: 'われる', to: 'わる' },
  // The dictionary has two verbs of these spellings and takes now one, now the other, by the form.
  { lemma: '叩く', from: 'はた', to: 'たた', when: (...at) => !isObject(DUSTED)(...at) },
  { lemma: '叩く', from: 'たた', to: 'はた', when: isObject(DUSTED) },
  { lemma: '叩ける', from: 'はた', to: 'たた' },
  { lemma: '打つ', from: 'ぶ', to: 'う' },
  {
    lemma: '弾く',
    from: 'ひか',
    to: 'はじか',
    // 弾かれる is はじかれる unless music is near; the row below would ask for a listed object.
    when: (tokens, at) => tokens[at + 1]?.lemma === 'れる' && !isPlayed(tokens, at),
  },
  { lemma: '弾く', from: 'ひ', to: 'はじ', when: isObject(FLICKED) },
  {
    lemma: '弾く',
    from: 'はじ',
    to: 'ひ',
    when: (tokens, at) => !isObject(FLICKED)(tokens, at),
  },
  { lemma: '弾ける', from: 'はじ', to: 'ひ', when: isPlayed },
  { lemma: '弾ける', from: 'ひ', to: 'はじ', when: (...at) => !isPlayed(...at) },
  { lemma: '抱く', from: 'だ', to: 'いだ', when: isFelt },
  { lemma: '抱く', from: 'いだ', to: 'だ', when: (...at) => !isFelt(...at) },
  { lemma: '懐く', from: 'いだ', to: 'なつ', when: (...at) => !isFelt(...at) },
  { lemma: '潜る', from: 'もぐ', to: 'くぐ', when: isObject(GATES) },
  {
    lemma: '潜る',
    from: 'くぐ',
    to: 'もぐ',
    // 潜り抜ける keeps くぐり whatever its object is.
    when: (tokens, at) =>
      !isObject(GATES)(tokens, at) && !/^抜け/.test(tokens[at + 1]?.surface ?? ''),
  },
  { lemma: '通る', from: 'とおっ', to: 'かよっ', newLemma: '通う', when: isAttended },
  {
    lemma: '通う',
    from: 'かよっ',
    to: 'とおっ',
    newLemma: '通る',
    // 通っ is the one form that 通る and 通う share in writing, hence the っ in both rows.
    when: (...at) => !isAttended(...at),
  },
  { lemma: '挙る', from: 'あがっ', to: 'こぞっ' },
  {
    lemma: '汚れる',
    from: 'よごれ',
    to: 'けがれ',
    when: (tokens, at) =>
      tokens[at + 1]?.surface === 'なき' ||
      /^(心|魂|血|瞳)$/.test(describedBy(tokens, at)) ||
      isSubject(SACRED)(tokens, at),
  },
  { lemma: '称える', from: 'となえ', to: 'たたえ' },
  { lemma: '格好いい', from: 'かっこう', to: 'かっこ' },
  { lemma: '格好良い', from: 'かっこう', to: 'かっこ' },
  { lemma: '格好よい', from: 'かっこう', to: 'かっこ' },
  // 口を開けば: what is done to something is ひらく.
  {
    lemma: '開く',
    from: 'あ',
    to: 'ひら',
    when: (tokens, at) => partnerOf(tokens, at).particle === 'を',
  },
  { lemma: '捻る', from: 'ねじ', to: 'ひね' },
  { lemma: '擦る', from: 'すれ', to: 'こすれ' },
  {
    lemma: '擦る',
    from: 'こす',
    to: 'す',
    // In 擦った揉んだ, すったもんだ, the 揉ん is two tokens on, behind た.
    when: (tokens, at) =>
      isObject(words('マッチ 墨'))(tokens, at) || /^揉/.test(tokens[at + 2]?.surface ?? ''),
  },
  { lemma: '歪む', from: 'いが', to: 'ゆが' },
  { lemma: '廻る', from: 'めぐ', to: 'まわ' },
  { lemma: '甘い', from: 'うまかっ', to: 'あまかっ' },
  { lemma: '居る', from: 'おる', to: 'いる' },
  { lemma: '摘む', from: 'つまむ', to: 'つむ', when: (...at) => !isObject(PINCHED)(...at) },
  { lemma: '摘む', from: 'つまも', to: 'つも', when: (...at) => !isObject(PINCHED)(...at) },
  ...['つむ', 'つみ', 'つん', 'つめ', 'つも'].map((from) => ({
    lemma: '摘む',
    from,
    to: `つま${from.slice(1)}`,
    when: isObject(PINCHED),
  })),
  { lemma: '惚ける', from: 'ほうけ', to: 'とぼけ' },
  { lemma: '埋める', from: 'うめ', to: 'うずめ', when: isObject(BURIED) },
  { lemma: '埋まる', from: 'うずま', to: 'うま' },
  { lemma: '逃す', from: 'にが', to: 'のが' },
  { lemma: '彫る', from: 'え', to: 'ほ' },
  { lemma: '降る', from: 'くだろ', to: 'ふろ' },
  { lemma: '云う', from: 'ゆ', to: 'い' },
  { lemma: '口惜しい', from: 'くちおし', to: 'くやし' },
  { lemma: '見出せる', from: 'みだせ', to: 'みいだせ' },
  { lemma: '頷ける', from: 'うなづ', to: 'うなず' },
  { lemma: '点す', from: 'ささ', to: 'ともさ' },
  { lemma: '気取る', from: 'けど', to: 'きど' },
  {
    lemma: '気取る',
    from: 'きど',
    to: 'けど',
    when: (tokens, at) => tokens[at + 1]?.lemma === 'れる',
  },
  { lemma: '深ける', from: 'ふけれ', to: 'ふかけれ', newLemma: '深い' },
  { lemma: '剥く', from: 'むい', to: 'はい', newLemma: '剥ぐ', when: isVoiced },
  {
    lemma: '彷徨く',
    from: 'うろつい',
    to: 'さまよい',
    newLemma: '彷徨う',
    when: (tokens, at) => tokens[at]?.surface === '彷徨い',
  },
  // 飛んで火に入る夏の虫, 悦に入る
  {
    lemma: '入る',
    from: 'はい',
    to: 'い',
    // 念の入った has の or が where the others have に, so 念 is looked for directly.
    when: (tokens, at) =>
      /^(悦|堂)$/.test(goalOf(tokens, at)) ||
      (/^[のが]$/.test(tokens[at - 1]?.surface ?? '') && tokens[at - 2]?.surface === '念') ||
      (goalOf(tokens, at) === '火' && tokens[at + 1]?.surface === '夏'),
  },
  // Forms that rarer verbs share with everyday words: 勝ったら, 長ければ, 熱そう.
  { lemma: '勝る', from: 'まさっ', to: 'かっ', newLemma: '勝つ' },
  { lemma: '疑る', from: 'うたぐっ', to: 'うたがっ', newLemma: '疑う' },
  { lemma: '集る', from: 'たかっ', to: 'つどっ', newLemma: '集う' },
  { lemma: '塞く', from: 'せい', to: 'ふさい', newLemma: '塞ぐ' },
  { lemma: '研く', from: 'みがい', to: 'とい', newLemma: '研ぐ', when: isVoiced },
  { lemma: '長ける', from: 'たけれ', to: 'ながけれ', newLemma: '長い' },
  { lemma: '白ける', from: 'しらけれ', to: 'しろけれ', newLemma: '白い' },
  { lemma: '熱す', from: 'ねっそ', to: 'あつそ', newLemma: '熱い', when: looksSo },
  { lemma: '遅す', from: 'おくらそ', to: 'おそそ', newLemma: '遅い', when: looksSo },
  { lemma: '汚す', from: 'よごそ', to: 'きたなそ', newLemma: '汚い', when: looksSo },
  { lemma: '断る', from: 'ことわっ', to: 'たっ', newLemma: '断つ', when: isObject(CUT_OFF) },
  { lemma: '足る', from: 'たり', to: 'たり', newLemma: '足りる' },
  // 剣を抜け！
  {
    lemma: '抜ける',
    from: 'ぬけ',
    to: 'ぬけ',
    newLemma: '抜く',
    // A command has a mark or nothing behind it; a missing token gives the empty string, which the
    // pattern accepts. 剣を抜けば goes on with a particle and isn't taken.
    when: (tokens, at) =>
      tokens[at]?.surface === '抜け' &&
      isObject(words('剣 刀 銃 拳銃 歯 栓 力 手'))(tokens, at) &&
      /^(?:記号)?$/.test(tokens[at + 1]?.pos ?? ''),
  },
  // 満席で入れない: nobody puts anything in.
  {
    lemma: '入れる',
    from: 'いれ',
    to: 'はいれ',
    newLemma: '入る',
    // なかっ is first turned into ない, so 部屋に入れなかった passes like 部屋に入れない. 水を入れない has を before the verb
    // and no place as its goal, so it keeps いれ.
    when: (tokens, at) =>
      // 二時まで入れます
      (tokens[at - 1]?.surface === 'まで' &&
        /^(?:時|半|夜中|深夜|朝)$/.test(tokens[at - 2]?.surface ?? '')) ||
      isVisitor(tokens, at) ||
      (/^(?:ない|ませ)$/.test(tokens[at + 1]?.surface.replace('なかっ', 'ない') ?? '') &&
        (ENTERED.test(goalOf(tokens, at)) ||
          /^(?:て|で|と|から|ので)$/.test(tokens[at - 1]?.surface ?? ''))),
  },
  { lemma: '行ける', from: 'ゆけ', to: 'いけ' },
  { lemma: '組み立る', from: 'くみたて', to: 'くみた', newLemma: '組み立てる' },
  {
    lemma: '甘い',
    from: 'あめえ',
    to: 'あまえ',
    newLemma: '甘える',
    // 甘え is rough speech for 甘い, or the stem of 甘える when a verb's ending follows: 甘えます.
    when: (tokens, at) =>
      /^(ない|ます|たい?|て|てる|ちゃう|ん|ず)$/.test(tokens[at + 1]?.lemma ?? ''),
  },
  { lemma: '汚す', from: 'けが', to: 'よご', when: (tokens, at) => !isObject(HONOUR)(tokens, at) },
  { lemma: '避ける', from: 'さけ', to: 'よけ', when: isObject(FLYING) },
  { lemma: '蒸す', from: 'ふか', to: 'む' },
  { lemma: '温い', from: 'ぬく', to: 'ぬる' },
  { lemma: '瞬く', from: 'まばた', to: 'またた' },
  { lemma: '免れる', from: 'まぬか', to: 'まぬが' },
  {
    lemma: '腹立つ',
    from: 'はらだ',
    to: 'はらた',
    when: (tokens, at) => tokens[at]?.surface !== '腹立ち',
  },
  { lemma: 'ぶっ殺す', from: 'ぶっとば', to: 'ぶっころ' },
  { lemma: '拘る', from: 'かかわ', to: 'こだわ' },
  { lemma: '解せる', from: 'ほぐせ', to: 'げせ' },
  { lemma: '懐しい', from: 'ゆかし', to: 'なつかし' },
  {
    lemma: '開ける',
    from: 'あけ',
    to: 'ひらけ',
    when: isSubject(words('視界 道 運 運命 前途 未来 展望 景色 眺望 眺め 活路 将来')),
  },
  {
    lemma: '開ける',
    from: 'あけ',
    to: 'ひらけ',
    newLemma: '開く',
    // 本を開け is a command and ひらけ; 本を開けて goes on with て and stays あけて.
    when: (tokens, at) =>
      tokens[at]?.surface === '開け' &&
      ((isObject(OPENED)(tokens, at) && /^(記号)?$/.test(tokens[at + 1]?.pos ?? '')) ||
        (isObject(words('口'))(tokens, at) && tokens[at + 1]?.surface === 'ば')),
  },
  { lemma: '解く', from: 'と', to: 'ほど', when: isObject(TIED) },
  { lemma: '抱ける', from: 'いだけ', to: 'だけ' },
  { lemma: '這入る', from: 'はいい', to: 'はい' },
  {
    lemma: '難い',
    from: 'がた',
    to: 'にく',
    when: (tokens, at) => HARD_TO_DO.has(tokens[at - 1]?.lemma ?? ''),
  },
];

/**
 * Grouping keeps the table's order within a lemma, which the search below relies on.
 */
const byLemma = Map.groupBy(HOMOGRAPHS, ({ lemma }) => lemma);

export const fixHomographs: Fix = tokenFix((tokens, at) => {
  const token = tokens[at];
  // A row without `when` gives undefined here, which is not false, so it fits by its reading
  // alone.
  const found =
    token &&
    byLemma
      .get(token.lemma)
      ?.find(({ from, when }) => token.reading.startsWith(from) && when?.(tokens, at) !== false);
  if (!found) return undefined;
  // For 開い read ひらい, あ takes the place of the two letters of ひら and い stays: あい.
  const reading = found.to + token.reading.slice(found.from.length);
  return { ...token, reading, lemma: found.newLemma ?? token.lemma };
});
