// no-i18n: study material: Japanese counters and their Chinese glosses
// 三本 are bottles of beer, pencils or flowers: Chinese counts each otherwise.
import { isPos, type Token } from '../token';

const ROWS = `
本 / 瓶 / コーヒー 炭酸水 ビール ワイン 水 お水 お茶 ジュース コーラ 酒 お酒 日本酒 牛乳 シャンパン 焼酎 醤油 瓶ビール 缶ビール ペットボトル
本 / 支 / 鉛筆 ペン ボールペン 筆 タバコ 煙草 たばこ 口紅 ギター 銃
本 / 把 / 傘 包丁 刀 剣 ナイフ 鍵
本 / 朵 / 花 バラ 薔薇
本 / 棵 / 木 桜 ネギ
本 / 部 / 映画 ドラマ 動画 作品
本 / 班 / 電車 バス 新幹線 列車
本 / 个 / 電話 メール ホームラン
本 / 条 / 道 ネクタイ ズボン 腕 足 紐 川 線
本 / 颗 / 歯 虫歯 奥歯 前歯 親知らず
枚 / 件 / 服 シャツ Tシャツ コート セーター 上着 パーカー カーディガン ワンピース 肌着 下着 洋服
枚 / 个 / 皿 お皿 取り皿 小皿 マスク
枚 / 条 / パンツ タオル 毛布 布団 バスタオル シーツ ハンカチ スカート
枚 / 枚 / 銀貨 金貨 銅貨 硬貨 コイン 小銭 メダル 指輪
枚 / 片 / パン 食パン 葉 ピザ
台 / 辆 / 車 馬車 バス 自転車 バイク タクシー トラック パトカー 救急車
匹 / 条 / 魚 金魚 蛇 ヘビ 犬 子犬 メダカ
杯 / 碗 / ご飯 ごはん 牛丼 雑炊 お粥 ラーメン うどん そば 味噌汁 スープ
軒 / 栋 / 家 一軒家
頭 / 匹 / 馬
個 / 块 / 石鹸 ケーキ 氷 石 チョコ クッキー 豆腐
件 / 封 / メール
通 / 份 / 書 書類 履歴書 願書
件 / 起 / 事故 事件 火事
キロ / 公里 / 距離 道のり
玉 / 份 / うどん そば 蕎麦 麺 ラーメン
玉 / 棵 / キャベツ レタス 白菜
玉 / 个 / スイカ メロン 玉ねぎ
組 / 套 / 布団 食器 茶器 ティーセット
組 / 对 / 夫婦 カップル 親子
着 / 套 / スーツ 水着 ドレス 制服 着物
`;

const UNITS = new Map(
  ROWS.trim()
    .split('\n')
    .flatMap((row) => {
      const [counter = '', unit = '', things = ''] = row.split(' / ');
      return things.split(' ').map((thing) => [`${counter} ${thing}`, unit] as const);
    }),
);

const FARTHEST = 5;
const isBetween = (token: Token | undefined) =>
  isPos(token, '助詞', '副詞', '記号-読点', '名詞-副詞可能', '接頭詞');

/** The Chinese counter for what the number from `from` up to `to` counts, where the line names it. */
export function unitHere(tokens: readonly Token[], from: number, to: number): string | undefined {
  const counter = tokens[tokens[to - 1]?.surface === '目' ? to - 2 : to - 1]?.surface;
  const unitOf = (thing: Token | undefined) => UNITS.get(`${counter} ${thing?.surface}`);
  if (tokens[to]?.surface === 'の') return unitOf(tokens[to + 1]);
  let at = from - 1;
  while (at >= from - FARTHEST && isBetween(tokens[at])) at--;
  return unitOf(tokens[at]);
}
