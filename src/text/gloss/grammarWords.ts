// no-i18n: study material: Japanese grammar and its Chinese glosses
// The Chinese of particles, and what auxiliaries add to a phrase.

const glosses = (text: string): ReadonlyMap<string, string> =>
  new Map(
    text
      .trim()
      .split(/\s+/)
      .map((row) => row.split('=') as [string, string]),
  );

/** Case and adverbial particles. */
export const PARTICLES = glosses(`
  は=主题 が=主语 を=把 に=向/在 で=用/在 と=和 も=也 の=的 へ=往 から=从 まで=到 より=比 や=和 か=或
  とか=之类 など=等 なんて=之类 なんか=之类 だけ=只 しか=只 ばかり=光是 ほど=程度 くらい=大约 ぐらい=大约
  さえ=连 こそ=正是 でも=即使 って=（说是） ってば=（说是）
`);

/**
 * Kept apart from `PARTICLES` because a key holds one gloss and the same spelling differs by use:
 * が marks the subject there but is 但是 here, and から is 从 there but a reason here. The caller has to
 * know which kind of particle it has.
 */
export const CONJUNCTIVE_PARTICLES = glosses(`
  ので=的原因 から=的原因 のに=却 けど=但是 けれど=但是 けれども=但是 が=但是 ば=的话 ながら=一边 し=而且
`);

/** Behind a number: 三本 is no book. */
export const COUNTERS = glosses(`
  日=日 日間=天 月=月 か月=个月 ヶ月=个月 カ月=个月 ヵ月=个月 箇月=个月 年=年 年間=年 年生=年级 年代=年代 年度=年度 週間=周 週=周 世紀=世纪
  時=点 時半=点半 時間=小时 分=分 分間=分钟 秒=秒 秒間=秒 歳=岁 才=岁 代=多岁 人=个人 名=名 人前=人份 円=日元 ドル=美元 割=成 ％=% パーセント=%
  本=根 枚=张 個=个 匹=只 ぴき=只 びき=只 頭=头 羽=只 冊=本 台=台 杯=杯 軒=家 階=楼 回=次 度=度 番=号 位=名 通=封 足=双 着=件 件=件 話=集 章=章 ページ=页
  点=分 倍=倍 号=号 曲=首 社=家 か国=个国家 カ国=个国家 ヶ国=个国家 か所=处 ヶ所=处 カ所=处 箇所=处 種類=种 歩=步 泊=晚 発=发 票=票 席=个座位
  メートル=米 センチ=厘米 ミリ=毫米 グラム=克 トン=吨 リットル=升 番目=个 つ目=个 度目=次 日目=天 点目=点 口目=口 段目=层 人目=个 巡=轮 代目=代
  膳=双 皿=盘 桁=位数 口=份 切れ=片 粒=粒 束=束 袋=袋 箱=箱 通り=种 丁目=丁目 畳=张榻榻米 番線=号站台 号室=号房间 号車=号车厢 階建て=层 名様=位 人様=位 人組=人组合
  パック=盒 缶=罐 玉=枚 株=股 校=所学校 問=道题 文字=个字 字=个字 行=行 品=道菜 キロ=公斤 組=组 列=列 丁=块 錠=片 戦=场 勝=胜 敗=负 部=份 連勝=连胜 連敗=连败 周=圈 回戦=轮 等=等 級=级 期=期 巻=卷 幕=幕 段=段
  棟=栋 隻=艘 機=架 両=节 便=班 戸=户 世帯=户 議席=席 頭身=头身 カ月間=个月 ヶ月間=个月 か月間=个月 年ぶり=年来 試合=场 得点=分 打点=打点 安打=支安打 種=种 節=轮 課=课 貫=个 回生=年级 門=门 ヘクタール=公顷 平方メートル=平方米 キロメートル=公里 ノット=节 ボルト=伏 ワット=瓦 クラス=个班 ギガ=GB メガ=MB テラ=TB カロリー=卡路里 ユーロ=欧元 ポンド=英镑 ウォン=韩元 元=元 バレル=桶
  周年=周年 セット=组 インチ=英寸 フィート=英尺 マイル=英里 ヤード=码 坪=坪 ダース=打 ラウンド=轮 ポイント=分 ビット=位 球=球 晩=晚 デシベル=分贝 アンペア=安培 親等=等亲
`);

export const FINAL_PARTICLES = glosses('か=吗 かい=吗 かな=吗');

/**
 * A new member needs a row in `AUXILIARIES`, which the type check demands, and a part in
 * `glossPhrase`, which nothing demands: without one it leaves no trace in the Chinese. `ignore` is
 * such a member on purpose.
 */
export type Modifier =
  | 'past'
  | 'copula'
  | 'progressive'
  | 'please'
  | 'seem'
  | 'want'
  | 'neg'
  | 'causative'
  | 'passive'
  | 'look'
  | 'complete'
  | 'volition'
  | 'must'
  | 'may-not'
  | 'may'
  | 'need-not'
  | 'forbidden'
  | 'ignore';

/**
 * Lemmas are parted by one blank. Each may stand in one row only, as a later row would replace an
 * earlier one in `MODIFIERS`. The long ones must be spelled just as `joinExpressions` writes them.
 * `forbidden` has no lemma, so `modifierOf` never returns it.
 */
const AUXILIARIES: Readonly<Record<Modifier, string>> = {
  copula: 'だ です',
  past: 'た',
  ignore: 'ます',
  neg: 'ない ぬ ん ず まい',
  passive: 'れる られる',
  causative: 'せる させる',
  want: 'たい',
  seem: 'らしい みたい よう',
  look: 'そう',
  volition: 'う',
  must: 'なければならない',
  'may-not': 'てはいけない',
  may: 'てもいい',
  'need-not': 'なくてもいい',
  forbidden: '',
  progressive: 'いる てる でる',
  complete: 'しまう ちゃう じゃう',
  please: 'くださる 下さる',
};

/**
 * Splitting the empty row of `forbidden` yields one empty string; without the filter, a token with
 * an empty lemma would count as forbidden.
 */
const MODIFIERS: ReadonlyMap<string, Modifier> = new Map(
  Object.entries(AUXILIARIES).flatMap(([modifier, lemmas]) =>
    lemmas
      .split(' ')
      .filter(Boolean)
      .map((lemma): [string, Modifier] => [lemma, modifier as Modifier]),
  ),
);

/**
 * The lemma has to go first: the だ of 読んだ has the lemma た and is past, while its surface alone
 * would make it a copula. What neither finds is `ignore`, so callers get a modifier for any token.
 */
export const modifierOf = ({ lemma, surface }: { lemma: string; surface: string }): Modifier =>
  MODIFIERS.get(lemma) ?? MODIFIERS.get(surface) ?? 'ignore';
