// no-i18n: study material: Japanese particles and their Chinese glosses
// 京都に行く goes "to", 犬に噛まれる is bitten "by", and 電車で comes "by": what に and で mean is told by
// the verb that they belong to, and by the noun before them.
import { isCounter, isPos, type Token } from '../token';
import type { ParticleUse } from './particles';
import { isPerson } from './wordKinds';

/**
 * The trim matters: the template literals below begin and end with a line break, and without it
 * split would put an empty string into the set. A word listed twice, such as うつる for 映る and 写る,
 * collapses into one entry.
 */
const words = (text: string): ReadonlySet<string> => new Set(text.trim().split(/\s+/));

/**
 * Splits at the ASCII comma, so the 、 inside '（不、没…）就' stays within one gloss. The order of the
 * glosses is read as well: niHere tells some groups of GOALS apart by glosses[0]. Without a sense
 * the key is left out, and not set to undefined.
 */
const use = (glosses: string, sense?: string): ParticleUse => ({
  glosses: glosses.split(','),
  ...(sense && { sense }),
});

const [DIRECTION, PLACE, FROM] = ['to (direction', 'at (place', 'by'];

/** What に means with each verb or adjective. */
const GOALS: readonly (readonly [ParticleUse, ReadonlySet<string>])[] = [
  [
    use('在', PLACE),
    words(`
      開く あく 空く いる 居る ある 有る 在る 見える みえる ない 無い おる 多い 少ない 立つ 座る すわる 坐る 住む すむ 泊まる とまる 残る のこる
      残す 置く おく 並ぶ ならぶ 並べる ならべる 貼る はる 書く かく 描く 隠れる かくれる 隠す かくす 植える うえる
      埋める うめる 浮かぶ うかぶ 浮く うく 咲く さく 生える はえる しまう 生まれる うまれる 止まる 止める 停める とめる 積もる つもる
      映る うつる 勤める つとめる 建つ 建てる たてる 敷く しく 載せる 乗せる のせる 載る しゃがむ 佇む 寝る 横たわる
      写る うつる 消える きえる 見つかる 待つ まつ 付く つく ついてる 刺さる 挟まる 挟む 溢れる 暮らす くらす 集中 保存 駐車 滞在
    `),
  ],
  [
    use('到,去', DIRECTION),
    words(`
      行く いく 来る くる 帰る かえる 戻る もどる 戻す もどす 着く 到着 入る はいる 這入る 入れる いれる 出る でる
      出す だす 出かける でかける 出掛ける 通う かよう 集まる あつまる 集める 届く とどく 登る 上る のぼる 上がる あがる 降りる 下りる
      おりる 落ちる おちる 落とす おとす 飛び込む とびこむ 寄る 移る 移す 引っ越す ひっこす 運ぶ はこぶ 連れる つれる
      参る 伺う 至る 達する 辿り着く たどり着く 流れ着く 沈む しずむ 潜る もぐる 逃げる にげる 旅行 留学 移動 出張 転校 転勤
      入学 いらっしゃる いらっしゃれる 戻れる 行ける いける 帰れる 来れる
    `),
  ],
  [
    use('向,往', DIRECTION),
    words(`
      寄せる 曲がる まがる 向く むく 向ける むける 向かう むかう 進む すすむ 近づく ちかづく 近付く 傾く 倒れる たおれる 飛ぶ とぶ
      走る はしる 逸れる 広がる ひろがる 伸びる 流れる ながれる
    `),
  ],
  [
    use('从,向', FROM),
    words('もらう 貰う 借りる かりる 教わる おそわる 習う ならう 頂く いただく'),
  ],
  [
    use('给,向', DIRECTION),
    words(`
      あげる くれる 渡す わたす 貸す かす 見せる みせる 送る おくる 贈る 教える おしえる 伝える つたえる 知らせる しらせる
      呼びかける 呼び掛ける 電話 連絡 任せる まかせる 紹介 プレゼント 売る うる 払う はらう 差し上げる 届ける とどける 報告 あずける 預ける
    `),
  ],
  [
    use('对,向', DIRECTION),
    words(`
      言う いう 言える 話す はなす 話せる 謝る あやまる 頼む たのむ 聞く きく 尋ねる たずねる 答える こたえる 誓う 叫ぶ さけぶ 語る
      かたる 告白 相談 質問 感謝 反対 賛成 満足 注意 怒る おこる 優しい やさしい 厳しい きびしい 冷たい つめたい 甘い
      あまい 弱い よわい 強い つよい 詳しい くわしい 悪い わるい いい よい 良い 慣れる なれる 飽きる あきる 驚く おどろく 気づく
      気付く きづく 影響 関係 警戒 黙る だまる 期待 失望 失礼 怯える 耐える 対応 対する 喜ぶ うるさい わかる 分かる できる 出来る
    `),
  ],
  [
    use('（表示对象）,与', DIRECTION),
    words(`
      比べる くらべる 会う あう 会える あえる 勝つ かつ 勝てる 負ける まける 触る さわる 触れる ふれる 似る にる 従う したがう 逆らう 参加 関わる かかわる
      関する 関与 つながる 繋がる 頼る たよる 乗る のる 乗れる 加わる 合う 間に合う 恋 ハマる はまる 成功 失敗 合格 属する 出場
    `),
  ],
];

