// no-i18n: study material: Japanese particles and their Chinese glosses
// 京都に行く goes "to" and 犬に噛まれる is bitten "by": what に means is told by the verb that it belongs to,
// and by the noun before it.
import { isCounter, isPos, type Token } from '../../token';
import { nounKind, verbKind } from '../meaningKinds';
import type { ParticleUse } from '../particles';
import { isPerson } from '../wordKinds';
import { BASES, DIRECTION, FROM, meaning, PLACE, words } from './meaning';
import { isPlace, isTime } from './placesAndTimes';
import { GOING, predicateBehind } from './predicateBehind';

/** What に means with each verb or adjective. */
const GOALS: readonly (readonly [ParticleUse, ReadonlySet<string>])[] = [
  [
    meaning('在', PLACE),
    words(`
      忘れる わすれる 開く あく 空く いる 居る ある 有る 在る 見える みえる ない 無い おる 多い 少ない 立つ 座る すわる 坐る 住む すむ 泊まる とまる 残る のこる
      残す 置く おく 並ぶ ならぶ 並べる ならべる 貼る はる 書く かく 描く 隠れる かくれる 隠す かくす 植える うえる
      埋める うめる 浮かぶ うかぶ 浮く うく 咲く さく 生える はえる しまう 生まれる うまれる 止まる 止める 停める とめる 積もる つもる
      映る うつる 勤める つとめる 建つ 建てる たてる 敷く しく 載せる 乗せる のせる 載る しゃがむ 佇む 寝る 横たわる
      写る うつる 消える きえる 見つかる 待つ まつ 付く つく ついてる 刺さる 挟まる 挟む 溢れる 暮らす くらす 集中 保存 駐車 滞在
      塗る ぬる 撒く まく 蒔く 巻く 混じる まじる 混ざる 押しつける 押し付ける 浮かべる うかべる 実る みのる 巣くう 腰掛ける かがむ 響く ひびく こもる 籠もる
      貼り付ける 吊るす ぶら下がる 飾る かざる 刻む 記す 含む 含まれる 潜む 漂う 突き刺す 干す ほす 足す たす 上陸 落書き 記入 掲載 溶ける とける 寝転ぶ ねころぶ 寝転がる またがる 跨る つける 付ける 浸ける 漬ける
    `),
  ],
  [
    meaning('到,去', DIRECTION),
    words(`
      行く いく 来る くる 帰る かえる 戻る もどる 戻す もどす 着く 到着 入る はいる 這入る 入れる いれる 出る でる
      出す だす 出かける でかける 出掛ける 通う かよう 集まる あつまる 集める 届く とどく 登る 上る のぼる 上がる あがる 降りる 下りる
      おりる 落ちる おちる 落とす おとす 飛び込む とびこむ 寄る 移る 移す 引っ越す ひっこす 運ぶ はこぶ 連れる つれる
      参る 伺う 至る 達する 辿り着く たどり着く 流れ着く 沈む しずむ 潜る もぐる 逃げる にげる 突っ込む 派遣 旅行 留学 移動 出張 転校 転勤
      入学 いらっしゃる いらっしゃれる 戻れる 行ける いける 帰れる 来れる やって来る やってくる 乗り換える のりかえる 乗り込む まいる おいで 搬送 避難 飛び乗る 投げる なげる 捨てる すてる 引き返す 駆けつける 訪れる ずれ込む 延びる 流れ出る 流れ込む 注ぐ 詰めかける 押し寄せる 殺到 延期 転落 墜落 落下 滑り落ちる
    `),
  ],
  [
    meaning('向,往', DIRECTION),
    words(`
      寄せる 曲がる まがる 向く むく 向ける むける 向かう むかう 進む すすむ 近づく ちかづく 近付く 傾く 倒れる たおれる 飛ぶ とぶ
      走る はしる 逸れる 広がる ひろがる 伸びる 流れる ながれる
    `),
  ],
  [
    meaning('从,向', FROM),
    words(
      'もらう 貰う 借りる かりる 教わる おそわる 習う ならう 頂く いただく 学ぶ まなぶ 譲り受ける',
    ),
  ],
  [
    meaning('给,向', DIRECTION),
    words(`
      あげる くれる 渡す わたす 貸す かす 見せる みせる 送る おくる 贈る 教える おしえる 伝える つたえる 知らせる しらせる
      配る 配布 支給 電話 連絡 任せる まかせる 紹介 プレゼント 売る うる 払う はらう 差し上げる 届ける とどける 報告 あずける 預ける
      やる 捧げる ささげる 与える あたえる 譲る ゆずる 渡せる 言い渡す 寄付 提出 提供 返却 申請 かぶせる 着せる 履かせる はかせる
    `),
  ],
  [
    meaning('对,向', DIRECTION),
    words(`
      求める 訴える 勧める 言う いう 言える 話す はなす 話せる 謝る あやまる 頼む たのむ 聞く きく 尋ねる たずねる 答える こたえる 誓う 叫ぶ さけぶ 語る
      かたる 告白 相談 質問 感謝 反対 賛成 満足 注意 怒る おこる 優しい やさしい 厳しい きびしい 冷たい つめたい 甘い
      あまい 弱い よわい 強い つよい 詳しい くわしい 悪い わるい いい よい 良い 慣れる なれる 飽きる あきる 驚く おどろく 気づく
      気付く きづく 影響 関係 警戒 黙る だまる 期待 失望 失礼 怯える 耐える 対応 対する 喜ぶ うるさい わかる 分かる できる 出来る
      命じる 命令 指示 詳しい 吹きかける 嘘をつく 囁く 抗議 反論 文句 同意 応じる
    `),
  ],
  [
    meaning('与,和', DIRECTION),
    words(`
      比べる くらべる 会う あう 会える あえる 似る にる 似合う 関わる かかわる 関する 関与 つながる 繋がる 合う あう 等しい ひとしい 匹敵 接する
    `),
  ],
  [meaning('离', DIRECTION), words('近い ちかい 遠い とおい')],
  [meaning('（代）替,与', DIRECTION), words('代わる かわる 替わる 代わり')],
  [meaning('向,对', DIRECTION), words('呼びかける 呼び掛ける')],
  [meaning('上,到', DIRECTION), words('乗る のる 乗れる のれる 乗っかる')],
  [meaning('（输）给,与', DIRECTION), words('負ける まける 敗れる やぶれる')],
  [
    meaning('因为,被', FROM),
    words(
      '震える ふるえる 酔う よう 悩む なやむ 苦しむ くるしむ 困る こまる 覚める さめる 濡れる ぬれる 凍える 疲れる つかれる 喘ぐ',
    ),
  ],
  [
    meaning('（表示对象）', DIRECTION),
    words(`
      勝つ かつ 勝てる 触る さわる 触れる ふれる 従う したがう 逆らう 参加 頼る たよる 加わる 間に合う 恋 ハマる はまる 詰まる 成功 失敗 合格 属する 出場
    `),
  ],
];

