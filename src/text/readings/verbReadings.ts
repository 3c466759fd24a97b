// How verbs and adjectives are read, in all their forms: 辛い is からい of food and つらい of life.
import { isPos, type Token } from '../token';
import { isLast, isWritten, not } from './conditions';
import {
  describedBy,
  describes,
  FARTHEST_PARTNER,
  goalOf,
  hasObject,
  isAlone,
  isObject,
  isPartner,
  isSubject,
  PATHS,
  partnerOf,
} from './partners';
import { readReadings } from './readTable';
import { type Fix, tokenFix } from './replaceTokens';

/**
 * Compared with the whole goal: one passes these, and does not attend them.
 */
const EXAMS =
  /^(試験|審査|オーディション|面接|選考|書類|予選|国会|議会|会議|検査|企画|コンペ|テスト|一次|二次|最終)$/;
/**
 * Tied to the end only, so that 小学校 and 料理教室 fit as well.
 */
const SCHOOLS =
  /(学校|大学|高校|中学|塾|園|教室|道場|病院|ジム|スクール|予備校|会社|店|クリニック|図書館|プール)$/;
const COMMUTES = /^(毎日|毎朝|毎週|毎晩|せっせと|足しげく|足繁く)$/;

/** 学校に通った, 血の通った; but 試験に通った and 道を通った. */
function isAttended(tokens: readonly Token[], at: number): boolean {
  // A goal that is found settles the matter: anything but an exam is attended, whether or not
  // `SCHOOLS` knows it.
  const goal = goalOf(tokens, at);
  if (goal) return !EXAMS.test(goal);
  if (partnerOf(tokens, at).particle === 'を') return false;
  // The window is cut at the start of the line. Inside it the index counts from the window's own
  // first token, so a に in first place has no noun before it and fits no school.
  const near = tokens.slice(Math.max(0, at - FARTHEST_PARTNER), at);
  const isSchoolBefore = near.some(
    ({ surface }, particle) => surface === 'に' && SCHOOLS.test(near[particle - 1]?.surface ?? ''),
  );
  if (isSchoolBefore) return true;
  // Straight after が or の the answer is final: 血の通った is かよった, and no later clue is asked.
  if (/^[がの]$/.test(tokens[at - 1]?.surface ?? '')) {
    return /^(血|心|神経)$/.test(tokens[at - 2]?.surface ?? '');
  }
  // A path nearby takes the force from 毎日 and the like, since one may also pass along a road every
  // day.
  const isPath = near.some(({ surface }) => PATHS.has(surface));
  return (
    SCHOOLS.test(describedBy(tokens, at)) ||
    (!isPath && COMMUTES.test(tokens[at - 1]?.surface ?? '')) ||
    /^(電車|バス|自転車|車)$/.test(
      tokens[at - 1]?.surface === 'で' ? (tokens[at - 2]?.surface ?? '') : '',
    )
  );
}

/** What lives in the heart: 夢を抱く is いだく, 子供を抱く だく. */
const FELT =
  /^(夢|気持ち?|大志|志|恨み|憎しみ|疑い|疑問|憧れ|思い|想い|悩み|怒り|恐れ|幻想|イメージ|期待|不安|不満|興味|印象|偏見|.*(心|感|感情|念|意|望|惑))$/;

const isFelt = (tokens: readonly Token[], at: number) => {
  const { noun, particle } = partnerOf(tokens, at);
  // Here the particle before the verb is one of stress, so the noun is looked up one token farther
  // back: 夢さえ抱けない.
  const isStressed =
    /^(さえ|すら|まで|だけ|など|ばかり)$/.test(tokens[at - 1]?.surface ?? '') &&
    FELT.test(tokens[at - 2]?.surface ?? '');
  // A noun that comes without a particle does not count as the partner. The last test is for the
  // noun behind the verb: 抱いた夢.
  return isStressed || (particle !== '' && FELT.test(noun)) || FELT.test(describedBy(tokens, at));
};

/** 左に寄せて止める, そこに止める and ここで止めてください: a car. */
function isParked(tokens: readonly Token[], at: number): boolean {
  const place = tokens[at - 2];
  const particle = tokens[at - 1]?.surface;
  if (place?.lemma === '寄せる') return true;
  // 静かに止める tells how, not where, so the stem of such an adjective is no place.
  if (!isPos(place, '名詞') || isPos(place, '名詞-形容動詞語幹')) return false;
  // Two tokens on, because て stands between: 止め, て, ください.
  const isAsked = /^(?:くださる|もらう|もらえる|くれる|いただける)$/.test(
    tokens[at + 2]?.lemma ?? '',
  );
  // に is enough by itself, while で needs a request behind the verb. 途中で止めてください names no place and
  // is left to the other rows.
  return (
    particle === 'に' ||
    (particle === 'で' && isAsked && !/^(?:途中|加減)$/.test(place?.surface ?? ''))
  );
}