const RESULT = use('（表示结果）,成', DIRECTION);
/**
 * These verbs count where they stand right behind に, and niHere asks that before it looks at
 * GOALS. なれる is in both: 医者になれる gives 成 from here, while with a word in between the 对 group, which
 * has it for 慣れる, can answer.
 */
const RESULTS = words(
  'なる 成る なれる 変わる 変える 化ける 分ける 分かれる 決める きめる 決まる きまる 減る へる 増える ふえる 登録 指定 認定 任命 選ぶ えらぶ',
);

const TIMES = words(`
  時 とき 頃 ころ 後 あと のち 間 あいだ 途中 最中 うち 朝 昼 夜 よる 晩 夕方 春 夏 秋 冬 正月 お正月 誕生日 休み 夏休み 冬休み
  終わり おわり 始め 終盤 帰り かえり 夜中 真夜中 深夜 早朝 未明 最初 最後 同時 日 年 月 週末 当日 翌日 前日 翌朝 今 昔 クリスマス 食後 食前
`);

/** 三時に, 日曜日に, 寝る前に. */
function isTime(noun: Token | undefined, before: Token | undefined): boolean {
  if (!noun) return false;
  // 前 is a time after a verb (寝る前) or a counter (三日前). In 駅の前 the token before it is の, so this
  // returns false and the tests below don't see the word.
  if (noun.surface === '前') return isPos(before, '動詞') || isCounter(before);
  return (
    TIMES.has(noun.lemma) ||
    /(?:曜日?|時半?|年|月|末|ぶり|時代|時期|世紀|遅く|早く)$/.test(noun.lemma) ||
    (isCounter(noun) && /^(?:日|分|秒|週間?|世紀|年代|代)$/.test(noun.surface))
  );
}

/**
 * Anchored at the end, so a compound counts by its last part: 図書館 by 館. ^間 takes 間 as a whole
 * word, which keeps 時間 and 仲間 out while 空間 and 世間 are named, and the lookbehind rejects 意地 but
 * lets 空き地 through.
 */
const PLACES =
  /(?:[場所店屋館駅室園校院局署町市県国島界村街道路橋港湾海川山森林原庭家宅寺社塔城宮殿堂棚机床壁席階域区湖池谷丘岸浜沢畑塾寮内外中上下横隣側奥元辺端角隅底面前空斎都]|(?<!意)地|[終地起頂拠]点|交差点|区間|空間|世間|^間|あいだ|沿い|近く|そば|となり|ところ|うえ|した|なか|そと|まえ|うしろ|[こそど]こ|あそこ|[こそあど]っち|裁判|ゲーム|レース|リーグ|シリーズ|シーズン|.[会式祭戦展]|祭り|状態|状況|環境|場面|時点|段階|舞台|台所|玄関|廊下|風呂|布団|地球|宇宙|故郷|田舎|都会|首都|世の中|日本|人生|歴史|後ろ|陰|ニュース|テレビ|ラジオ|新聞|雑誌|番組|映画|本|夢|話|歌|デパート|スーパー|コンビニ|レストラン|ホテル|プール|カフェ|バー|ステージ|ホーム|ベッド|テーブル|ソファ|キッチン|トイレ|オフィス|スタジオ|クラブ|マンション|アパート|ビル|ロビー|グラウンド|パーティー|コンサート|キャンプ|ジム|ライブ|イベント|カラオケ|スタジアム|ドーム|センター|タワー|ホール|パーク|ベンチ|ステーション|チーム|クラス|グループ|いえ|うち|へや|みせ|まち|むら|もり|うみ|やま|かわ|にわ|いけ|はたけ|がっこう|えき|こうえん)$/;

