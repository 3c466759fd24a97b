// no-i18n: study material: Japanese compounds and their Chinese glosses
// 期末試験 is what its parts say: 期末考试. Most compounds of kanji are.
import { isPos, type Token } from '../token';

/** Last parts of one kanji that mean the same behind any word, each before its Chinese. */
const ENDINGS: ReadonlyMap<string, string> = new Map(
  (
    '者者 率率 費费 所所 室室 員员 部部 性性 化化 法法 力力 書书 用用 品品 館馆 店店 屋店 語语 人人 代费 中中 後后 前前 的的 型型 ' +
    '式式 線线 学学 会会 家家 界界 権权 点点 面面 日日 量量 額额 側方 図图 表表 機机 車车 場场 地地 病病 感感 料费 名名 長长 官官 士士 ' +
    '師师 証证 状状 物物 製制 系系 級级 間间 内内 外外 上上 下下 国国 市市 県县 省省 局局 課科 校校 院院 園园 港港 駅站 版版 展展 祭节 選选举 賞奖 ' +
    '戦战 団团 隊队 組组 班班 党党 派派 層层 圏圈 業业 税税 金金 券券 誌杂志 曲曲 器器 具具 灯灯 剤剂 薬药 油油 水水 材材 肉肉 魚鱼 鳥鸟 ' +
    '犬狗 猫猫 花花 木树 論论 史史 観观 心心 症症 炎炎 風风格 順顺序 別别 不足不足 台台 期期 席席 服服 帯带 度度 毒毒 粉粉 酒酒 茶茶 箱箱 袋袋 色色 音音 声声 値值 比比 差差 街街 村村 町镇 区区 島岛 湖湖 岸岸 橋桥 塔塔 城城 寺寺 像像 弾弹 刀刀 船船 号号 制制 族族 流流派 源源 犯犯 罪罪 網网 板板 棒棒 枠名额 柄图案 紙纸 布布 鍋锅 皿盘 丼盖饭 汁汤 味味 飯饭 麺面 熱热 痛痛 傷伤 医医生 児儿童 民民 王王 神神 位位 便航班 卵蛋 靴鞋 傘伞 姿打扮'
  )
    .split(' ')
    .map((row) => [row.charAt(0), row.slice(1)]),
);

/** First parts: 非公開 is 非公开. */
const PREFIXES: ReadonlyMap<string, string> = new Map(
  (
    '非非 未未 無无 不不 再再次 最最 新新 旧旧 全全 各各 大大 小小 高高 低低 多多 超超 元前 現现任 半半 両两 副副 総总 初首次 反反 ' +
    '同同 当本 諸各 主主要 準准 短短 長长 古旧 名名 生生 ' +
    '日日 中中 米美 英英 仏法 独德 露俄 伊意 豪澳 韓韩 欧欧 印印 核核 桜樱花 胸胸前 海海 山山 春春季 夏夏季 秋秋季 冬冬季 車车 犬狗 猫猫 朝早晨 夜夜间 酒酒 花花 雪雪 雨雨 薬药'
  )
    .split(' ')
    .map((row) => [row.charAt(0), row.slice(1)]),
);

/** Last parts whose Chinese stands before the rest: 子供向け is 面向孩子. */
const OPENINGS: ReadonlyMap<string, string> = new Map(
  (
    '向け面向 行き开往 好き喜欢 嫌い讨厌 付き带 入り含 込み含 抜き去掉 作り做 探し找 選び选 待ち等 越し隔着 沿い沿 ' +
    '次第取决于 集め收集'
  )
    .split(' ')
    .map((row) => [row.slice(0, 2), row.slice(2)]),
);

/**
 * Hiragana has too many meanings to be put together: nothing is finished off in 滑り止め. Katakana has
 * them too when it stands alone: ハイ is no 是 in ハイシーズン.
 */
const isClear = ({ surface }: Token, hasKanji: boolean) =>
  /^(?:[一-\u9fff々]{2,}|子ども|友だち)$/.test(surface) ||
  (hasKanji && /^[ァ-ヶー]{2,}$/.test(surface));

/**
 * The Chinese of a compound that no table has, or nothing where the parts don't tell it.
 * @param glossOf The first gloss of a part.
 */
export function compoundGloss(
  parts: readonly Token[],
  glossOf: (part: Token) => string | undefined,
): string | undefined {
  const hasKanji = parts.some(({ surface }) => /[一-\u9fff]/.test(surface));
  const opening = OPENINGS.get(parts.at(-1)?.surface ?? '');
  const rest = opening ? parts.slice(0, -1) : parts;
  const glosses = rest.map((part, at) => {
    const isPrefix = isPos(part, '接頭詞') || (rest.length > 1 && part.surface.length === 1);
    // 日韓首脳
    const isCountry = isPos(part, '名詞-固有名詞-地域-国') && part.surface.length === 1;
    if (isCountry || (at === 0 && isPrefix)) return PREFIXES.get(part.surface);
    if (!isPos(part, '名詞')) return undefined;
    if (isClear(part, hasKanji)) return glossOf(part);
    return at > 0 ? ENDINGS.get(part.surface) : undefined;
  });
  return glosses.every(Boolean) ? `${opening ?? ''}${glosses.join('')}` : undefined;
}