/**
 * Found by its first gloss, so reordering 给,向 would leave GIVEN undefined and silently switch off
 * the look-ahead in goalOf. The group for losing starts with （输）给, which is another string and
 * doesn't match.
 */
const GIVEN = GOALS.find(([{ glosses }]) => glosses[0] === '给')?.[1];

const RESULT = meaning('（表示结果）,成', DIRECTION);
/**
 * かわる in kana is here and also with 代わる in GOALS. niUse asks this set first, so かわる means a change
 * where nothing but particles stands between it and に.
 */
const RESULTS = words(
  'なる 成る なれる 変わる 変える かわる ばける 化ける 分ける 分かれる 決める きめる 決まる きまる 減る へる 増える ふえる 登録 指定 認定 任命 選ぶ えらぶ',
);

const ABOUT =
  /^(?:関係|興味|関心|借り|恩|用|用事|責任|罪|影響|文句|未練|話|はなし|相談|質問|頼み|お願い|報告|提案)$/;

/** 拾いに行く, 拾いに、山へ行った and 旅行に行く, but 突き当たりにある. */
function isErrand(noun: Token | undefined, next: Token | undefined, verb: Token | undefined) {
  // 話に戻る: there it goes on.
  const isGoing = GOING.test(verb?.lemma ?? '') && !/^(?:戻る|もどる)$/.test(verb?.lemma ?? '');
  if (isPos(noun, '動詞')) return noun?.conj === '連用形' && (isGoing || next?.surface === '、');
  return isErrandNoun(noun) && isGoing && verb === next;
}