/**
 * Serves twice: as the subjects in a row of the table, and through `openers` for nouns behind the
 * verb.
 */
const OPENS_BY_ITSELF =
  'ドア 扉 窓 戸 門 店 お店 口 穴 蓋 ふた フタ 鍵 カギ 箱 幕 瓶 金庫 蛇口 シャッター カーテン ゲート ハッチ 玄関 引き出し 図書館 病院 銀行 郵便局 レストラン 胸元 襟元 目 まぶた';
/**
 * Keep single spaces in the list. Two in a row would put an empty string into the set, and as a
 * token past the end of the line is looked up as '', a 開く in last place would then count as
 * describing an opening.
 */
const openers: ReadonlySet<string> = new Set(OPENS_BY_ITSELF.split(' '));

/** 開く扉, 開いた口, 開いてる店. */
const describesOpening = (tokens: readonly Token[], at: number) =>
  partnerOf(tokens, at).particle !== 'を' &&
  (openers.has(tokens[at + 1]?.surface ?? '') ||
    (/^(た|てる)$/.test(tokens[at + 1]?.surface ?? '') &&
      openers.has(tokens[at + 2]?.surface ?? '')));

/** まだ開いてる？ */
const isStillOpen = (tokens: readonly Token[], at: number) =>
  partnerOf(tokens, at).noun === '' &&
  (tokens[at + 1]?.lemma === 'てる' ||
    (tokens[at + 1]?.surface === 'て' && /^(?:いる|ます)$/.test(tokens[at + 2]?.lemma ?? '')));

/**
 * Goes into its row as pattern text, so the alternatives are joined by | and not by spaces as in
 * the word lists. The long one at the end is about taste: 辛いのが苦手, 辛いのは平気.
 */
const FOOD =
  'カレー|ぴりり|ピリ|ヒリ|料理|味|食[べうい]|唐辛子|キムチ|ラーメン|麻婆|スープ|ソース|[わワ][さサ][びビ]|スパイス|舌|汁|鍋|麺|ご飯|飲|激辛|甘い|酸っぱ|辛い(物|もの|の((が|は)?(好き|苦手|だめ|ダメ|無理)|(は|も|って)?(大丈夫|平気|いけ|食)))|甘辛';
/**
 * Used for both orders: 被害を被る and 被った被害.
 */
const DAMAGES = '損害 被害 迷惑 影響 恩恵 損失 不利益 打撃 損 害';
/**
 * Its row turns ひか into ひか, which changes nothing but ends the search: ピアノを弾かれた never gets to the
 * row that makes はじか before れ.
 */
const MUSIC = isPartner(
  'ピアノ ギター ベース バイオリン ヴァイオリン チェロ オルガン エレキ ウクレレ ハープ キーボード 鍵盤 琴 三味線 楽器 曲 弦 弾き語り ショパン ベートーヴェン モーツァルト',
);
/** Only these are 弾ける: whoever says うまく弾けない plays. */
const BURSTING =
  '泡 豆 栗 笑顔 笑い 風船 バブル シャボン玉 ポップコーン 果汁 火花 水滴 ボタン 実 種 若さ 皮';
/**
 * Stands in two rows whose order matters. With 鼻, つむ becomes つまむ by the second. A reading that is
 * つまむ already must stop at the first, or its つ would be replaced too and give つままむ.
 */
const PINCHED = isObject('鼻 菓子 お菓子 耳 頬 ほっぺ 肉 指 裾 ごみ ゴミ 生地 豆');

