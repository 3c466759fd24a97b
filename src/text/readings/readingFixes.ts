// Most mistakes are mended by a row in one of these tables:
//   wordsByHand.ts     a word that the dictionary lacks or cuts apart: 粉薬 こなぐすり
//   dictReadings.ts    a reading that hardly anybody uses: 夜中 is no やちゅう
//   nounReadings.ts    a noun whose neighbours tell its reading: 金, but 金メダル
//   verbReadings.ts    a verb or an adjective, in all its forms: 辛い
//   counterTables.ts   a number with what it counts: 三匹 さんびき
//   misjoinedWords.ts  words that were cut in the wrong places: そんな ことし て
// A word that has rows already gets its new one there.

import { textOfTokens } from '../token';
import { fixAdverbsInKana, fixVerbsForNouns } from './adverbsInKana';
import { fixCommands, fixCutCommands, fixNa, fixToku, fixYo } from './commands';
import { fixCompoundReadings } from './compoundReadings';
import { fixDictReadings } from './dictReadings';
import { fixHomonyms } from './homonyms';
import { fixIku } from './iku';
import { fixJoinedWords, fixRepeatedKanji, fixUnknownCharacters } from './joinedWords';
import { fixMisjoinedWords } from './misjoinedWords';
import { NOUN_READINGS } from './nounReadings';
import {
  fixNativeCounterReadings,
  fixNumberInternal,
  fixNumberReadings,
  fixSinoCounterReadings,
  fixWrittenNumbers,
} from './numberFixes';
import type { Fix } from './replaceTokens';
import { ruleFix } from './ruleFix';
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
  fixPurpose,
  fixRanai,
  fixRepeatVerb,
  fixTimesAYear,
  fixVerbAfterTe,
  fixVerbBeforeTeru,
  fixVerbsInNouns,
} from './smallFixes';
import { fixVerbReadings } from './verbReadings';
import { fixVerbsBehindNouns } from './verbsBehindNouns';
import { fixVerbsCutApart } from './verbsCutApart';

interface ReadingFix {
  readonly id: string;
  /** For whoever maintains the list; never shown. */
  readonly name: string;
  /** What a line must have for it: most lines don't. */
  readonly letter?: string;
  readonly fix: Fix;
}

const BEFORE_WORDS: readonly ReadingFix[] = [
  { id: 'adj-tsu', name: '句末省略的形容词（熱っ）', fix: fixAdjectiveTsu },
  { id: 'cut-apart', name: '歩くんだ 是 歩く，不是叫 歩 的人', fix: fixVerbsCutApart },
  { id: 'misjoined', name: '切错位置的假名（そんなことして）', fix: fixMisjoinedWords },
  { id: 'adverb-in-kana', name: '被当成副词的动词（まどをしめて）', fix: fixAdverbsInKana },
  { id: 'verb-for-noun', name: '被当成名词的动词（かえる ひ）', fix: fixVerbsForNouns },
  { id: 'ranai', name: 'わかんねえ 是 分からない', fix: fixRanai },
  { id: 'verb-before-teru', name: '降りてる 是 降りる，不是 降る', fix: fixVerbBeforeTeru },
  { id: 'verb-in-noun', name: '車止めて 是 車を止めて，不是名词 車止め', fix: fixVerbsInNouns },
  {
    id: 'verb-behind-noun',
    name: '歯磨いて 是 歯を磨いて，荷物届かない 是 荷物が届かない',
    fix: fixVerbsBehindNouns,
  },
  { id: 'command', name: '被当成名词的命令（出ろ、立て！）', fix: fixCommands },
  { id: 'cut-command', name: '落ち着け、話を聞け 的 落ち着け 是命令', fix: fixCutCommands },
  { id: 'na', name: '手伝いなよ 是 手伝う 的命令', fix: fixNa },
  { id: 'toku', name: '締めといて 是 締めておいて', fix: fixToku },
  { id: 'yo', name: '言えよ 是 言う 的命令，もう寝よ 是 寝よう', fix: fixYo },
  { id: 'noun-after-time', name: '今日家に 的 家 是 いえ，不是后缀', fix: fixNounsAfterTimes },
  { id: 'written-number', name: '带逗号和小数点的数字（2,480）', fix: fixWrittenNumbers },
  { id: 'joined', name: '被切开而读错的整词（百合）', fix: fixJoinedWords },
  { id: 'compound', name: '被切成两段的复合词（唐揚げ）', fix: fixCompoundReadings },
  { id: 'repeated-kanji', name: '被当成符号的 々（別々）', letter: '々', fix: fixRepeatedKanji },
  { id: 'unknown-character', name: '词典里没有的单个汉字（鬱）', fix: fixUnknownCharacters },
  { id: 'kuru', name: '来る 的活用（来られる）', letter: '来', fix: fixKuru },
  { id: 'times-a-year', name: '年に一回 的 年 读 ねん', letter: '年', fix: fixTimesAYear },
  { id: 'verb-after-te', name: '間違えてかけた 的 かける 是独立的动词', fix: fixVerbAfterTe },
  { id: 'purpose', name: '水をくみに行く 的 くみ 是动词', fix: fixPurpose },
  { id: 'noun-after-this', name: 'この恨み 的 恨み 是名词', fix: fixNounsAfterThis },
  { id: 'hou', name: '放っておく 读 ほうっておく', letter: '放', fix: fixHouru },
  { id: 'kansai-u-onbin', name: '关西话的 う 音便（買うて）', letter: 'う', fix: fixKansaiUOnbin },
  { id: 'dict-reading', name: '词典里少用的读音换成常用读音', fix: fixDictReadings },
  { id: 'number-reading', name: '数字的读音', fix: fixNumberReadings },
  { id: 'number-internal', name: '汉字数字内部的音变（三百）', fix: fixNumberInternal },
  { id: 'sino-counter', name: '数字加量词的音变（三本）', fix: fixSinoCounterReadings },
  { id: 'native-counter', name: '一人、二晩 读 ひとり、ふたばん', fix: fixNativeCounterReadings },
  { id: 'naka', name: '名词后的 中', letter: '中', fix: fixNaka },
  { id: 'old-kana', name: '旧假名 づ、ぢ 换成 ず、じ', fix: fixOldKana },
  { id: 'repeat-verb', name: '重复的动词读音一致（行け行け）', fix: fixRepeatVerb },
];