/** 祭りに行く: there it is. */
const NO_ERRAND = /(?:祭り|通り|帰り|辺り|終わり|始まり|集まり|隣)$/;

/**
 * Goes by spelling, for stems that are tagged as nouns. 踊り fits as a kanji with a kana of the い or
 * え row behind it; NO_ERRAND, places, times and persons are taken out again, since 祭り has the same
 * shape.
 */
function isErrandNoun(noun: Token | undefined): boolean {
  // 踊りに行く
  const isStem =
    /[一-龥][いきぎしちにびみりえけげせてねべめれ]$/.test(noun?.surface ?? '') &&
    !NO_ERRAND.test(noun?.surface ?? '') &&
    !isPlace(noun) &&
    !isTime(noun, undefined) &&
    !isPerson(noun);
  // つけ, all in kana, has no kanji to go by, so two to five kana with a fitting last one are
  // enough. The list at the end is open in front, so 魚釣り counts by 釣り.
  return (
    isStem ||
    isPos(noun, '名詞-サ変接続') ||
    // だれが つけに いくの？
    (/^[ぁ-ん]{1,4}[けげせてねべめれちきぎしにびみり]$/.test(noun?.surface ?? '') &&
      !isPlace(noun) &&
      !isPerson(noun)) ||
    /(?:釣り|つり|買い物|かいもの|食事|花見|飲み|遊び|泳ぎ|見舞い|手伝い|てつだい|助け|たすけ|迎え|むかえ|あそび|狩り|掘り|参り|拾い)$/.test(
      noun?.lemma ?? '',
    )
  );
}

/** 友達に手紙を書く: to somebody, and not where. */
const SENT =
  /^(?:電話|でんわ|手紙|てがみ|メール|メッセージ|プレゼント|お?金|花|はな|本|返事|お?礼)$/;

/** 新しい首相に選ばれる: what somebody becomes. */
const CHOSEN = /^(?:選ぶ|えらぶ|任命|指定|起用|認定|登録|抜擢|指名|選出)$/;

const GIVING = /^(?:あげる|やる|くれる|差し上げる)$/;
const ASKING = /^(?:もらう|もらえる|いただく|いただける)$/;

/**
 * Built from a pattern so that it can be handed to some(). The tag check tells the helper in
 * 直してもらう from もらう as the verb itself, which GOALS answers.
 */
const isAuxiliary = (pattern: RegExp) => (token: Token) =>
  isPos(token, '動詞-非自立') && pattern.test(token.lemma);

/** A に with the noun before it and the verb that it belongs to. */
interface Place {
  readonly tokens: readonly Token[];
  readonly at: number;
  /**
   * For 誰かに this is 誰 and not か, so it needn't be the token right before に.
   */
  readonly noun: Token | undefined;
  /**
   * Not optional: niUse builds a Place after it has dealt with a missing verb, so the helpers that
   * take one need no check.
   */
  readonly verb: Token;
  readonly verbAt: number;
}

/** What somebody goes for, where somebody goes. */
function purpose(tokens: readonly Token[], at: number, verb: Token | undefined) {
  const [noun, next] = [tokens[at - 1], tokens[at + 1]];
  const particle = tokens[at - 2]?.surface;
  const isErrandThere =
    GOING.test(verb?.lemma ?? '') &&
    // 山へしば刈りに行く: where to is told already.
    ((particle === 'へ' && verb === next) ||
      // たけをとりに山へ行く
      (particle === 'を' && !BASES.has(noun?.lemma ?? '')));
  // Asked before a missing verb is handled, since 拾いに、 is an errand even with no verb found, and
  // before GOALS, where 行く is in the 到 group and would make the errand a place.
  return isErrand(noun, next, verb) || isErrandThere
    ? meaning('（表示目的）,去', 'for (purpose)')
    : undefined;
}

