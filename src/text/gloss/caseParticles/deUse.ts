// no-i18n: study material: Japanese particles and their Chinese glosses
// 駅で is where, 電車で how and 事故で why: what で means is told by the noun before it.
import { isCounter, isNumber, isPos, type Token, textOfTokens } from '../../token';
import { nounKind } from '../meaningKinds';
import type { ParticleUse } from '../particles';
import { isPerson } from '../wordKinds';
import { FROM, meaning, PLACE, words } from './meaning';
import { isPlace, isTime } from './placesAndTimes';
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
      物音 音 騒音 感動 興奮 期待 不安 好奇心 匂い 臭い 影響 おかげ お陰 御陰 御蔭 お蔭 せい 原因 理由 きっかけ 契機 病気 風邪 怪我 けが 事故 地震 台風 雨 大雨 雪 大雪 火事 火災 戦争 用事
      急用 都合 ショック ストレス 寝不足 不足 癌 がん 緊張 恐怖 停電 故障 渋滞 遅れ 関係 過労 失敗 痛み 寒さ 暑さ 風 かぜ じこ じしん たいふう あめ ゆき びょうき 嵐 津波 熱 疑い 容疑 罪 不況 不景気 赤字 人手不足 不注意 ミス 勘違い 誤解
    `),
  ],
  [
    meaning('一起', FROM),
    words(
      '二人 ふたり みんな みな 皆 全員 家族 夫婦 親子 兄弟 友達同士 仲間 友達 ともだち 三人 四人 五人',
    ),
  ],
  [meaning('一共', FROM), words('全部 ぜんぶ 合計 計 総勢 合わせて')],
  [
    meaning('以,用', FROM),
    words(
      '多数 少数 大差 僅差 満票 全会一致 満場一致 過半数 賛成多数 反対多数 逆転 ストレート 無傷',
    ),
  ],
  [
    meaning('（以…的样子）', FROM),
    words(
      '裸足 はだし 素足 急ぎ足 早足 小走り 裸 はだか 手ぶら てぶら 血眼 普段着 私服 制服 寝間着 パジャマ 笑顔 真顔 涙目',
    ),
  ],
  [meaning('出于,当作', FROM), words('趣味 冗談 遊び 好意 善意 親切心 興味本位 遊び半分 冗談半分')],
  [meaning('按照,根据', FROM), words('法律 規則 ルール 条例 契約 憲法 決まり 校則')],
  [meaning('据,在', FROM), words('天気予報 予報 調べ 統計 噂 うわさ')],
  [
    meaning('用', FROM),
    words(`
      拍手 握手 歓声 満点 全力 徒歩 ネット インターネット 電話 手紙 全身 本名 一言 武器 文字 手作業 郵便 宅配便 ラップ 割り箸 声 大声 小声 目 顔 格好 態度 口調 姿勢 方法 やり方 素手 手 両手 片手 指 足 翼 羽 口 歯 爪 箸 ペン 鉛筆 筆 ナイフ 包丁 鋏 はさみ ハサミ スプーン フォーク 紙
      木 石 土 粘土 煉瓦 レンガ 布 糸 毛糸 氷 金 お金 現金 カード 言葉 辞書 辞典 日本語 英語 中国語 韓国語 力 水 お湯 火 石鹸 タオル 道具 機械 魔法 剣 刀 銃
      棒 鍵 カメラ スマホ 携帯 パソコン メール アプリ マイク 卵 牛乳 小麦粉 折り紙 段ボール 針 ロープ 鏡 望遠鏡 クレヨン 絵の具
    `),
  ],
];

/**
 * Matches the end of the lemma, so 大雨 counts by 雨. [^急]病 needs some character before 病 other than
 * 急, so neither 急病 nor 病 alone matches here.
 */
const CAUSES =
  /(?:[風雨雪霧嵐雷波涙煙]|事故|事件|不足|地震|障害|トラブル|[^急]病|がん|[炎症]|不良|違反|遅延|高騰|悪化|欠航|運休|痛|アレルギー|寝坊|[円株]安|[円株価]高|酔い|重み|重さ|汗)$/;

const CHANGES =
  /(?:化|上げ|下げ|回復|爆発|発生|増加|減少|不足|成功|失敗|崩壊|倒産|導入|廃止|中止|延期|停止|故障|流行|普及|低下|上昇|衝突|感染|完成|開通|開業|登場|発表|参加|進出|撤退|支援|協力|反対|抗議|指摘|要請|希望|勧め|指示|依頼|誘い|判断)$/;

/** 仕事で疲れた: because of it. */
const SUFFERED =
  /^(?:疲れる|つかれる|忙しい|いそがしい|遅れる|おくれる|遅い|おそい|困る|大変|倒れる|亡くなる|死ぬ|遅刻|欠席|中止|延期|悩む|苦しむ|眠い|へとへと|くたくた|止まる|とまる|休む|やすむ|行けない)$/;

/** 見た目で判断する goes by it. */
const JUDGED =
  /^(?:判断|評価|分ける|わける|決める|きめる|決まる|きまる|選ぶ|えらぶ|見分ける|わかる|分かる|区別|比べる|測る|占う)$/;

/** 準備で大忙し and 育児で手がいっぱい */
const BUSY =
  /^、?[^、。]{0,6}(?:忙し|いそがし|ばたばた|バタバタ|手がいっぱい|手一杯|くたくた|へとへと|ぐったり|留守|帰りが遅|寝てい?ない|寝不足|[頭目腰体]が[痛かだ]|手が離せ|休[みんま]|辞め|それどころ)/;

const ENDS =
  /^(?:なる|終わる|おわる|終える|閉まる|閉める|閉じる|やめる|辞める|迎える|締め切る|閉[園店館鎖校]|廃止|引退|退[職任社]|卒業|辞任|終了|解散|休業)$/;

const MADE = /^(?:できる|出来る|作る|つくる|造る|編む|あむ|織る|建てる|焼く|こしらえる)$/;

/** 警察で調べる and 会社で出す: who does it. */
const ARRANGED =
  /^(?:調べる|しらべる|負担|用意|準備|手配|対応|処理|管理|検討|預かる|引き受ける|持つ|出す|払う|支払う)$/;

const isAmount = (noun: Token | undefined) =>
  isCounter(noun) || isNumber(noun) || /^[一二三四五六七八九]つ$/.test(noun?.surface ?? '');

/** 三対一で勝つ, 五千円で買う, 三人で行く and 二つで八百円. */
function ofAmount(tokens: readonly Token[], at: number): ParticleUse {
  const [before, counter] = [tokens[at - 3], tokens[at - 1]];
  if (counter?.surface === '人') return meaning('一起', FROM);
  // Math.max keeps the slice from counting backwards. In 三対一で勝つ で is at 3 and at - 4 is -1, which
  // slice would read as the last token; 0 makes it look at 三, 対 and 一.
  const isScore = tokens.slice(Math.max(0, at - 4), at).some(({ surface }) => surface === '対');
  if (isScore) return meaning('以', FROM);
  // A price behind で makes the amount a total: in 二つで八百円 円 is among the four tokens that follow.
  // 五千円で買う has its 円 in front and goes on to 用.
  const isPriced = tokens
    .slice(at + 1, at + 5)
    .some(({ surface }) => /^(?:円|いくら)$/.test(surface));
  if (isPriced) return meaning('一共', FROM);
  // 八時で閉まる
  return isTime(counter, before) ? meaning('到,在', PLACE) : meaning('用', FROM);
}

/** 果物で何が好き and 果物で一番好き, but ここで何があった. */
const isChoice = (tokens: readonly Token[], at: number) =>
  /^(?:一番|いちばん|最も|もっとも|(?:何|誰|だれ|どれ|なに)[がを](?:一番|いちばん|最も|好き|すき|得意|いい|おすすめ|選))/.test(
    textOfTokens(tokens.slice(at + 1, at + 4)),
  );

/** 女優の母親で作家の女性: with somebody, で is a form of だ. */
const isSomebody = (tokens: readonly Token[], at: number) =>
  isPerson(tokens[at - 1]) &&
  !isPos(tokens[at - 1], '名詞-代名詞') &&
  isPos(tokens[at + 1], '名詞', '接頭詞', '連体詞') &&
  !isChoice(tokens, at);

/** 月のない晩で、暗かった: so it is with a time that is described. */
const isDescribedTime = (tokens: readonly Token[], at: number) =>
  tokens[at + 1]?.surface === '、' &&
  isTime(tokens[at - 1], undefined) &&
  isPos(tokens[at - 2], '助動詞', '形容詞', '助詞-連体化');

/**
 * The first rule that fits returns, so a narrow rule has to stay above the broad one that it
 * overrides. undefined is an answer too: caseParticleUse turns it into 在.
 */
export function deUse(tokens: readonly Token[], at: number): ParticleUse | undefined {
  const noun = tokens[at - 1];
  if (!noun) return undefined;
  // topic is just the word two tokens before で: は for a topic here, and further down の before a サ変
  // noun or a 無 split off from its noun.
  const [topic, next] = [tokens[at - 2]?.surface, tokens[at + 1]?.surface];
  // 兄は医者で、姉は弁護士だ, but 首相は会見で、増税はしないと述べた.
  const isSaid =
    topic === 'は' &&
    next === '、' &&
    !isPos(noun, '名詞-サ変接続') &&
    // 父は会社で、母は家にいる
    !(isPlace(noun) && tokens.slice(at + 4).some(({ surface }) => /^[にで]$/.test(surface)));
  if (
    isSaid &&
    (isPerson(noun) ||
      isTime(noun, undefined) ||
      tokens.slice(at + 2, at + 5).some(({ surface }) => surface === 'は'))
  )
    return meaning('是', 'and then');
  // 泣くに泣けない話でね, but 改札の前でね.
  const isClosing =
    isPos(tokens[at + 1], '助詞-終助詞', '助詞-副助詞／並立助詞／終助詞') ||
    tokens[at + 1] === undefined;
  // 話 is named outright so that it passes whatever isPlace says of it. で as the very last token
  // counts as closing too.
  if (isClosing && (noun.surface === '話' || !isPlace(noun))) return meaning('是', 'and then');
  // 二十歳で結婚する
  if (/[歳才]$/.test(noun.surface)) return meaning('在…时,到', PLACE);
  if (isAmount(noun)) return ofAmount(tokens, at);
  if (noun.surface === '目的') return meaning('为了,以', FROM);
  // 寒さで震える
  if (isPos(noun, '名詞-接尾-特殊') && noun.surface === 'さ') return meaning('因为,由于', FROM);
  // Without a predicate the lemma falls back to '', which none of the anchored verb patterns
  // match, so such a sentence is decided by the noun and by the words around で.
  const verb = tokens[predicateBehind(tokens, at)];
  // A place or a pronoun tells where the judging happens: 会議室で決める must not become 凭,根据.
  if (JUDGED.test(verb?.lemma ?? '') && !isPlace(noun) && !isPos(noun, '名詞-代名詞'))
    return meaning('凭,根据', FROM);
  // 氷の粒でできている
  if (
    MADE.test(verb?.lemma ?? '') &&
    isPos(noun, '名詞-一般') &&
    !isPlace(noun) &&
    !isPerson(noun) &&
    !/^(?:group|event|time)$/.test(nounKind(noun) ?? '')
  )
    return meaning('用', FROM);
  // The phrases of BUSY can run over several tokens and need no verb, so the joined text of the
  // next five tokens is searched, as with 手がいっぱい.
  const isBurden =
    SUFFERED.test(verb?.lemma ?? '') || BUSY.test(textOfTokens(tokens.slice(at + 1, at + 6)));
  if (isBurden && (isPos(noun, '名詞-サ変接続') || /(?:酔い|試験)$/.test(noun.surface)))
    return meaning('因为,由于', FROM);
  // Has to stand above the isTime rule, which would make 月のない晩で、 a plain 在.
  if (isDescribedTime(tokens, at)) return meaning('是', 'and then');
  // 今年で五つになる and 明日で世界が終わる
  if (isTime(noun, tokens[at - 2]))
    return meaning(ENDS.test(verb?.lemma ?? '') ? '到,在' : '在', PLACE);
  // 荷物を船で送る and 風船で遊ぶ: nobody sits in it.
  if (
    nounKind(noun) === 'vehicle' &&
    /^(?:送る|おくる|運ぶ|はこぶ|届ける|とどける|遊ぶ|あそぶ)$/.test(verb?.lemma ?? '')
  )
    return meaning('用', FROM);
  // 電車で寝る: in it, wherever it goes.
  if (
    nounKind(noun) === 'vehicle' &&
    /^(?:寝る|ねる|眠る|会う|あう|見る|見かける|読む|よむ|聞く|聴く|待つ|話す|食べる|忘れる|落とす|なくす|座る)$/.test(
      verb?.lemma ?? '',
    )
  )
    return meaning('在', PLACE);
  // Stands below the two vehicle rules, because 電車 and 船 are listed under 坐,用 and would be
  // answered here before 寝る or 送る had a say.
  const means = MEANS.find(([, nouns]) => nouns.has(noun.lemma) || nouns.has(noun.surface))?.[0];
  if (means) return means;
  // MEANS has answered for 家族 and 友達 by now, so 家族で旅行する is 一起 and isn't taken for a form of だ.
  if (isSomebody(tokens, at)) return meaning('是', 'and then');
  const kind = nounKind(noun);
  if (CAUSES.test(noun.lemma) || kind === 'cause') return meaning('因为,由于', FROM);
  // Takes the vehicles that MEANS does not list, with the same glosses.
  if (kind === 'vehicle') return meaning('坐,用', FROM);
  // 景気の回復で, but 普段の会話で.
  if (topic === 'の' && isPos(noun, '名詞-サ変接続') && CHANGES.test(noun.lemma))
    return meaning('因为,在', FROM);
  // この件は警察で調べます
  if (
    (kind === 'group' ||
      /^(?:こちら|うち|当方|市|国|県|町|村|区)$|[側社課会]$/.test(noun.surface)) &&
    ARRANGED.test(verb?.lemma ?? '')
  )
    return meaning('由,在', FROM);
  if (isChoice(tokens, at)) return meaning('在…中', PLACE);
  // 無免許で運転する
  if (/^[無未不]./.test(noun.surface) || /^[無未不]$/.test(topic ?? ''))
    return meaning('（以…的状态）', FROM);
  // Wider than a place: a pronoun, a proper noun or an activity also gives undefined, which lets 在
  // stand. An unlisted common noun that is none of these is taken as a means.
  const isWhere =
    isPlace(noun) ||
    /^(?:place|group|event|time)$/.test(kind ?? '') ||
    isPos(noun, '名詞-サ変接続', '名詞-代名詞', '名詞-固有名詞', '名詞-非自立', '動詞', '助詞');
  return isWhere ? undefined : meaning('用,以', FROM);
}
