import type { Cue } from '../../core/cue';
import { commonHanzi } from '../../textEncoding';
import { isOtherScript } from './fileLanguage';
import { halfOf, type LanguageHalf } from './languageHalf';
import { guessLatinLanguage } from './latinLanguages';
import { groupCuesByTime, type LineGroup, type ScriptLine } from './lineGroups';

const MOST_KANJI = 8;
const CHINESE_ONLY = new Set(commonHanzi.chineseOnly);

/** Whether a line without kana may be Japanese all the same, like 了解 or 絶対無理. */
export function ambiguousKanjiLine(text: string): boolean {
  if (/[:：]/.test(text)) return false; // a speaker's name, as Chinese files write it
  const letters = [...text.replace(/[\p{P}\p{S}\p{Z}\s]/gu, '')];
  return letters.length <= MOST_KANJI && !letters.some((letter) => CHINESE_ONLY.has(letter));
}

const isChinese = ({ lang }: ScriptLine) => lang === 'zh';
const isJapanese = ({ lang }: ScriptLine) => lang === 'ja';
const isOther = ({ lang }: ScriptLine) => isOtherScript(lang);

/** The Chinese half, and the one beside it. */
function splitGroups(
  groups: readonly LineGroup[],
  isPartner: (line: ScriptLine) => boolean,
): readonly LanguageHalf[] {
  // Chinese alone is a sign or a note of the translator.
  const pairs = groups.filter(({ lines }) => lines.some(isPartner));
  const partners = pairs.flatMap(({ lines }) => lines.filter(isPartner));
  const lang = isPartner === isJapanese ? 'ja' : guessLatinLanguage(partners);
  return [
    halfOf('zh', pairs, ({ lines }) => lines.filter(isChinese)),
    halfOf(lang, pairs, ({ lines }) => lines.filter(isPartner)),
  ];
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

/** The halves of a file in Chinese and another language. */
export function splitFromChinese(cues: readonly Cue[]): readonly LanguageHalf[] {
  const groups = groupCuesByTime(cues);
  const lines = groups.flatMap((group) => group.lines);
  // A greeting or a song in Japanese makes no Japanese film.
  if (lines.filter(isJapanese).length * 2 < lines.filter(isOther).length) {
    return splitGroups(groups, isOther);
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
  return splitGroups(settled, isJapanese);
}