/**
 * The analyser's place tags are enough by themselves. The pattern goes by spelling and needs the
 * isPerson check, because 作家 ends in 家 just as a house does.
 */
const isPlace = (noun: Token | undefined) =>
  isPos(noun, '名詞-固有名詞-地域', '名詞-接尾-地域', '名詞-副詞可能', '名詞-非自立-副詞可能') ||
  (!isPerson(noun) && PLACES.test(noun?.lemma ?? ''));

const ABOUT = /^(?:関係|興味|関心|用|用事|責任|罪|影響|文句|未練)$/;

const isEnd = (token: Token | undefined) => !token || token.pos === '記号';

/** The verb or adjective that the particle belongs to: the first one behind it. */
function predicateBehind(tokens: readonly Token[], particle: number, isObject = false): number {
  // 私には、無理だ and おばあちゃんに、手紙を書く
  const behind = particle + (isPos(tokens[particle + 1], '助詞-係助詞') ? 2 : 1);
  // Steps over one 、. In 私には、無理だ に is at 1, so behind is 3 and the search starts at 4; a later 、
  // would end it, since isEnd takes any 記号 as a stop.
  const start = tokens[behind]?.surface === '、' ? behind + 1 : behind;
  for (let at = start; !isEnd(tokens[at]); at++) {
    // A サ変 noun with する is one predicate, and the index returned is that of the noun. That is why
    // the lists hold 旅行 and 電話 as if they were verbs, and why niHere skips a token to reach the
    // ending.
    const isDone =
      isPos(tokens[at], '名詞-サ変接続') &&
      /^(?:する|できる|出来る|いたす|なさる)$/.test(tokens[at + 1]?.lemma ?? '');
    // 駅に友達を迎えに行く
    const isMeeting = /^(?:会う|あう)$/.test(tokens[at]?.lemma ?? '');
    // A verb with に behind it is the stem of an errand, so the search goes on: in 駅に友達を迎えに行く it
    // passes 迎え and stops at 行く. An object belongs to the stem itself, which is why woHere sets
    // isObject. 会う is let through because the first に goes with it in 友達に会いに行く.
    const isDoing =
      isPos(tokens[at], '動詞-自立') && (isObject || isMeeting || tokens[at + 1]?.surface !== 'に');
    // 夜空に明るい星がある, but 体に悪い食べ物.
    const isQuality =
      isPos(tokens[at], '形容詞') && (at === particle + 1 || !isPos(tokens[at + 1], '名詞'));
    if (isDone || isDoing || isQuality) return at;
  }
  // tokens[-1] is undefined, so callers that index with the result simply have no verb. A slice up
  // to -1 would drop the last token instead, so niHere returns on a missing verb before it slices
  // with verbAt.
  return -1;
}

const GOING =
  /^(?:訪れる|訪ねる|寄る|集まる|行く|いく|来る|くる|出かける|でかける|参る|伺う|帰る|戻る|行ける|来れる)$/;

/** 拾いに行く, 拾いに、山へ行った and 旅行に行く, but 突き当たりにある. */
function isErrand(noun: Token | undefined, next: Token | undefined, verb: Token | undefined) {
  const isGoing = GOING.test(verb?.lemma ?? '');
  if (isPos(noun, '動詞')) return noun?.conj === '連用形' && (isGoing || next?.surface === '、');
  return isPos(noun, '名詞-サ変接続') && isGoing && verb === next;
}

const BASES = words(`
  機 めど 目処 中心 理由 目標 対象 きっかけ 契機 相手 参考 頼り 武器 舞台 例 手本 前提 条件 モデル テーマ 背景 目印 題材
`);

/** 友達に手紙を書く: to somebody, and not where. */
const SENT =
  /^(?:電話|でんわ|手紙|てがみ|メール|メッセージ|プレゼント|お?金|花|はな|本|返事|お?礼)$/;

const ASKED = /^(?:もらう|もらえる|いただく|いただける)$/;