/** Rows for `readReadings`, whose words are base forms and whose readings are beginnings. */
const VERB_READINGS = readReadings`
辛い / つら / から / ～っ
辛い / つら / から / ${FOOD}
開く / ひら / ひら / ～れ
開く / ひら / あ / ${isSubject(OPENS_BY_ITSELF)}
開く / ひら / あ / ${isStillOpen}
開く / ひら / あ / ${describesOpening}
開く / あ / ひら / ${hasObject}
開ける / あけ / ひらけ / 目の前が～
開ける / あけ / あけ / 道～て
開ける / あけ / あけ / ${isWritten('開けろ')}
開ける / あけ / ひらけ / ${isSubject('視界 道 運 運命 前途 未来 展望 景色 眺望 眺め 活路 将来')}
開ける / あけ / ひらけ 開く / ${isWritten('開け')} / ${isObject('教科書 本 ノート 聖書 帳面 ページ 地図 傘 心')} / ${isLast}
開ける / あけ / ひらけ 開く / ${isWritten('開け')} / ${isObject('口')} / ～ば
覆う / おお / くつがえ 覆る / ${isSubject('判決 結果 評価 定説 常識 予想 判断 前提 決定 通説')}
空く / あ す / す / ${isSubject('腹 お腹 おなか 小腹 電車 車内 バス 道 道路 高速 店内')}
空く / あ す / す / ${isSubject('店 食堂 プール ジム')} / ～てき
空く / す / あ
被る / こうむ / こうむ / ${isPartner(DAMAGES)}
被る / こうむ / こうむ / ${describes(DAMAGES)}
被る / こうむ / かぶ
止める / と / と / (医者|先生|警察|警官|警備員|店員|税関|検問|改札|入り?口)[にで]([^、。]{1,6}を)?～られ
止める / と / や / ${isPartner('会社 仕事 タバコ 煙草 たばこ 酒 お酒 話 冗談 開発 学校 部活 喧嘩 ケンカ 真似 マネ 考え バイト 勉強 争い 遊び こと 事 の')}
止める / と / と / ${isPartner('火 車 血 エンジン 音楽 息 時計 機械 テレビ 電気 ガス 水 バス タクシー 電車 船 馬 足 涙 アラーム 出血 カメラ 録画')}
止める / と / と / か～
止める / と / と / ～(間|者|人|暇|すべ|術|てくれる人|ないで、[行い]か|られな)
止める / と / と / ${isParked}
止める / と / や / ${isAlone}
描く / えが / か / ${isPartner('絵 漫画 マンガ まんが イラスト 似顔絵 図 線 地図 円 丸 顔 キャラクター キャラ 原稿 寝顔 裸婦 風景')}
描く / えが / か / ${not(hasObject)} / ～(てる|たの|たん|いて(る|た|く|$)|ける|けな|きた|くの)
おりる / おり / おり おる / ${isWritten('おり')} / (^|[にがはも、])～ま[すしせ]
炊ぐ / かし / た 炊く
向う / むか / む 向く / ${isWritten('向い')} / ～[てた]
拭う / ぬぐ / ふ 拭く / ～とい
降りる / お / ふ 降る / ${isSubject('雨 大雨 小雨 霧雨 にわか雨 雪 大雪 粉雪 初雪 みぞれ あられ ひょう 星')}
降る / ふり / おり 降りる / (?<![雨雪].*)(すぐに?|先に|早く|一緒に|次に|ここで|私は|俺は)～(ま[すしせ]|たい|なさい|なきゃ|よう)
降る / くだろ / ふろ
注ぐ / そそ / つ / お～
注ぐ / そそ / つ / ${isPartner('お茶 茶 酒 お酒 ビール ワイン コーヒー 紅茶 熱燗 シャンパン')}
吐く / は / つ / ${isPartner('嘘 うそ ウソ 噓 ため息 溜め息 溜息 悪態')}
退く / しりぞ / ひ / 一歩も～
退く / しりぞ / ど / ${isPartner('そこ ここ ちょっと')}
詰る / なじ / つま 詰まる / ～(な[いかくけ]|ね[えー])
堪える / こた / こら / ${hasObject}
堪える / こた / こら / ～(きれ|切れ|て[くた]|ろ)
堪える / こた / た / に～
堪える / こた / た / ～ら?れ
叩く / はた たた / はた / ${isObject('埃 ほこり ホコリ 塵 布団 粉 小麦粉 片栗粉 おしろい 雪')}
叩く / はた / たた
叩ける / はた / たた
打つ / ぶ / う
強請る / ねだ / ゆす
弾く / ひか / ひか / ${MUSIC}
弾く / ひか / はじか / ～れ
弾く / ひ はじ / はじ / ${isObject('指 そろばん 算盤 コイン 硬貨 雨 汗 水 水滴 油 弾 弾丸 銃弾 攻撃 剣 刀 光 爪 額')}
弾く / ひ はじ / はじ / (キーパー|ＧＫ|GK|ボール|シュート|盾|ポスト|バー)[がをでに]～
弾く / ひ はじ / はじ / ～[いくた]{1,2}(ボール|球|シュート)
弾く / はじ / ひ
弾ける / ひ はじ / はじ / ${isSubject(BURSTING)}
弾ける / ひ はじ / はじ / ～(た|ような?に?)?(笑|若さ|泡|皮)
弾ける / ひ はじ / ひ 弾く
出る / で / だ 出す / (声|元気|全力|やる気|勇気|力|結果|金)(を|だけは)～そう
塗れる / まみ / まみ / [泥血汗油灰埃]に～
塗れる / まみ / まみ / に～た[一-龯ァ-ヺ]
塗れる / まみ / ぬ 塗る
着ける / つけ / つけ 着く / (早く|までに|無事に|時に|分で|時間で|すぐ|何とか|なんとか|定刻に)～
抱く / だ いだ / いだ / ${isFelt}
抱く / いだ / だ
抱ける / いだけ / だけ
脅かす / おびやか / おどか / (?<![一-龯])(友達|妹|弟|人|子供|僕|俺|私|後ろから|急に|びっくり|^|[、。！…」])[をはも]?～
懐く / いだ / いだ / ${isFelt}
懐く / いだ / なつ
潜る / もぐ くぐ / くぐ / ${isObject('門 暖簾 のれん 鳥居 トンネル 網 目 修羅場 死線 扉 アーチ 戸口 城門 校門 敷居')}
潜る / くぐ / くぐ / ～抜け
潜る / くぐ / もぐ
触れる / ふれ / さわれ / (スマホ|携帯|ケータイ|パソコン|犬|猫|虫|蛇|ゲーム)[にはをも]?～(な|ま|る(の|ん|？|$))
通る / とおっ / かよっ 通う / ${isAttended}
通る / とおっ / かよっ 通う / (かけて|毎日|毎週|年間|足しげく|足繁く|せっせと|ために)～
通う / かよっ / かよっ / ${isAttended}
通う / かよっ / とおっ 通る
入る / はい / い / (悦|堂)に[はも]?～
入る / はい / い / 念[のが]～
入る / はい / い / 火に～夏
入れる / いれ / はいれ 入る / (時|半|夜中|深夜|朝)まで～
入れる / いれ / はいれ 入る / (なし|一人|人|子供|大人|誰|女性|男性|今|犬)(でも|から)～
入れる / いれ / はいれ 入る / (中|部屋|家|うち|店|会場|教室|学校|トイレ|風呂|会社|大学|高校|ここ|そこ|店内|寮|温泉|プール|[園所院場室館城内]|施設|サークル|チーム|仲間|輪)に[はも]?～(な[いか]|ませ)
入れる / いれ / はいれ 入る / (満席|貸し切り|混んで|いっぱい|閉まって|未成年)[^。、]{0,6}、?～な[いか]
入れる / いれ / はいれ 入る / なしで[はも]?～な[いか]
入れる / いれ / はいれ 入る / (しか|以外は?)～
入れる / いれ / はいれ 入る / (て|(?<!ま)で|と|から)～(な[いか]|ませ)
抜ける / ぬけ / ぬけ 抜く / ${isWritten('抜け')} / ${isObject('剣 刀 銃 拳銃 歯 栓 力 手')} / ${isLast}
汚れる / よごれ / けがれ / ～なき
汚れる / よごれ / けがれ / ${describes('心 魂 血 瞳')}
汚れる / よごれ / けがれ / ${isSubject('心 魂 名 名誉 家名 血筋')}
汚す / よごそ / よごそ / ～うと
汚す / よごそ / きたなそ 汚い
汚す / けが / けが / ${isObject('名 名前 名誉 家名 神聖')}
汚す / けが / よご
熱す / ねっそ / ねっそ / ～うと
熱す / ねっそ / あつそ 熱い
遅す / おくらそ / おくらそ / ～うと
遅す / おくらそ / おそそ 遅い
甘い / うまかっ / あまかっ
甘い / あめえ / あまえ 甘える / ～(な[いかくけ]|ね[えー]|ま[すしせ]|た|て|ちゃ|ん|ず)
擦る / すれ / こすれ
擦る / こす / す / ${isObject('マッチ 墨')}
擦る / こす / す / ～.揉
摘む / つま / つま / ${PINCHED}
摘む / つ / つま / ${PINCHED}
摘む / つまむ / つむ
摘む / つまも / つも
解く / と / ほど / ${isObject('縄 紐 ひも 帯 靴紐 靴ひも リボン 結び目 ロープ 縄目 包み 荷物 髪')}
断る / ことわっ / たっ 断つ / ${isObject('退路 縁 関係 連絡 命 未練 望み 酒 補給 補給路')}
避ける / さけ / よけ / ${isObject('弾 銃弾 車 石 矢 ボール パンチ 拳 攻撃 刀 剣 ナイフ 水たまり')}
埋める / うめ / うずめ / ${isObject('顔 頭 鼻 身 骨 唇')}
埋まる / うずま / うま
気取る / きど けど / けど / ～れ
気取る / けど / きど
難い / がた / にく / (分かり|わかり|解り|判り|読み|見|見え|聞き|聞こえ|食べ|飲み|使い|扱い|書き|歩き|住み|やり|答え|話し|覚え|話しかけ|聞き取り|見分け|着|持ち|出|入り|動き|動かし|頼み|頼り|働き)～
剥く / むい / はい 剥ぐ / ～[でだ]
研く / みがい / とい 研ぐ / ～[でだ]
彷徨く / うろつい / さまよい 彷徨う / ${isWritten('彷徨い')}
腹立つ / はらだち / はらだち
腹立つ / はらだ / はらた
勝る / まさっ / かっ 勝つ
疑る / うたぐっ / うたがっ 疑う
集る / たかっ / つどっ 集う
塞く / せい / ふさい 塞ぐ
長ける / たけれ / ながけれ 長い
白ける / しらけれ / しろけれ 白い
深ける / ふけれ / ふかけれ 深い
足る / たり / たり 足りる
組み立る / くみたて / くみた 組み立てる
手強い / てづよ / てごわ
獲る / え / と
見惚れる / みほ / みと
荒らげる / あらげ / あららげ
過ぎる / よぎ / すぎ
割る / われれ / われ
割る / われる / わる
挙る / あがっ / こぞっ
称える / となえ / たたえ
格好いい 格好良い 格好よい / かっこう / かっこ
捻る / ねじ / ひね
歪む / いが / ゆが
廻る / めぐ / まわ
居る / おる / いる
惚ける / ほうけ / とぼけ
逃す / にが / のが
彫る / え / ほ
云う / ゆ / い
口惜しい / くちおし / くやし
見出せる / みだせ / みいだせ
頷ける / うなづ / うなず
点す / ささ / ともさ
行ける / ゆけ / いけ
蒸す / ふか / む
温い / ぬく / ぬる
瞬く / まばた / またた
免れる / まぬか / まぬが
ぶっ殺す / ぶっとば / ぶっころ
拘る / かかわ / こだわ
解せる / ほぐせ / げせ
懐しい / ゆかし / なつかし
這入る / はいい / はい
剥がす / へが / はが
帰す / き / かえ
放す / ほか / はな
剃る / す / そ
煽る / あふ / あお
弄る / いじく / いじ
弄う / いら / いじ 弄る
混じる / こん / ま
背負う / しょ / せお
被う / おお / かぶ 被る / ${isWritten('被っ')}
拭う / ぬぐ / ふ 拭く / ${isWritten('拭い')} / ～[てた]
凝る / しこ / こ
傾げる / かた / かし
提げる / ひっさ / さ
破れる / わ / やぶ
戯れる / ざ / たわむ
埋もれる / うず / う
呪う / まじな / のろ
怒る / いか / おこ
乏しい / まず / とぼ
`;

