/*
 * Names the speaking styles that a line can be tagged with, and ties rules and rule categories to
 * them. The tables build on each other through their types: a tag can only name a group that
 * exists, and a hit can only lead to a tag that exists, so a misspelled key fails at type
 * checking.
 */
import type { StyleTagInfo } from '../rulesDocument';
import type { RuleId } from './builtinRules';
import type { CategoryKey } from './expressionCategories';

/**
 * The keys are the only values that `tag` takes for its group, so a new group has to be entered
 * here first.
 */
export const styleGroups = {
  politeness: '礼貌程度',
  attitude: '语气态度',
  persona: '人物口吻',
  dialect: '方言',
} as const;

const tag = (group: keyof typeof styleGroups, label: string, desc: string): StyleTagInfo => ({
  label,
  group,
  desc,
});

/**
 * `satisfies` checks the entries but keeps the exact keys. Annotated as a plain `Record<string,
 * StyleTagInfo>`, the keys would widen to string and `styleFromHits` would accept a misspelled
 * tag.
 */
export const styleTags = {
  sonkei: tag('politeness', '尊敬语', '抬高对方或第三方的动作，表示敬意'),
  kenjo: tag('politeness', '谦让语', '压低自己一方的动作，间接表示对对方的敬意'),
  teinei: tag('politeness', '丁寧语', 'です／ます 体：对不熟的人、上级，或在正式场合'),
  sekkyaku: tag('politeness', '服务用语', '店员对客人的固定说法'),
  futsu: tag(
    'politeness',
    '普通体',
    '不用 です／ます（タメ口）：朋友、家人或对晚辈；对上级这样说会显得失礼',
  ),
  ranbo: tag('attitude', '粗暴', '骂人、威胁或极不耐烦：关系紧张，或正在发火'),
  meirei: tag('attitude', '命令・禁止', '直接叫人做或不准做：上对下、紧急时，或非常亲近的人之间'),
  enkyoku: tag('attitude', '委婉・犹豫', '不把话说死，给自己和对方留余地'),
  amae: tag('attitude', '撒娇・孩子气', '小孩说话，或者大人对亲近的人撒娇'),
  shosai: tag('attitude', '书面腔', '文章、演讲或旁白的说法，日常聊天里显得生硬'),
  dansei: tag('persona', '男性口吻', '男性对熟人说话时常用，影视里更多'),
  josei: tag('persona', '女性口吻', '影视、小说里的女性常这样说，现实中年轻人已经少用'),
  wakamono: tag('persona', '年轻人口吻', '年轻人之间的流行说法'),
  rojin: tag('persona', '老人口吻', '影视、动画里的老人或博士这样说，现实中很少'),
  kofuu: tag('persona', '古风・时代剧', '武士、忍者或古代人物的说法，只在作品里出现'),
  ojou: tag('persona', '大小姐口吻', '动画、漫画里的富家小姐，现实中几乎没人这样说'),
  kansai: tag('dialect', '关西腔', '大阪、京都、神户一带的人说话，或者故意学着逗乐'),
} as const satisfies Record<string, StyleTagInfo>;

/**
 * Keys are of two kinds, whole categories (`rough`) and single rules (`casual.yasu`). One rule may
 * be covered twice with different answers: `kansai` gives the dialect, while `kansai.dosu` gives
 * politeness. A rule or category without an entry says nothing about style.
 */
export const styleFromHits: Partial<Record<CategoryKey | RuleId, keyof typeof styleTags>> = {
  kansai: 'kansai',
  rough: 'ranbo',
  // Spoken forms of です, ます and ください are as polite as these.
  'shukuyaku.ssu': 'teinei',
  'shukuyaku.noun-su': 'teinei',
  'shukuyaku.nsu': 'teinei',
  'zokugo.azassu': 'teinei',
  'casual.yasu': 'teinei',
  'casual.desaa': 'teinei',
  'casual.gozaru': 'teinei',
  'casual.kudasee': 'teinei',
  'casual.kudasare': 'teinei',
  // 見んな and 行くんじゃない forbid.
  'shukuyaku.n-runa': 'meirei',
  'shukuyaku.n-noja-nai': 'meirei',
  'zokugo.chou': 'wakamono',
  'zokugo.gachi': 'wakamono',
  'zokugo.maji': 'wakamono',
  'zokugo.meccha': 'wakamono',
  'zokugo.yabai': 'wakamono',
  'zokugo.kimoi': 'wakamono',
  'zokugo.uzai': 'wakamono',
  'zokugo.emoi': 'wakamono',
  'zokugo.ukeru': 'wakamono',
  'zokugo.oshi': 'wakamono',
  'zokugo.kusa': 'wakamono',
  'zokugo.kune': 'wakamono',
  'zokugo.misc.ryo': 'wakamono',
  'zokugo.misc.aane': 'wakamono',
  'zokugo.misc.torima': 'wakamono',
  'zokugo.misc.panai': 'wakamono',
  'zokugo.misc.muzui': 'wakamono',
  'zokugo.misc.hazui': 'wakamono',
  'zokugo.misc.kishoi': 'wakamono',
  'zokugo.misc.egui': 'wakamono',
  'zokugo.misc.bazuru': 'wakamono',
  'zokugo.misc.disuru': 'wakamono',
  'zokugo.misc.tsunda': 'wakamono',
  'zokugo.misc.kokuru': 'wakamono',
  'zokugo.misc.donbiki': 'wakamono',
  'zokugo.misc.inkya': 'wakamono',
  'zokugo.misc.youkya': 'wakamono',
  'kansai.dosu': 'teinei',
  'kansai.massu': 'teinei',
  'kansai.denna': 'teinei',
};