/**
 * A chain of rules where the first hit wins, so their order carries meaning: fixed forms before に,
 * errands, results and times come ahead of the verb lists, and the verb's ending is asked after
 * the 在 and 到 groups. undefined means that no rule settles it.
 */
function niHere(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const [noun, next] = [tokens[at - 1], tokens[at + 1]];
  const verbAt = predicateBehind(tokens, at);
  const verb = tokens[verbAt];
  // 言わずに
  if (isPos(noun, '助動詞') && noun?.surface === 'ず') return use('（不、没…）就', PLACE);
  // 早く起きるには
  if (isPos(noun, '動詞', '助動詞') && noun?.conj === '基本形' && next?.surface === 'は')
    return use('要…的话', 'for (purpose)');
  if (isErrand(noun, next, verb)) return use('（表示目的）,去', 'for (purpose)');
  // 山へしば刈りに行く: where to is told already.
  const isErrandThere =
    GOING.test(verb?.lemma ?? '') &&
    ((tokens[at - 2]?.surface === 'へ' && verb === next) ||
      // たけをとりに山へ行く
      (tokens[at - 2]?.surface === 'を' && !BASES.has(noun?.lemma ?? '')));
  if (isErrandThere) return use('（表示目的）,去', 'for (purpose)');
  // 先輩にタメ口？
  if (!verb) return isPerson(noun) ? use('对,给', DIRECTION) : undefined;
  if (verb === next && (RESULTS.has(verb.lemma) || verb.lemma === 'する')) return RESULT;
  if (isPos(tokens[at], '助詞-副詞化')) return undefined;
  // 十一月に入る
  const isReached = /^(?:入る|はいる|戻る|もどる|戻れる|比べる|くらべる)$/.test(verb.lemma);
  // Times are settled before GOALS, or 三時に行く would become 到. The verbs in isReached are left to
  // the lists, because a time can be what they arrive at or compare with.
  if (noun?.surface === 'まで' || (!isReached && isTime(noun, tokens[at - 2])))
    return use('在', PLACE);
  // 俺には関係ない
  const isAbout = tokens.slice(at, verbAt).some(({ surface }) => ABOUT.test(surface));
  if (verb.lemma === 'ない' && isAbout) return use('对,与', DIRECTION);
  const [goal] = GOALS.find(([, verbs]) => verbs.has(verb.lemma)) ?? [];
  // 来春をめどに着工する
  if (tokens[at - 2]?.surface === 'を' && BASES.has(noun?.lemma ?? ''))
    return use('（以…）为', 'as');
  // 電車に遅れが出る
  if (verb.lemma === '出る' && tokens[verbAt - 1]?.surface === 'が') return use('在', PLACE);
  if (isPerson(noun) && tokens.slice(at, verbAt).some(({ lemma }) => SENT.test(lemma)))
    return use('给,向', DIRECTION);
  if (goal?.sense === PLACE && isPerson(noun)) return use('对', DIRECTION);
  // These two groups return before the passive is looked at, so 壁に絵が貼られる stays 在 and does not
  // become 被.
  if (goal?.sense === PLACE || goal?.glosses[0] === '到') return goal;
  const endings = tokens.slice(verbAt + 1, verbAt + 5);
  // For 噛まれる the ending is the first token behind the verb. For 招待される the verb is the noun 招待 and
  // する comes first, so the ending is the second.
  const ending = endings[verb.pos === '名詞' ? 1 : 0];
  const isDone = isPos(noun, '名詞-サ変接続');
  if (!isDone && isPos(ending, '動詞-接尾') && /^ら?れる$/.test(ending?.lemma ?? ''))
    // 住民に避難が呼びかけられる: they are told.
    return goal?.glosses[0] === '给' && tokens[verbAt - 1]?.surface === 'が'
      ? goal
      : use('被', FROM);
  // 子どもに帽子を買ってやる
  const isGiven = endings.some(
    (token) =>
      isPos(token, '動詞-非自立') && /^(?:あげる|やる|くれる|差し上げる)$/.test(token.lemma),
  );
  if (isPerson(noun) && isGiven && tokens.slice(at, verbAt).some(({ surface }) => surface === 'を'))
    return use('给,为', DIRECTION);
  if (isPos(ending, '動詞-接尾') && /^さ?せる$/.test(ending?.lemma ?? '')) return use('让', FROM);
  if (!isDone && endings.some((token) => isPos(token, '動詞-非自立') && ASKED.test(token.lemma)))
    return use('请,让', FROM);
  // 店の前に列ができる, but 私にできる.
  if (goal?.glosses[0] === '对' && isPlace(noun)) return use('在', PLACE);
  // Whatever is done at a place is done with で.
  return goal ?? (isPlace(noun) ? undefined : use('（表示对象）,在', DIRECTION));
}