/** What に does with a noun where no verb follows: 先輩にタメ口？ and ビールに枝豆、最高だ. */
function withoutVerb(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const [noun, next] = [tokens[at - 1], tokens[at + 1]];
  // 皆様に幸せを
  const isWished = tokens
    .slice(at)
    .some(({ surface }) => /^(?:を|ちょうだい|ください)$/.test(surface));
  // ちょっとそこまで買い物に。
  if ((!next || next.pos === '記号') && isErrandNoun(noun) && !isPlace(noun))
    return meaning('（表示目的）,去', 'for (purpose)');
  // With を or ください further on, something is to be given, so 给 comes first: 皆様に幸せを. 先輩にタメ口？ has
  // neither and gets 对 first.
  if (isPerson(noun)) return meaning(isWished ? '给,对' : '对,给', DIRECTION);
  if (isTime(noun, tokens[at - 2]) || isPlace(noun)) return meaning('在', PLACE);
  const isListed =
    isPos(noun, '名詞-一般') &&
    isPos(next, '名詞-一般') &&
    /^[、に]$/.test(tokens[at + 2]?.surface ?? '');
  return isListed ? meaning('和,加上', 'and') : undefined;
}

/** 言うに言えない can't be said, and 考えに考えて has been thought over. */
function repeated(verb: Token | undefined, next: Token | undefined): ParticleUse | undefined {
  // 考えに考えて
  if (isPos(verb, '名詞') && isPos(next, '動詞') && verb?.surface === next?.surface)
    return meaning('（一再、拼命地）…');
  // Compares the first character because the lemmas differ: 泣く and 泣ける share 泣. The form of the
  // first verb then tells the two meanings apart, 基本形 for 泣くに泣けない and another form for 考えに考えて.
  const isSame =
    isPos(verb, '動詞') && isPos(next, '動詞') && verb?.lemma.charAt(0) === next?.lemma.charAt(0);
  if (!isSame) return undefined;
  return verb?.conj === '基本形' ? meaning('想…也（不能）') : meaning('（一再、拼命地）…');
}

/** 友達に手紙を書く: to somebody, and not where. But 俺に金がある has it. */
const isSent = ({ tokens, at, verb, verbAt }: Place) =>
  tokens
    .slice(at, verbAt)
    .some(
      ({ lemma }, after) =>
        SENT.test(lemma) && !/^[がで]$/.test(tokens[at + after + 1]?.surface ?? ''),
    ) ||
  // 私たちに宿題を出す
  /^(?:出す|だす|回す|戻す|返す)$/.test(verb.lemma);

/** What に does with somebody: 友達に手紙を書く writes to them. */
function toPerson(place: Place): ParticleUse | undefined {
  const { tokens, at, noun, verb, verbAt } = place;
  if (!isPerson(noun)) return undefined;
  if (verb.lemma === '見つかる') return meaning('被', FROM);
  if (isSent(place)) return meaning('给,向', DIRECTION);
  // 彼には妻がいる
  const isThere = /^(?:いる|居る|ある|有る|ない|無い)$/.test(verb.lemma);
  // 原因は自分にある
  if (isThere && verbAt === at + 1) return meaning('在', PLACE);
  // In 彼には妻がいる が stands right before いる, so 彼 is the owner. Without such a particle this gives
  // undefined, and niUse goes on with its later rules.
  const isOwner = isThere && /^(?:が|も|の|しか)$/.test(tokens[verbAt - 1]?.surface ?? '');
  return isOwner ? meaning('（表示谁有）,对', PLACE) : undefined;
}

/** 飼い主に返される and 客に配られる go to them, and are not done by them. */
const HANDED =
  /^(?:返す|かえす|戻す|届ける|とどける|贈る|送る|支払う|配る|くばる|支給|配布|公開|公表|発表|披露|説明|紹介|提示)$/;

