// no-i18n: Japanese grammar
// Speech leaves out を, が, に and は. Only everyday pairs of noun and verb are listed, so that
// headlines and compounds are left alone.
import { anyOf, oneOf, type RuleBody } from './forms';

/**
 * Splits the list at blanks and line breaks alike, so the layout of a list means nothing, and maps
 * each noun to itself plus the particle: with を, ` 何 なに ` gives 何 → 何を and なに → なにを. The trim is
 * needed because the lists open with a line break. Without it the first piece would be an empty
 * noun, and an empty alternative in the pattern built from the keys would match at every position.
 * A noun listed twice simply ends up as one entry.
 */
const withParticle = (particle: string, nouns: string) =>
  Object.fromEntries(
    nouns
      .trim()
      .split(/\s+/)
      .map((noun) => [noun, noun + particle]),
  );

/**
 * Serves twice in `drop-o`: the keys become the pattern and the entries its map, so a noun added
 * here needs no other change there. Order is free, since `anyOf` puts longer words first and 朝ご飯
 * is tried before ご飯 and 飯. The keys enter the pattern unescaped, so a noun must be plain text
 * without regex signs.
 */
const objects = withParticle(
  'を',
  `
    何 なに これ それ あれ どれ こいつ あいつ ご飯 ごはん 飯 めし 朝ご飯 昼ご飯 晩ご飯 夕飯 お昼 ランチ
    お弁当 弁当 パン ラーメン カレー 寿司 お寿司 肉 魚 野菜 おやつ お菓子 ケーキ アイス お酒 酒 ビール
    ワイン 水 お水 お茶 コーヒー 紅茶 ジュース 牛乳 薬 タバコ たばこ 映画 テレビ ドラマ アニメ 動画 ニュース
    本 漫画 マンガ 雑誌 新聞 写真 絵 手紙 メール ライン 音楽 歌 曲 ピアノ ギター 話 電話 鍵 カギ 窓 ドア
    電気 エアコン 服 靴 帽子 コート マスク 眼鏡 メガネ 傘 荷物 カバン かばん 財布 お金 金 切符 チケット 車
    自転車 携帯 スマホ パソコン カメラ 宿題 ゲーム バイト 嘘 うそ 文句 顔 手 足 髪 歯 席 名前 住所 番号
    道 答え お土産 プレゼント ごみ ゴミ 部屋 声 花 花束 手袋 靴下 愚痴 チラシ
  `,
);
/**
 * The pieces are patterns, and `oneOf` splits them at blanks, so no piece may contain one. A class
 * after a kanji spells out the kana of its inflection: 飲[まみむめもん] accepts 飲む and 飲んだ but not 飲食.
 * Short verbs need more care: や[るろ](?!せ) passes over やるせない, し[てた](?!い) passes over したい, and する
 * counts only at the end or before ？, の, ん or よ.
 */
const OBJECT_VERB = oneOf(`
      食べ 食[うおっ] 見に 飲[まみむめもん] 見[てたるろなせよ] 観[てたる] 読[まみむめもん] 聞[いかきくけこ] 聴[いかきく] 書[いかきくけこ] 描[いかきく]
      買[わいうえおっ] 作[らりるれろっ] 持[たちつてとっ](?!ち物|ち主) 取[らりるれろっ](?!材|引) 撮[らりるれろっ] 貸[さしすせそ] 借り[てたるなま]
      返[さしすせそ] 使[わいうえおっ] 開け あけ[てたる] 閉め 消[さしすせそ](?!費) つけ[てたるな] 着[てたるなと] 脱[いがぎぐげご] 履[いかきく] 被[っらりる]
      探[さしすせそ] 待っ[てた] 呼[ばびぶべぼん] 送[らりるれろっ] 渡[さしすせそ] あげ[るてたよ] もら[わいうえおっ] くれ[るたなよ] ちょうだい 頂戴
      や[るろ](?!せ) やっ[てた] やら[なせれ] し[てた](?!い) する(?=[？?のんよ]|$) 言[わいうえおっ] 教え 覚え 忘れ 歌[わいうえおっ]
      弾[いかきくけこ] 吸[わいうえおっ] 洗[わいうえおっ] 磨[いかきくけこ] 切[らりるれろっ] 出し[てたな] 入れ[てたるな] 淹れ 置[いかきくけこ] 直し[てた] 治し[てた]
      運[ばびぶべぼん] 頼[まみむめもん] 払[わいうえおっ] 捨て 片[づ付] 配[っるり] なくし 無くし 落とし かけ[てたるな] 押[さしすせそ] 考え[てた]
    `);

/**
 * Several nouns, such as お金, 手, 足 and 電話, stand among the objects as well. The word that follows
 * decides between them: お金貸して meets 貸[さしすせそ] and becomes お金を, while お金ない meets ない here and becomes
 * お金が. When adding a verb to either list, check that it doesn't pull these shared nouns to the
 * wrong side.
 */
const subjects = withParticle(
  'が',
  `
    お腹 おなか 腹 喉 のど 頭 足 腰 時間 お金 金 暇 意味 雨 雪 風 電話 元気 熱 やる気 自信 興味 用
    用事 声 音 味 匂い 気持ち 目 気 手
  `,
);
/**
 * {END} is the shared macro from macros.ts and stays as text here. It keeps ある and する from
 * matching in front of a noun: 時間ある and 時間あるよ are found, 時間ある人 is not, since 人 is neither an end
 * nor one of ？, ん, よ and の.
 */