/** What で means behind each noun, where it isn't "at". */
const MEANS: readonly (readonly [ParticleUse, ReadonlySet<string>])[] = [
  [
    use('坐,用', FROM),
    words(
      '電車 バス 車 くるま タクシー 飛行機 新幹線 船 地下鉄 列車 汽車 エレベーター フェリー 馬車 パトカー 救急車',
    ),
  ],
  [use('骑,用', FROM), words('自転車 バイク チャリ 馬 原付')],
  [
    use('因为,由于', FROM),
    words(`
      物音 音 騒音 感動 興奮 期待 不安 好奇心 匂い 臭い 影響 おかげ お陰 せい 原因 理由 きっかけ 契機 病気 風邪 怪我 けが 事故 地震 台風 雨 大雨 雪 大雪 火事 火災 戦争 用事
      急用 都合 ショック ストレス 寝不足 不足 癌 がん 緊張 恐怖 停電 故障 渋滞 遅れ 関係 過労 失敗 痛み 寒さ 暑さ 風 かぜ じこ じしん たいふう あめ ゆき びょうき 嵐 津波 熱 疑い 容疑 罪 不況 不景気 赤字 人手不足 不注意 ミス 勘違い 誤解
    `),
  ],
  [
    use('一起', FROM),
    words(
      '二人 ふたり みんな みな 皆 全員 家族 夫婦 親子 兄弟 友達同士 仲間 友達 ともだち 三人 四人 五人',
    ),
  ],
  [use('据,在', FROM), words('天気予報 予報 調べ 統計 噂 うわさ')],
  [
    use('用', FROM),
    words(`
      拍手 握手 歓声 満点 多数 少数 大差 僅差 全力 裸足 素足 徒歩 ネット インターネット 電話 手紙 全身 本名 一言 武器 文字 手作業 郵便 宅配便 ラップ 割り箸 声 大声 小声 目 顔 格好 態度 口調 姿勢 方法 やり方 笑顔 素手 手 両手 片手 指 足 翼 羽 口 歯 爪 箸 ペン 鉛筆 筆 ナイフ 包丁 鋏 はさみ ハサミ スプーン フォーク 紙
      木 石 土 粘土 煉瓦 レンガ 布 糸 毛糸 氷 金 お金 現金 カード 言葉 辞書 辞典 日本語 英語 中国語 韓国語 力 水 お湯 火 石鹸 タオル 道具 機械 魔法 剣 刀 銃
      棒 鍵 カメラ スマホ 携帯 パソコン メール アプリ マイク 卵 牛乳 小麦粉 折り紙 段ボール 針 ロープ 鏡 望遠鏡 クレヨン 絵の具
    `),
  ],
];

const CHANGES =
  /(?:化|上げ|下げ|回復|爆発|発生|増加|減少|不足|成功|失敗|崩壊|倒産|導入|廃止|中止|延期|停止|故障|流行|普及|低下|上昇|衝突|感染|反対|抗議|指摘|要請|希望|勧め|指示|依頼|誘い|判断)$/;