const AFTER_WORDS: readonly ReadingFix[] = [
  { id: 'nihon', name: '日本 开头的复合词读 にほん', letter: '日本', fix: fixNihon },
  { id: 'given-name', name: '姓后面的名（田中明）', fix: fixGivenNames },
  { id: 'homograph', name: '写法相同的动词和形容词（辛い、開く）', fix: fixVerbReadings },
  { id: 'saying', name: '惯用句里的读音（異を唱える、高を括る）', fix: fixSayings },
  { id: 'kana-homonym', name: '用假名写的同音词（はしをわたる 是 橋）', fix: fixHomonyms },
  { id: 'iku', name: '行った、行って 分清 いく 和 おこなう', fix: fixIku },
];

/** The ids of some words; the others go by their spelling. */
const WORD_IDS: Readonly<Record<string, string>> = {
  何: 'nan',
  金: 'kane',
  他: 'hoka',
  風: 'fuu',
  後: 'ato',
  間: 'aida',
  辺: 'hen',
  今: 'ima',
  性: 'shou',
  守り: 'mamori',
  土: 'tsuchi',
  十分: 'juppun',
  家: 'ke',
  上: 'ue',
  下: 'shita',
  君: 'kimi',
  盛り: 'mori',
};

/** In the order in which they run, each on what the one before left. */
export const READING_FIXES: readonly ReadingFix[] = [
  ...BEFORE_WORDS,
  ...Array.from(
    Map.groupBy(NOUN_READINGS, ({ surface }) => surface),
    ([surface, rules]) => ({
      id: WORD_IDS[surface] ?? surface,
      name: `${surface} 的读音`,
      fix: ruleFix(...rules),
    }),
  ),
  ...AFTER_WORDS,
];

/** The words don't ask for each other's readings, so that one pass does for all of them. */
const PASSES: readonly Pick<ReadingFix, 'letter' | 'fix'>[] = [
  ...BEFORE_WORDS,
  { fix: ruleFix(...NOUN_READINGS) },
  ...AFTER_WORDS,
];

export const applyReadingFixes: Fix = (tokens, findCandidates) => {
  const text = textOfTokens(tokens);
  let fixed = tokens;
  for (const { letter, fix } of PASSES) {
    if (!letter || text.includes(letter)) fixed = fix(fixed, findCandidates);
  }
  return fixed;
};