/** What the verb's ending makes of に: 犬に噛まれる, 子どもに食べさせる, 先生に直してもらう. */
function byEnding({ tokens, at, noun, verb, verbAt }: Place, goal: ParticleUse | undefined) {
  const endings = tokens.slice(verbAt + 1, verbAt + 5);
  // 招待される splits into 招待, する and れる, so a predicate that is a noun has its ending one token later
  // than 噛まれる.
  const ending = endings[verb.pos === '名詞' ? 1 : 0];
  const isSuffix = isPos(ending, '動詞-接尾');
  // 結婚式に招待される
  const isDone = (isPos(noun, '名詞-サ変接続') || nounKind(noun) === 'event') && !isPerson(noun);
  if (!isDone && isSuffix && /^ら?れる$/.test(ending?.lemma ?? '')) {
    const hasSubject = tokens[verbAt - 1]?.surface === 'が';
    // 村に旗が掲げられる
    if (hasSubject && isPlace(noun)) return meaning('在', PLACE);
    // 住民に避難が呼びかけられる: they are told.
    const isTold = hasSubject && /^[给向对]/.test(goal?.glosses[0] ?? '');
    if (HANDED.test(verb.lemma)) return meaning('给,向', DIRECTION);
    // Without が the person is the one who does it, so 先生に言われる is 被 although 言う is in a 对 group;
    // with が the goal's own glosses stay.
    return isTold ? goal : meaning('被', FROM);
  }
  // 子どもに帽子を買ってやる
  const hasObject = tokens.slice(at, verbAt).some(({ surface }) => surface === 'を');
  // Precedes the causative, so 子どもにご飯を食べさせてあげる is 给,为 and not 让.
  if (isPerson(noun) && hasObject && endings.some(isAuxiliary(GIVING)))
    return meaning('给,为', DIRECTION);
  // カレーに福神漬けは欠かせない
  if (verb.lemma === '欠かす') return undefined;
  if (isSuffix && /^さ?せる$/.test(ending?.lemma ?? '')) return meaning('让', FROM);
  // 若い人に読んでほしい
  if (isPerson(noun) && endings.some(({ lemma }) => /^(?:ほしい|欲しい)$/.test(lemma)))
    return meaning('（希望）让', FROM);
  // 彼のところに泊めてもらう
  if (isDone || isPlace(noun) || !endings.some(isAuxiliary(ASKING))) return undefined;
  // 父に譲ってもらったカメラ
  return /^(?:譲る|ゆずる|貸す|かす|分ける|わける)$/.test(verb.lemma)
    ? meaning('从,请', FROM)
    : meaning('请,让', FROM);
}

/** 彼女に、駅へ行く道を教える: she is told, and nobody goes to her. */
function goalOf({ tokens, noun, verb, verbAt }: Place): ParticleUse | undefined {
  // In the example 行く is the first verb behind に. As it is a verb of going with a person before に,
  // the tokens after it are searched for one of GIVEN; 教える is found and its group is returned.
  // Otherwise told is false or undefined, and the verb itself is looked up.
  const isToldLater = isPerson(noun) && GOING.test(verb.lemma);
  const told = isToldLater && tokens.slice(verbAt + 1).find(({ lemma }) => GIVEN?.has(lemma));
  return GOALS.find(([, verbs]) => verbs.has((told || verb).lemma))?.[0];
}

const SIDES =
  /^(?:[東西南北]+|右|左|前|後ろ|うしろ|横|斜め|みぎ|ひだり|[東西南北右左前後]方|.?[東西南北右左]側)$/;

const STEPS =
  /^(?:出る|でる|進む|すすむ|倒れる|たおれる|寄る|よる|曲がる|まがる|歩く|動く|向く|むく|傾く|乗り出す)$/;

/** What に does with a verb that no list has: roughly, as other verbs of its kind. */
function byKinds({ tokens, noun, verb, verbAt }: Place): ParticleUse | undefined {
  // Reached when GOALS lacks the verb, so the glosses are broad. The order counts: a person is
  // asked before a place, and a cause before a movement. kind may be undefined, and the last
  // return still gives a gloss then.
  const kind = verbKind(verb);
  const isLasting = tokens
    .slice(verbAt + 1, verbAt + 4)
    .some(isAuxiliary(/^(?:いる|[てで]る|ある)$/));
  if (isPerson(noun) || /^(?:person|group|animal)$/.test(nounKind(noun) ?? ''))
    return kind === 'give' ? meaning('给,向', DIRECTION) : meaning('对,向', DIRECTION);
  // 捜索に当たる
  if (isPos(noun, '名詞-サ変接続')) return meaning('（表示对象）,在', DIRECTION);
  if (nounKind(noun) === 'cause' && !/^(?:say|give|move|compete|touch)$/.test(kind ?? ''))
    return meaning('因为,对', FROM);
  // A movement with いる behind it is a state that has been reached, so it falls through to the
  // place test, where 在 comes first.
  if (kind === 'move' && !isLasting) return meaning('到,向', DIRECTION);
  // Whatever is done at a place is done with で.
  if (isPlace(noun) || kind === 'touch') return meaning('在,到', PLACE);
  return kind === 'feel' || kind === 'say'
    ? meaning('对', DIRECTION)
    : meaning('（表示对象）,在', DIRECTION);
}

