/*
 * Corrects the readings of a line of tokens by running many small fixes in a set order, each on
 * the list that the one before it returned. The table holds single fixes, then those made from
 * four lists of rules, then a few more single ones. An entry that names a surface is skipped when
 * no token has it. The surfaces for that check are collected once per call, so the place of an
 * entry in the table matters for more than its own result.
 */
import { fixCommands, fixCutCommands, fixNa, fixYo } from './commands';
import { fixCompoundReadings } from './compoundReadings';
import { fixDictReadings } from './dictReadings';
import type { Fix } from './fix';
import { fixHomographs } from './homographs';
import { fixIku } from './iku';
import { fixJoinedWords, fixRepeatedKanji, fixUnknownCharacters } from './joinedWords';
import { fixMisjoinedWords, fixRanai } from './misjoinedWords';
import { NOUN_RULES } from './nounRules';
import {
  fixNativeCounterReadings,
  fixNumberInternal,
  fixNumberReadings,
  fixSinoCounterReadings,
  fixWrittenNumbers,
} from './numberFixes';
import { PHRASE_RULES } from './phraseRules';
import { READING_RULES, ruleFix } from './readingRules';
import { fixSayings } from './sayings';
import {
  fixAdjectiveTsu,
  fixGivenNames,
  fixHouru,
  fixKansaiUOnbin,
  fixKuru,
  fixNaka,
  fixNihon,
  fixNounsAfterThis,
  fixNounsAfterTimes,
  fixOldKana,
  fixRepeatVerb,
  fixTimesAYear,
  fixVerbAfterTe,
} from './smallFixes';
import { TIME_RULES } from './timeRules';

interface ReadingFix {
  readonly id: string;
  /** For whoever maintains the list; never shown. */
  readonly name: string;
  /**
   * A fix may fetch a fresh entry through findCandidates, and with it the dictionary's own
   * reading. That is a reason for fixCutCommands to stand before fixDictReadings: a new 叩け may
   * come with はたけ, which the later fix turns into たたけ.
   */
  readonly fix: Fix;
  /** The one word that it re-reads; lines without it need not ask. */
  readonly surface?: string;
}

/** In the order in which they run, each on what the one before left. */
export const READING_FIXES: readonly ReadingFix[] = [
  { id: 'adj-tsu', name: '句末省略的形容词（熱っ）', fix: fixAdjectiveTsu },
  { id: 'misjoined', name: '切错位置的假名（そんなことして）', fix: fixMisjoinedWords },
  { id: 'ranai', name: 'わかんねえ 是 分からない', fix: fixRanai },
  { id: 'command', name: '被当成名词的命令（出ろ、立て！）', fix: fixCommands },
  { id: 'cut-command', name: '落ち着け、話を聞け 的 落ち着け 是命令', fix: fixCutCommands },
  { id: 'na', name: '手伝いなよ 是 手伝う 的命令', fix: fixNa },
  { id: 'yo', name: '言えよ 是 言う 的命令，もう寝よ 是 寝よう', fix: fixYo },
  { id: 'noun-after-time', name: '今日家に 的 家 是 いえ，不是后缀', fix: fixNounsAfterTimes },
  { id: 'written-number', name: '带逗号和小数点的数字（2,480）', fix: fixWrittenNumbers },
  { id: 'joined', name: '被切开而读错的整词（百合）', fix: fixJoinedWords },
  { id: 'compound', name: '被切成两段的复合词（唐揚げ）', fix: fixCompoundReadings },
  { id: 'repeated-kanji', name: '被当成符号的 々（別々）', fix: fixRepeatedKanji },
  { id: 'unknown-character', name: '词典里没有的单个汉字（鬱）', fix: fixUnknownCharacters },
  { id: 'kuru', name: '来る 的活用（来られる）', fix: fixKuru },
  { id: 'times-a-year', name: '年に一回 的 年 读 ねん', fix: fixTimesAYear, surface: '年' },
  { id: 'verb-after-te', name: '間違えてかけた 的 かける 是独立的动词', fix: fixVerbAfterTe },
  { id: 'noun-after-this', name: 'この恨み 的 恨み 是名词', fix: fixNounsAfterThis },
  { id: 'hou', name: '放っておく 读 ほうっておく', fix: fixHouru },
  { id: 'kansai-u-onbin', name: '关西话的 う 音便（買うて）', fix: fixKansaiUOnbin },
  { id: 'dict-reading', name: '词典里少用的读音换成常用读音', fix: fixDictReadings },
  { id: 'number-reading', name: '数字的读音', fix: fixNumberReadings },
  { id: 'number-internal', name: '汉字数字内部的音变（三百）', fix: fixNumberInternal },
  { id: 'sino-counter', name: '数字加量词的音变（三本）', fix: fixSinoCounterReadings },
  { id: 'native-counter', name: '一人、二晩 读 ひとり、ふたばん', fix: fixNativeCounterReadings },
  { id: 'naka', name: '名词后的 中', fix: fixNaka },
  { id: 'old-kana', name: '旧假名 づ、ぢ 换成 ず、じ', fix: fixOldKana },
  { id: 'repeat-verb', name: '重复的动词读音一致（行け行け）', fix: fixRepeatVerb },
  ...[...READING_RULES, ...TIME_RULES, ...NOUN_RULES, ...PHRASE_RULES].map((rule) => ({
    id: rule.id,
    name: rule.name,
    surface: rule.surface,
    fix: ruleFix(rule),
  })),
  { id: 'nihon', name: '日本 开头的复合词读 にほん', fix: fixNihon },
  { id: 'given-name', name: '姓后面的名（田中明）', fix: fixGivenNames },
  { id: 'homograph', name: '写法相同的动词和形容词（辛い、開く）', fix: fixHomographs },
  { id: 'saying', name: '惯用句里的读音（異を唱える、高を括る）', fix: fixSayings },
  { id: 'iku', name: '行った、行って 分清 いく 和 おこなう', fix: fixIku },
];

export const applyReadingFixes: Fix = (tokens, findCandidates) => {
  let fixed = tokens;
  // The fixes for one word come last and change no surface, so these are looked at once.
  let surfaces: ReadonlySet<string> | undefined;
  for (const { fix, surface } of READING_FIXES) {
    // Entries without a surface run on every line.
    if (surface !== undefined) {
      // Filled at the first entry that names a surface, the one for 年, and not renewed in this
      // call. A fix behind that entry that joined or cut tokens could bring in a surface the set
      // lacks, and the fix for that word would be skipped. fixCommands, which can make one 出ろ of
      // two tokens, therefore has to stay in front.
      surfaces ??= new Set(fixed.map((token) => token.surface));
      // Whole surfaces are compared: the 年 inside a token 今年 does not count.
      if (!surfaces.has(surface)) continue;
    }
    fixed = fix(fixed, findCandidates);
  }
  // If no fix finds anything to change, this is the very list that came in, as long as each one
  // keeps to what Fix demands.
  return fixed;
};
