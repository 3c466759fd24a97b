/*
 * Swaps readings that the dictionary prefers for the usual ones, one token at a time. The rows are
 * parsed and grouped by surface once, when the module loads. After that each token is looked up by
 * its surface, and changed only if its part of speech and its present reading match the row too.
 * So 夜中 as 名詞-一般 goes from やちゅう to よなか, while one already read よなか is left alone.
 */
import { tokenFix } from './fix';

/** Per part of speech: surface, the dictionary's reading, the one that people use. */
const ROWS: Readonly<Record<string, string>> = {
  '名詞-一般': `
    夜中 やちゅう よなか
    日本人 にっぽんじん にほんじん
    日本刀 にっぽんとう にほんとう
    隙 ひま すき
    入り口 いりくち いりぐち
    行き止まり ゆきどまり いきどまり
    茄子 なすび なす
    神輿 しんよ みこし
    河川敷 かせんしき かせんじき
    所為 しょい せい
    面子 めんこ めんつ
    通帳 かよいちょう つうちょう
    蒲公英 ほこうえい たんぽぽ
    白樺 しらかんば しらかば
    茸 たけ きのこ
    姑 しゅうと しゅうとめ
    臍 ほぞ へそ
    脛 はぎ すね
    お手数 おてかず おてすう
    風流 ふりゅう ふうりゅう
    鋸 のこ のこぎり
    右腕 うわん みぎうで
    禿 かむろ はげ
    高音 たかね こうおん
    敵国 てっこく てきこく
    道程 どうてい みちのり
    琴 きん こと
    物心 ぶっしん ものごころ
    塩水 えんすい しおみず
    山道 さんどう やまみち
    西風 せいふう にしかぜ
    獣 しし けもの
    平地 ひらち へいち
    天王星 てんおうせい てんのうせい
    雄 ゆう おす
    蓮 はちす はす
    花道 かどう はなみち
    柵 しがらみ さく
    緑色 りょくしょく みどりいろ
    鉄製 てつせい てっせい
    行 くだり ぎょう
  `,
  '名詞-固有名詞-地域-国': '日本 にっぽん にほん',
  '名詞-副詞可能': 'この間 このかん このあいだ',
  '名詞-サ変接続': `
    火傷 かしょう やけど
    降伏 ごうぶく こうふく
    緑化 りょくか りょっか
    残存 ざんそん ざんぞん
    漏洩 ろうせつ ろうえい
    教示 きょうし きょうじ
  `,
  '名詞-接尾-助数詞': '行 こう ぎょう',
  '副詞-一般': '如何 いか いかが',
  '形容詞-自立': '乏し まずし とぼし',
  '動詞-自立': `
    剥がす へがす はがす
    剥がさ へがさ はがさ
    剥がそ へがそ はがそ
    剥がせ へがせ はがせ
    帰す きす かえす
    帰さ きさ かえさ
    帰そ きそ かえそ
    放す ほかす はなす
    剃ん すん そん
    剃ろ すろ そろ
    剃り すり そり
    剃っ すっ そっ
    剃れ すれ それ
    彫ろ えろ ほろ
    歪む いがむ ゆがむ
    歪ま いがま ゆがま
    歪も いがも ゆがも
    歪ん いがん ゆがん
    煽ら あふら あおら
    煽れ あふれ あおれ
    弄る いじくる いじる
    弄ら いじくら いじら
    弄ろ いじくろ いじろ
    弄れ いじくれ いじれ
    廻る めぐる まわる
    廻ん めぐん まわん
    廻ろ めぐろ まわろ
    凝ら しこら こら
    凝ん しこん こん
    凝ろ しころ ころ
    叩け はたけ たたけ
    傾げ かたげ かしげ
    提げる ひっさげる さげる
    破れる われる やぶれる
    戯れる ざれる たわむれる
    戯れよ ざれよ たわむれよ
    戯れれ ざれれ たわむれれ
    戯れろ ざれろ たわむれろ
    戯れん ざれん たわむれん
    埋もれる うずもれる うもれる
    埋もれ うずもれ うもれ
    埋もれよ うずもれよ うもれよ
    埋もれれ うずもれれ うもれれ
    埋もれろ うずもれろ うもれろ
    埋もれん うずもれん うもれん
    呪い まじない のろい
    怒ん いかん おこん
  `,
};

type DictReading = readonly [surface: string, posDetail: string, from: string, to: string];

/** Readings that the dictionary prefers although hardly anybody uses them. */
const DICT_READINGS: readonly DictReading[] = Object.entries(ROWS).flatMap(([posDetail, rows]) =>
  rows
    .trim()
    .split('\n')
    .map((row): DictReading => {
      // Exactly one blank may stand between the fields; a second one would shift the readings.
      const [surface = '', from = '', to = ''] = row.trim().split(' ');
      return [surface, posDetail, from, to];
    }),
);

/**
 * A surface can have several rows: 行 is listed as 名詞-一般 and as 名詞-接尾-助数詞, each with another
 * reading to replace.
 */
const bySurface = Map.groupBy(DICT_READINGS, ([surface]) => surface);

/**
 * Compares the written form, not the lemma, so 剥がす and 剥がさ each need a row of their own.
 */
export const fixDictReadings = tokenFix((tokens, at) => {
  const token = tokens[at];
  const row =
    token &&
    bySurface
      .get(token.surface)
      ?.find(([, posDetail, from]) => posDetail === token.posDetail && from === token.reading);
  // Makes a copy, as a fix must not change tokens in place. Without a row, tokenFix keeps the
  // token.
  return row && { ...token, reading: row[3] };
});