/**
 * The first rule that fits returns. Fixed forms, errands, results and times come first, then what
 * endings do with a person, then the 在 and 到 groups, then endings for other nouns, and last the
 * remaining lists and byKinds. Moving a rule can change glosses, as a verb may fit several.
 */
export function niUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  // 誰かに後をつけられる
  const isSomebody = /^(?:誰|だれ)か$/.test(`${tokens[at - 2]?.surface}${tokens[at - 1]?.surface}`);
  const [noun, next] = [tokens[isSomebody ? at - 2 : at - 1], tokens[at + 1]];
  const verbAt = predicateBehind(tokens, at);
  const verb = tokens[verbAt];
  // 言わずに
  if (isPos(noun, '助動詞') && noun?.surface === 'ず') return meaning('（不、没…）就', PLACE);
  const same = repeated(noun, next);
  if (same) return same;
  if (isPos(noun, '動詞', '助動詞') && noun?.conj === '基本形') {
    // 早く起きるには
    if (next?.surface === 'は') return meaning('要…的话', 'for (purpose)');
    // 思うに、彼は嘘をついている. And 言えばよかったろうに is sorry.
    if (isPos(noun, '動詞') && next?.surface === '、') return meaning('依…看,据');
    if (!next || next.pos === '記号') return meaning('（可惜）明明…,却');
  }
  if (/^(?:う|ろう|だろう|でしょう)$/.test(noun?.surface ?? '') && (!next || next.pos === '記号'))
    return meaning('（可惜）明明…,却');
  // 前に出る, but 前に会った.
  const isLongAgo = isCounter(tokens[at - 2]) || isPos(tokens[at - 2], '動詞', '助動詞');
  // 三日前 and 寝る前 are times, so a counter or a verb before 前 keeps 三日前に出る from becoming a direction.
  if (!isLongAgo && SIDES.test(noun?.lemma ?? '') && STEPS.test(verb?.lemma ?? ''))
    return meaning('向,往', DIRECTION);
  const errand = purpose(tokens, at, verb);
  if (errand) return errand;
  // 遊びにおいで and こっちにおいで
  if (next?.surface === 'おいで')
    return isErrandNoun(noun)
      ? meaning('（表示目的）,来', 'for (purpose)')
      : meaning('到', DIRECTION);
  // From here on verb is defined and verbAt is a real index, which the slices up to verbAt below
  // rely on.
  if (!verb) return withoutVerb(tokens, at);
  // 毒にも薬にもなる
  const isDirect = tokens.slice(at + 1, verbAt).every((token) => isPos(token, '助詞'));
  // 明日には決まる, but 夜にはなる.
  const isDue =
    /^[はも]$/.test(next?.surface ?? '') &&
    !/^(?:なる|する|訪れる|集まる)$/.test(verb.lemma) &&
    isTime(noun, tokens[at - 2]);
  // Ahead of the result rule, because 決まる is in RESULTS too and 明日には決まる would come out as 成.
  if (isDue) return meaning('在', PLACE);
  // For 医者になる the slice between に and the verb is empty, and every() on nothing is true. In 医者にはなる
  // it holds は, which is still a particle.
  if (isDirect && (RESULTS.has(verb.lemma) || verb.lemma === 'する')) return RESULT;
  // 倍近くに達する
  if (isDirect && /^(?:達する|達す|及ぶ)$/.test(verb.lemma)) return meaning('到,达到', DIRECTION);
  if (isPos(tokens[at], '助詞-副詞化')) return undefined;
  // 昨日はどちらにいらっしゃいましたか
  if (isDirect && verb.lemma === 'いらっしゃる' && /^(?:どちら|どこ)$/.test(noun?.surface ?? ''))
    return meaning('在,到', PLACE);
  // 来春をめどに着工する and その言葉を最後に
  if (tokens[at - 2]?.surface === 'を' && BASES.has(noun?.lemma ?? ''))
    return meaning('（以…）为', 'as');
  // 十一月に入る
  const isReached =
    /^(?:入る|はいる|戻る|もどる|戻れる|帰れる|比べる|くらべる|間に合う|遅れる|追う|ずれ込む|延びる|延期|変更)$/.test(
      verb.lemma,
    );
  // The verbs of isReached are let through because a time can be what they arrive at: 十一月に入る goes
  // on to the 到 group, while 三時に来る ends here as 在.
  if (noun?.surface === 'まで' || (!isReached && isTime(noun, tokens[at - 2])))
    return meaning('在', PLACE);
  // 犬にしか読めない本
  if (next?.surface === 'しか' && isPerson(noun)) return meaning('对,（只有…）', DIRECTION);
  // ゲストに歌手を迎える
  const isRole = /^(?:ゲスト|講師|嫁|婿|養子|後任|代表|リーダー|相棒)$/.test(noun?.lemma ?? '');
  if (isRole && tokens.slice(at, verbAt).some(({ surface }) => surface === 'を'))
    return meaning('作为,当', 'as');
  // 俺には関係ない
  const isAbout = tokens.slice(at, verbAt).some(({ surface }) => ABOUT.test(surface));
  if (/^(?:ない|ある)$/.test(verb.lemma) && isAbout) return meaning('对,与', DIRECTION);
  // 電車に遅れが出る
  if (/^(?:出る|でる)$/.test(verb.lemma) && tokens[verbAt - 1]?.surface === 'が')
    return meaning('在', PLACE);
  const place = { tokens, at, noun, verb, verbAt };
  // Worked out before the endings, because byEnding reads its first gloss to tell being told
  // something from having something done to one.
  const goal = goalOf(place);
  // 監督に怒られる and 弟に買いに行かせる
  const isAgent = isPerson(noun) && !isSent(place);
  // For a person the ending outranks the lists: 怒る is in the 对 group, but 監督に怒られる has to be 被.
  // Other nouns are asked about their ending further down, after the 在 and 到 groups, so that
  // 壁に絵が貼られる stays 在.
  const done = isAgent ? byEnding(place, goal) : undefined;
  if (done) return done;
  // おおかみに見つかる
  if (/^(?:見つかる|みつかる)$/.test(verb.lemma) && nounKind(noun) === 'animal')
    return meaning('被', FROM);
  const person = toPerson(place);
  if (person) return person;
  if (goal?.sense === PLACE && isPerson(noun)) return meaning('对', DIRECTION);
  // 信号を右に曲がる
  if (SIDES.test(noun?.lemma ?? '') && verbKind(verb) === 'move')
    return meaning('向,往', DIRECTION);
  // かばんに入っている: it is there already.
  const isInside =
    /^(?:入る|はいる|入れる|いれる)$/.test(verb.lemma) &&
    tokens
      .slice(verbAt + 1, verbAt + 4)
      .some(({ lemma }) => /^(?:いる|[てで]る|まま)$/.test(lemma));
  // 入る and 入れる are in the 到 group, so this has to come before that group is returned.
  if (isInside) return meaning('在', PLACE);
  // 鍵をどこにやった
  if (verb.lemma === 'やる' && isPlace(noun)) return meaning('到,在', DIRECTION);
  if (goal?.sense === PLACE || goal?.glosses[0] === '到') return goal;
  // 抜擢 and 起用 are not in RESULTS, so they can come this far, and the passive in 抜擢される could
  // otherwise be read as 被 in the next step.
  if (CHOSEN.test(verb.lemma)) return RESULT;
  // Nouns that come this far without being an agent are not persons: a person to whom something is
  // sent has returned from toPerson.
  const ended = isAgent ? undefined : byEnding(place, goal);
  if (ended) return ended;
  // 店の前に列ができる and 頬にえくぼができる, but 私にできる.
  const isThere =
    isPlace(noun) ||
    (isPos(noun, '名詞') && !isPerson(noun) && tokens[verbAt - 1]?.surface === 'が');
  // Precedes the lists, where できる is in the 对 group for 私にできる.
  if (/^(?:できる|出来る)$/.test(verb.lemma) && isThere) return meaning('在', PLACE);
  return goal ?? byKinds(place);
}
