// no-i18n: study material: Japanese particles and their Chinese glosses
// 駅で is where, 電車で how and 事故で why: what で means is told by the noun before it.
import { isCounter, isPos, type Token } from '../../token';
import type { ParticleUse } from '../particles';
import { FROM, meaning, words } from './meaning';
import { isPlace } from './placesAndTimes';
import { predicateBehind } from './predicateBehind';

/** What で means behind each noun, where it isn't "at". */
const MEANS: readonly (readonly [ParticleUse, ReadonlySet<string>])[] = [
  [
    meaning('坐,用', FROM),
    words(
      '電車 バス 車 くるま タクシー 飛行機 新幹線 船 地下鉄 列車 汽車 エレベーター フェリー 馬車 パトカー 救急車',
    ),
  ],
  [meaning('骑,用', FROM), words('自転車 バイク チャリ 馬 原付')],
  [
    meaning('因为,由于', FROM),
    words(`
      物音 音 騒音 感動 興奮 期待 不安 好奇心 匂い 臭い 影響 おかげ お陰 せい 原因 理由 きっかけ 契機 病気 風邪 怪我 けが 事故 地震 台風 雨 大雨 雪 大雪 火事 火災 戦争 用事
      急用 都合 ショック ストレス 寝不足 不足 癌 がん 緊張 恐怖 停電 故障 渋滞 遅れ 関係 過労 失敗 痛み 寒さ 暑さ 風 かぜ じこ じしん たいふう あめ ゆき びょうき 嵐 津波 熱 疑い 容疑 罪 不況 不景気 赤字 人手不足 不注意 ミス 勘違い 誤解
    `),
  ],
  [
    meaning('一起', FROM),
    words(
      '二人 ふたり みんな みな 皆 全員 家族 夫婦 親子 兄弟 友達同士 仲間 友達 ともだち 三人 四人 五人',
    ),
  ],
  [meaning('据,在', FROM), words('天気予報 予報 調べ 統計 噂 うわさ')],
  [
    meaning('用', FROM),
    words(`
      拍手 握手 歓声 満点 多数 少数 大差 僅差 全力 裸足 素足 徒歩 ネット インターネット 電話 手紙 全身 本名 一言 武器 文字 手作業 郵便 宅配便 ラップ 割り箸 声 大声 小声 目 顔 格好 態度 口調 姿勢 方法 やり方 笑顔 素手 手 両手 片手 指 足 翼 羽 口 歯 爪 箸 ペン 鉛筆 筆 ナイフ 包丁 鋏 はさみ ハサミ スプーン フォーク 紙
      木 石 土 粘土 煉瓦 レンガ 布 糸 毛糸 氷 金 お金 現金 カード 言葉 辞書 辞典 日本語 英語 中国語 韓国語 力 水 お湯 火 石鹸 タオル 道具 機械 魔法 剣 刀 銃
      棒 鍵 カメラ スマホ 携帯 パソコン メール アプリ マイク 卵 牛乳 小麦粉 折り紙 段ボール 針 ロープ 鏡 望遠鏡 クレヨン 絵の具
    `),
  ],
];

const CAUSES =
  /(?:[風雨雪霧嵐雷波涙煙]|事故|不足|地震|障害|トラブル|[^急]病|がん|[炎症]|不良|違反|遅延|高騰|悪化|欠航|運休)$/;

const CHANGES =
  /(?:化|上げ|下げ|回復|爆発|発生|増加|減少|不足|成功|失敗|崩壊|倒産|導入|廃止|中止|延期|停止|故障|流行|普及|低下|上昇|衝突|感染|完成|開通|開業|登場|発表|参加|進出|撤退|支援|協力|反対|抗議|指摘|要請|希望|勧め|指示|依頼|誘い|判断)$/;

/** 仕事で疲れた: because of it. */
const SUFFERED =
  /^(?:疲れる|つかれる|忙しい|いそがしい|遅れる|おくれる|困る|大変|倒れる|亡くなる|死ぬ|遅刻|欠席|中止|延期|悩む|苦しむ|眠い|へとへと|くたくた|止まる|とまる|休む|やすむ|行けない)$/;

export function deUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const noun = tokens[at - 1];
  if (!noun) return undefined;
  // 兄は医者で、姉は弁護士だ
  const isSaid = tokens[at - 2]?.surface === 'は' && tokens[at + 1]?.surface === '、';
  if (isSaid && tokens.slice(at + 2, at + 5).some(({ surface }) => surface === 'は'))
    return meaning('是', 'and then');
  if (isCounter(noun)) return noun.surface === '人' ? meaning('一起', FROM) : meaning('用', FROM);
  // 寒さで震える
  if (isPos(noun, '名詞-接尾-特殊') && noun.surface === 'さ') return meaning('因为,由于', FROM);
  const means = MEANS.find(([, nouns]) => nouns.has(noun.lemma) || nouns.has(noun.surface))?.[0];
  if (!means && CAUSES.test(noun.lemma)) return meaning('因为,由于', FROM);
  // 景気の回復で, but 普段の会話で.
  const verb = tokens[predicateBehind(tokens, at)];
  if (isPos(noun, '名詞-サ変接続') && SUFFERED.test(verb?.lemma ?? ''))
    return meaning('因为,由于', FROM);
  const isCause = tokens[at - 2]?.surface === 'の' && isPos(noun, '名詞-サ変接続');
  if (means) return means;
  if (isCause && CHANGES.test(noun.lemma)) return meaning('因为,在', FROM);
  const isWhere =
    isPlace(noun) ||
    isPos(noun, '名詞-サ変接続', '名詞-代名詞', '名詞-固有名詞', '名詞-非自立', '動詞', '助詞');
  return isWhere ? undefined : meaning('用,以', FROM);
}