/**
 * Grouping keeps the order of the table within each verb, and that order is the priority: put a
 * narrow row above the general one. 抱く first asks for feelings, and the row below it, without a
 * condition, takes the rest.
 */
const byLemma = Map.groupBy(VERB_READINGS, ({ word }) => word);

/**
 * The first row whose beginning and condition both fit decides, and no second row is applied to
 * its result. A 通る that turns into 通う is not looked up again under 通う. The conditions see the
 * neighbours as they came in, not as this fix has changed them.
 */
export const fixVerbReadings: Fix = tokenFix((tokens, at) => {
  const token = tokens[at] as Token;
  const { reading } = token;
  for (const { from, to, toLemma, when } of byLemma.get(token.lemma) ?? []) {
    // Beginnings are tried in the order of the row. Where one begins another, the longer must come
    // first, or the rest of it would stay behind in the new reading.
    const start = from.find((each) => reading.startsWith(each));
    if (start === undefined || !when(tokens, at)) continue;
    // A row that gives back the same beginning guards the word from the rows below: 道が開けて keeps
    // あけ, though 道 further down asks for ひらけ. With a new lemma the row still has work to do, as
    // when 着ける becomes a form of 着く and is read つけ as before.
    if (start === to && !toLemma) return undefined;
    // Only the beginning is exchanged, and the inflected rest is carried over: for 辛い before カレー,
    // つらい loses つら, keeps い and becomes からい. Surface and conjugation stay those of the old token,
    // even under a new lemma.
    return { ...token, reading: to + reading.slice(start.length), lemma: toLemma ?? token.lemma };
  }
  // Reached when the lemma has no rows or none of them fits; the token then stays as it is.
  return undefined;
});
