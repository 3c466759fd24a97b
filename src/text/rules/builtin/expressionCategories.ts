/*
 * Describes the groups into which expressions are sorted, each with Chinese texts for the reader
 * and, where it is marked in a colour, an entry from the shared palette. The object is checked
 * against `RuleCategory` yet keeps its literal keys, from which the key type is derived.
 */
import type { RuleCategory } from '../rulesDocument';
import { EXPRESSION_COLORS } from './expressionColors';

/**
 * A key is also the first part of its rules' ids, as in `casual.kamo`, so renaming one changes
 * those ids. `subtext` has no colour, and only `shukuyaku` sets a unit.
 */
export const categories = {
  shukuyaku: {
    label: '口语缩约',
    short: '缩约',
    desc: '几个音连读时被压缩成更短的说法',
    color: EXPRESSION_COLORS.shukuyaku,
    toLabel: '完整说法',
    unit: 'ending',
  },
  onbin: {
    label: '口语音变',
    short: '音变',
    desc: '发音被说走样，听起来随意或粗犷',
    color: EXPRESSION_COLORS.onbin,
    toLabel: '原本说法',
  },
  casual: {
    label: '口语说法',
    short: '说法',
    desc: '日常对话里的随意说法，写文章时换成更完整的词',
    color: EXPRESSION_COLORS.casual,
    toLabel: '相当于',
  },
  zokugo: {
    label: '俚语・流行语',
    short: '流行语',
    desc: '年轻人和网上流行的词，正式场合不用',
    color: EXPRESSION_COLORS.zokugo,
    toLabel: '相当于',
  },
  kansai: {
    label: '关西腔',
    short: '关西',
    desc: '大阪、京都、神户一带的说法，搞笑节目里也常听到',
    color: EXPRESSION_COLORS.kansai,
    toLabel: '标准语说法',
  },
  rough: {
    label: '粗鲁说法',
    short: '粗鲁',
    desc: '骂人、挑衅或发火时的说法，听懂就好，别学着用',
    color: EXPRESSION_COLORS.rough,
    toLabel: '相当于',
  },
  subtext: {
    label: '话里有话',
    short: '言外',
    desc: '字面意思和真正想说的不一样',
    toLabel: '字面',
  },
} as const satisfies Record<string, RuleCategory>;

/**
 * Derived from the object, so a category added there joins the union by itself.
 */
export type CategoryKey = keyof typeof categories;