function deHere(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const noun = tokens[at - 1];
  if (!noun) return undefined;
  // 兄は医者で、姉は弁護士だ
  const isSaid = tokens[at - 2]?.surface === 'は' && tokens[at + 1]?.surface === '、';
  // In 兄は医者で、姉は弁護士だ で is at 3: は is at 1, 、 at 4, and the slice from 5 to 7 holds the second は at
  // 6. Without that second topic the rules below decide.
  if (isSaid && tokens.slice(at + 2, at + 5).some(({ surface }) => surface === 'は'))
    return use('是', 'and then');
  if (isCounter(noun)) return noun.surface === '人' ? use('一起', FROM) : use('用', FROM);
  // 寒さで震える
  if (isPos(noun, '名詞-接尾-特殊') && noun.surface === 'さ') return use('因为,由于', FROM);
  // Looked up here but returned further down, because the next rule overrides it: 電話 is listed
  // under 用, yet in 電話で疲れた it is the cause.
  const means = MEANS.find(([, nouns]) => nouns.has(noun.lemma) || nouns.has(noun.surface))?.[0];
  // 景気の回復で, but 普段の会話で.
  const verb = tokens[predicateBehind(tokens, at)];
  if (isPos(noun, '名詞-サ変接続') && SUFFERED.test(verb?.lemma ?? ''))
    return use('因为,由于', FROM);
  const isCause = tokens[at - 2]?.surface === 'の' && isPos(noun, '名詞-サ変接続');
  if (means) return means;
  if (isCause && CHANGES.test(noun.lemma)) return use('因为,在', FROM);
  const isWhere =
    isPlace(noun) ||
    isPos(noun, '名詞-サ変接続', '名詞-代名詞', '名詞-固有名詞', '名詞-非自立', '動詞', '助詞');
  return isWhere ? undefined : use('用,以', FROM);
}

/** 仕事で疲れた: because of it. */
const SUFFERED =
  /^(?:疲れる|つかれる|忙しい|いそがしい|遅れる|おくれる|困る|大変|倒れる|亡くなる|死ぬ|遅刻|欠席|中止|延期|悩む|苦しむ|眠い|へとへと|くたくた|止まる|とまる|休む|やすむ|行けない)$/;

const WAYS = words(`
  渡る わたる 歩く あるく 走る はしる 飛ぶ とぶ 通る とおる 散歩 曲がる まがる 登る のぼる 上る 下る くだる 泳ぐ およぐ 越える こえる 超える 過ぎる すぎる 進む すすむ
  行く いく 巡る 回る まわる 横切る 通過 移動 旅する 旅行 さまよう 駆ける かける 駆け抜ける 走り抜ける 通り過ぎる 横断 ドライブ 流れる うろつく 歩き回る 上がる 這う 漂う 滑る すべる 駆け上がる 歩ける 飛べる 渡れる
`);
const LEFT = words(`
  出る でる 降りる 下りる おりる 離れる はなれる 去る さる 卒業 出発 発つ 抜ける ぬける 辞める 退職 退院 脱出 旅立つ 飛び出す 出かける 抜け出す 後にする
`);

/** 橋を渡る crosses it, and 家を出る leaves it: nothing is done to them. */
function woHere(tokens: readonly Token[], at: number): ParticleUse | undefined {
  // The third argument makes the search stop at 迎え in 友達を駅へ迎えに行く. Without it the verb would be 行く,
  // which WAYS holds, and the friend would be something walked along.
  const verb = tokens[predicateBehind(tokens, at, true)];
  // たけをとりに行く: what somebody goes for.
  const isFetched = tokens[at + 2]?.surface === 'に' && GOING.test(verb?.lemma ?? '');
  if (!verb || isFetched) return undefined;
  // 坂を降りる and 森を抜ける go on; 電車を降りる and 会議を抜ける do not.
  if (isCounter(tokens[at - 1])) return undefined;
  // 降りる and 抜ける are absent from WAYS and present in LEFT, so the noun decides: with 坂 or 森 the
  // verb is returned as a way before LEFT is asked.
  const isWay =
    WAYS.has(verb.lemma) ||
    (/^(?:降りる|下りる|おりる|抜ける|ぬける)$/.test(verb.lemma) &&
      /(?:坂|さか|山|やま|階段|かいだん|石段|はしご|丘|峠|崖|中|なか|間|トンネル|森|もり|林|道|みち|通り|街|町)$/.test(
        tokens[at - 1]?.lemma ?? '',
      ));
  if (isWay) return use('（经过的地方）,沿着', 'indicates an area traversed');
  return LEFT.has(verb.lemma) ? use('（离开的地方）,从', 'indicates') : undefined;
}

/** What に, で or を means here, where the words around it tell. */
export function caseParticleUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const token = tokens[at];
  if (token?.surface === 'に' && isPos(token, '助詞')) return niHere(tokens, at);
  if (token?.surface === 'を') return woHere(tokens, at);
  return token?.surface === 'で' && isPos(token, '助詞-格助詞') ? deHere(tokens, at) : undefined;
}
