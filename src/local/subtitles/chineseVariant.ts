// no-i18n: characters and signs in file names

/** Simplified first. */
const PAIRS =
  '这這 们們 说說 时時 会會 对對 来來 个個 没沒 为為 吗嗎 发發 东東 车車 长長 门門 问問 间間 见見 现現 话話 让讓 认認 谁誰 请請 谢謝 应應 实實 样樣 点點 电電 开開 关關 头頭 么麼 过過 进進 运運 动動 学學 习習 书書 买買 卖賣 钱錢 亲親 爱愛 听聽 难難 欢歡 边邊 远遠 后後 里裡 寿壽 还還 觉覺 当當 从從 经經 种種 气氣 无無 别別 帮幫 该該 讲講 谈談 离離 体體 机機 万萬 与與 总總 记記 给給 错錯 诉訴 虽雖 变變 国國 兴興 乐樂 师師 医醫 声聲 带帶 张張 终終 结結 烦煩 紧緊 够夠 妈媽 岁歲 杀殺 梦夢 脸臉 坏壞 读讀 写寫 视視 办辦'.split(
    ' ',
  );
const SIMPLIFIED = new Set(PAIRS.map(([simplified]) => simplified));
const TRADITIONAL = new Set(PAIRS.map(([, traditional]) => traditional));

/**
 * A hyphen in a tag stands for a hyphen, an underscore or nothing, so 'zh-cn' finds zh-cn, zh_cn
 * and zhcn. No letter may touch a tag, which keeps 'sc' from being found in "disc"; digits may.
 * The sign stands outside these guards and counts anywhere. Tags are in lower case, so the name
 * must be too.
 */
const nameTag = (tags: string, sign: string) =>
  new RegExp(
    `(?<![a-z])(?:${tags.replaceAll('-', '[-_]?').replaceAll(' ', '|')})(?![a-z])|${sign}`,
  );
const SIMPLIFIED_NAME = nameTag('sc jpsc chs gb zh-hans zh-cn', '简');
const TRADITIONAL_NAME = nameTag('tc jptc cht big5 zh-hant zh-tw zh-hk', '繁');

export type ChineseVariant = 'zh-Hans' | 'zh-Hant';

/** Which Chinese a subtitle file holds: its name tells, or else its characters. */
export function guessChineseVariant(fileName: string, text: string): ChineseVariant {
  const name = fileName.normalize('NFC').toLowerCase();
  const [isSimplified, isTraditional] = [SIMPLIFIED_NAME, TRADITIONAL_NAME].map((tag) =>
    tag.test(name),
  );
  // A name with both tags, like "film.sc.tc.srt", tells as little as one with neither: then the
  // characters decide.
  if (isSimplified !== isTraditional) return isTraditional ? 'zh-Hant' : 'zh-Hans';
  let balance = 0;
  for (const character of text) {
    // Characters outside the pairs leave the balance alone. A tie, as in an empty text, ends as
    // zh-Hans.
    if (SIMPLIFIED.has(character)) balance--;
    else if (TRADITIONAL.has(character)) balance++;
  }
  return balance > 0 ? 'zh-Hant' : 'zh-Hans';
}
