import type { Cue } from '../../core/cue';
import { mergeParenRuby } from '../../core/subtitles';
import { commonHanzi } from '../../textEncoding';
import { isOtherScript } from './fileLanguage';
import { joinLines } from './joinLines';
import { groupCuesByTime, type LineGroup, type ScriptLine } from './lineGroups';

/** The two halves of a file in two languages; a half has no cue where it has no line. */
export interface BilingualSplit {
  readonly ja: readonly Cue[];
  readonly zh: readonly Cue[];
  /** The half in a language that is neither of them. */
  readonly latin?: readonly Cue[];
}

const MOST_KANJI = 8;
const CHINESE_ONLY = new Set(commonHanzi.chineseOnly);

/** Whether a line without kana may be Japanese all the same, like 了解 or 絶対無理. */
export function ambiguousKanjiLine(text: string): boolean {
  if (/[:：]/.test(text)) return false; // a speaker's name, as Chinese files write it
  const letters = [...text.replace(/[\p{P}\p{S}\p{Z}\s]/gu, '')];
  return letters.length <= MOST_KANJI && !letters.some((letter) => CHINESE_ONLY.has(letter));
}

type HalfCue = Omit<Cue, 'index'>;

/** The cue of one half, or none where it has no line. */
const cueOf = ({ begin, end }: LineGroup, lines: readonly ScriptLine[]): readonly HalfCue[] =>
  lines.length === 0 ? [] : [{ begin, end, ...joinLines(lines) }];

const numbered = (cues: readonly HalfCue[]): readonly Cue[] =>
  cues.map((cue, index) => ({ index, ...cue }));

const isChinese = ({ lang }: ScriptLine) => lang === 'zh';
const isJapanese = ({ lang }: ScriptLine) => lang === 'ja';
const isOther = ({ lang }: ScriptLine) => isOtherScript(lang);

function splitGroups(groups: readonly LineGroup[], isStudied: (line: ScriptLine) => boolean) {
  // Chinese alone is a sign or a note of the translator.
  const pairs = groups.filter(({ lines }) => lines.some(isStudied));
  return {
    studied: numbered(pairs.flatMap((group) => cueOf(group, group.lines.filter(isStudied)))),
    zh: numbered(pairs.flatMap((group) => cueOf(group, group.lines.filter(isChinese)))),
  };
}

function splitLatinChinese(cues: readonly Cue[]): BilingualSplit {
  const { studied, zh } = splitGroups(groupCuesByTime(cues), isOther);
  return { ja: [], latin: studied, zh };
}

/** Most files keep to one order, which tells what a line without kana is. */
function isJapaneseFirst(groups: readonly LineGroup[]): boolean {
  let balance = 0;
  for (const { lines } of groups) {
    const [ja, zh] = [lines.findIndex(isJapanese), lines.findIndex(isChinese)];
    if (ja >= 0 && zh >= 0) balance += ja < zh ? 1 : -1;
  }
  return balance > 0;
}

export function splitJapaneseChinese(cues: readonly Cue[]): BilingualSplit {
  const groups = groupCuesByTime(cues);
  const lines = groups.flatMap((group) => group.lines);
  // A greeting or a song in Japanese makes no Japanese film.
  if (lines.filter(isJapanese).length * 2 < lines.filter(isOther).length) {
    return splitLatinChinese(cues);
  }

  const isFirst = isJapaneseFirst(groups);
  const settled = groups.map((group) => {
    const chinese = group.lines.filter(isChinese);
    const candidate = chinese.at(isFirst ? 0 : -1);
    if (group.lines.some(isJapanese) || chinese.length < 2 || !candidate) return group;
    if (!ambiguousKanjiLine(candidate.text)) return group;
    const settle = (line: ScriptLine): ScriptLine =>
      line === candidate ? { ...line, lang: 'ja' } : line;
    return { ...group, lines: group.lines.map(settle) };
  });
  const { studied, zh } = splitGroups(settled, isJapanese);
  return { ja: studied.map((cue) => ({ ...cue, ...mergeParenRuby(cue.text, cue.ruby) })), zh };
}
