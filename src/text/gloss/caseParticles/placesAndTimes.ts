// no-i18n: Japanese nouns
// Whether a noun tells where or when: 駅で waits at it, and 三時に comes then.
import { isCounter, isPos, type Token } from '../../token';
import { nounKind } from '../meaningKinds';
import { isPerson } from '../wordKinds';
import { words } from './meaning';

/**
 * Matched against the whole lemma, so compounds need entries of their own: 誕生日 and 当日 stand here
 * because no ending in isTime covers a bare 日.
 */
const TIMES = words(`
  今日 きょう 明日 あした 昨日 きのう 今夜 今晩 今朝 時 とき 頃 ころ 後 あと のち 間 あいだ 途中 最中 うち 朝 昼 夜 よる 晩 夕方 春 夏 秋 冬 正月 お正月 誕生日 休み 夏休み 冬休み
  終わり おわり 始め 終盤 帰り かえり 夜中 真夜中 深夜 早朝 未明 最初 最後 同時 日 年 月 週末 当日 翌日 前日 翌朝 今 昔 クリスマス 食後 食前 午後 午前 ごご ごぜん 昼間 夜明け 夕暮れ 夜半 前半 後半 序盤 中盤 初盤
`);

/** 三時に, 日曜日に, 寝る前に. */
export function isTime(noun: Token | undefined, before: Token | undefined): boolean {
  // 前 and 時間 are settled by what precedes them and return at once, so the broader tests below
  // don't see them, except 時間 as a counter.
  if (!noun) return false;
  // 前に会った and 死ぬ前に, but 家の前に.
  if (/^(?:前|まえ)$/.test(noun.surface))
    return !before || before.pos === '記号' || isPos(before, '動詞', '助動詞') || isCounter(before);
  // こんな時間に出かける, but 時間に追われる.
  if (noun.lemma === '時間' && !isCounter(noun))
    return isPos(before, '連体詞', '助動詞', '形容詞', '動詞', '助詞-連体化');
  // The endings are anchored only at the end, so 日曜日 passes by 曜日. 祭 overrules nounKind alone, not
  // the other tests.
  return (
    TIMES.has(noun.lemma) ||
    (nounKind(noun) === 'time' && !/祭/.test(noun.lemma)) ||
    /(?:曜日?|時半?|年|月|末|休み|放課後|連休|直前|直後|合間|その際|時期|ぶり|年間|日間|週間|か月間|時代|時期|世紀|遅く|早く)$/.test(
      noun.lemma,
    ) ||
    (isCounter(noun) && /^(?:日|分|秒|週間?|世紀|年代|代)$/.test(noun.surface))
  );
}

/**
 * Only the end is anchored: 図書館 passes by 館. 間 counts alone or in listed words, which keeps 時間
 * out, and the lookbehind keeps out 意地.
 */
const PLACES =
  /(?:[東西南北中]部|[場所店屋館駅室園校院局署町市県国島界村街道路橋港湾海川山森林原庭家宅寺社塔城宮殿堂棚机床壁席階域区湖池谷丘岸浜沢畑塾寮内外中上下横隣側奥元辺端角隅底面前空斎都]|(?<!意)地|[終地起頂拠]点|交差点|区間|空間|世間|^間|あいだ|沿い|近く|そば|となり|ところ|うえ|した|なか|そと|まえ|うしろ|[こそど]こ|あそこ|[こそあど]っち|裁判|決勝|予選|コンクール|コンテスト|オリンピック|フェス|^[会式戦祭]|ゲーム|レース|リーグ|シリーズ|シーズン|.[会式祭戦展]|祭り|状態|状況|環境|場面|時点|段階|舞台|宿|膝|ひざ|台所|玄関|廊下|風呂|布団|地球|宇宙|故郷|田舎|都会|首都|世の中|日本|人生|歴史|交番|派出所|警察|案内所|後ろ|背後|向こう|むこう|陰|ニュース|テレビ|ラジオ|新聞|雑誌|番組|映画|本|夢|話|歌|デパート|スーパー|コンビニ|レストラン|ホテル|プール|カフェ|バー|ステージ|ホーム|ベッド|テーブル|ソファ|キッチン|トイレ|オフィス|スタジオ|クラブ|マンション|アパート|ビル|ロビー|グラウンド|パーティー|コンサート|キャンプ|ジム|ライブ|イベント|カラオケ|スタジアム|ドーム|センター|タワー|ホール|パーク|ベンチ|ステーション|チーム|クラス|グループ|いえ|うち|へや|みせ|まち|むら|もり|うみ|やま|かわ|にわ|いけ|はたけ|がっこう|えき|こうえん)$/;

/**
 * The tags decide first, whatever isPerson says. It guards only the pattern, since a word for a
 * person can end like a place: 作家 ends in 家.
 */
export const isPlace = (noun: Token | undefined) =>
  isPos(noun, '名詞-固有名詞-地域', '名詞-接尾-地域', '名詞-副詞可能', '名詞-非自立-副詞可能') ||
  (!isPerson(noun) && PLACES.test(noun?.lemma ?? ''));