const SUBJECT_VERB = oneOf(`
      ない ねえ なかっ なくて ある[？?んよの] あった 空い すい[たて] 減っ へっ[たて] 痛[いくかっ] いた[いくっ] 渇い 乾い 分か わか[らんっる] 降[っらりる]
      鳴っ 来[たてな] ある{END} 出[たてな] 聞こえ する[？?よんね] する{END} 覚め 悪[いくか] 離せ
    `);

/**
 * Besides places this holds errands and outings such as 買い物, 旅行, 飲み and デート, which take に before a
 * verb of going: 旅行行く becomes 旅行に行く. 部屋 is an object too, so here again the verb after it decides.
 */
const places = withParticle(
  'に',
  `
    どこ そこ ここ あそこ こっち あっち そっち 学校 会社 駅 家 うち 病院 トイレ お風呂 風呂 コンビニ
    スーパー 買い物 東京 大阪 京都 日本 アメリカ 海 山 店 銀行 図書館 公園 実家 外 プール カラオケ 温泉
    ライブ 旅行 飲み 部屋 ホテル 空港 パーティー デート 遊び
  `,
);
/**
 * Unlike the result of `oneOf`, this alternation has no group around it. It works because
 * `drop-ni` puts it straight into a lookahead, whose brackets close it off; joined to other text
 * without a group, the | would split the whole pattern.
 */
const PLACE_VERB =
  '行[かきくけこっ]|いっ[てた]|来[てたるない]|帰[らりるれろっ]|着い[てた]|戻[らりるれろっ]|寄[らりるれろっ]|入[らりるれろっ]|泊ま|住ん';

/**
 * These three are objects as well: `drop-wa` asks for an adjective, a pronoun or an adjectival
 * noun next and leaves verbs to `drop-o`, so これ何 gets は and これ食べる gets を.
 */
const things = withParticle('は', 'これ それ あれ');
/**
 * Kept apart from `things` because the rule for persons also accepts a verb next, as in 俺行く. The
 * list is singular: the rule turns down a following たち or ども, so the 俺 of 俺たち isn't taken for a
 * bare topic.
 */
const people = withParticle('は', '私 あたし 俺 僕 お前 あんた あなた 彼女');

/** A noun of a list must be a whole word; 手 is no 相手. */
const noun = {
  xpos: ['名詞', '接頭詞'],
  tokenStart: true,
  prevXposNot: [
    '名詞-一般',
    '名詞-サ変接続',
    '名詞-固有名詞',
    '名詞-形容動詞語幹',
    '名詞-接尾',
    '名詞-数',
    '接頭詞',
  ],
};

/**
 * Each pattern consumes the noun alone and looks ahead at what follows, so the matched text is
 * exactly a key of the map. The guards add the word class of the next word to the shared `noun`
 * conditions. In `drop-wa` a question word after これ is turned down unless it closes the question:
 * これどこ？ passes because {END} follows どこ, while これどこで買った fails because で follows. The exclusions
 * name wordings that are verbs in themselves, such as 電話する. The keys reappear after `casual.` in
 * the study notes, so rename both together.
 */
export const droppedParticles = {
  'drop-o': {
    re: `${anyOf(objects)}(?=${OBJECT_VERB})`,
    exclude: '[ごゴ][みミ]捨て場|(?:プレゼント|メール|バイト|電話|携帯)[しす]|何バイト',
    guard: { ...noun, nextXpos: ['動詞', '感動詞', '名詞-サ変接続', '名詞-動詞非自立的'] },
    map: objects,
    toLabel: '完整说法',
  },
  'drop-ga': {
    re: `${anyOf(subjects)}(?=${SUBJECT_VERB})`,
    exclude: '意味する|電話する|気持ち悪',
    guard: { ...noun, nextXpos: ['動詞', '形容詞', '助動詞', '感動詞'] },
    map: subjects,
    toLabel: '完整说法',
  },
  'drop-ni': {
    re: `${anyOf(places)}(?=${PLACE_VERB})`,
    guard: { ...noun, nextXpos: ['動詞'] },
    map: places,
    toLabel: '完整说法',
  },
  // これ食べる？ means を: with a verb, only somebody is the topic.
  'drop-wa': {
    re: `${anyOf(things)}(?!マジ|まじ|本気|ガチ|(?:どこ|誰|だれ|いつ|どう)(?!{END}|[のだ]|です|か(?:な|{END})))`,
    guard: { ...noun, nextXpos: ['形容詞', '名詞-代名詞', '名詞-形容動詞語幹'] },
    map: things,
    toLabel: '完整说法',
  },
  'drop-wa-who': {
    re: `${anyOf(people)}(?!たち|ども)`,
    exclude: '彼女(?=でき|出来|い[なたる]|[欲ほ]し)', // 彼女できた has found one
    guard: { ...noun, nextXpos: ['形容詞', '動詞', '名詞-代名詞', '名詞-形容動詞語幹'] },
    map: people,
    toLabel: '完整说法',
  },
} satisfies Record<string, RuleBody>;
