import type { Cue } from '../../core/cue';
import { commonHanzi } from '../../textEncoding';
import { isOtherScript, type SingleLanguage } from './fileLanguage';
import { joinLines } from './joinLines';
import { guessLatinLanguage } from './latinLanguages';
import { groupCuesByTime, type LineGroup, type ScriptClass, type ScriptLine } from './scripts';

/** One language of a file; it has no cue where the file has no line in it. */
export interface LanguageHalf {
  readonly lang: SingleLanguage;
  readonly cues: readonly Cue[];
}

const MOST_KANJI = 8;
const CHINESE_ONLY = new Set(commonHanzi.chineseOnly);

/** Whether a line without kana may be Japanese all the same, like 了解 or 絶対無理. */
export function ambiguousKanjiLine(text: string): boolean {
  if (/[:：]/.test(text)) return false; // a speaker's name, as Chinese files write it
  const letters = [...text.replace(/[\p{P}\p{S}\p{Z}\s]/gu, '')];
  return letters.length <= MOST_KANJI && !letters.some((letter) => CHINESE_ONLY.has(letter));
}

type Test = (line: ScriptLine) => boolean;

const halfOf = (groups: readonly LineGroup[], isIts: Test): readonly Cue[] =>
  groups
    .map((group) => ({ ...group, lines: group.lines.filter(isIts) }))
    .filter(({ lines }) => lines.length > 0)
    .map(({ begin, end, lines }, index) => ({ index, begin, end, ...joinLines(lines) }));

const isChinese = ({ lang }: ScriptLine) => lang === 'zh';
const isJapanese = ({ lang }: ScriptLine) => lang === 'ja';
const isOther = ({ lang }: ScriptLine) => isOtherScript(lang);

/** Most files keep to one order, which tells what a line without kana is. */
function isJapaneseFirst(groups: readonly LineGroup[]): boolean {
  let balance = 0;
  for (const { lines } of groups) {
    const [ja, zh] = [lines.findIndex(isJapanese), lines.findIndex(isChinese)];
    if (ja >= 0 && zh >= 0) balance += ja < zh ? 1 : -1;
  }
  return balance > 0;
}

/** Chinese comes first: that is what most of these files are made for. */
function withChinese(
  lang: SingleLanguage,
  groups: readonly LineGroup[],
  isPartner: Test,
): readonly LanguageHalf[] {
  // Chinese alone is a sign or a note of the translator.
  const pairs = groups.filter(({ lines }) => lines.some(isPartner));
  return [
    { lang: 'zh', cues: halfOf(pairs, isChinese) },
    { lang, cues: halfOf(pairs, isPartner) },
  ];
}

function splitJapaneseChinese(groups: readonly LineGroup[]): readonly LanguageHalf[] {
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
  return withChinese('ja', settled, isJapanese);
}

/** The halves of a file in two languages. */
export function splitLanguages(cues: readonly Cue[]): readonly LanguageHalf[] {
  const groups = groupCuesByTime(cues);
  const lines = groups.flatMap((group) => group.lines);
  const byScript = Map.groupBy(lines, ({ lang }) => lang);
  const countOf = (script: ScriptClass) => byScript.get(script)?.length ?? 0;
  const [first, second] = [...byScript.keys()]
    .filter((script) => script !== 'zh' && script !== 'none')
    .sort((a, b) => countOf(b) - countOf(a));

  if (first && second && countOf('zh') * 2 < countOf(second)) {
    return [first, second].map((script) => {
      // Japanese without kana looks Chinese.
      const isIts: Test = ({ lang }) => lang === script || (script === 'ja' && lang === 'zh');
      const half = halfOf(groups, isIts);
      return { lang: script === 'ja' ? 'ja' : guessLatinLanguage(half), cues: half };
    });
  }
  // A greeting or a song in Japanese makes no Japanese film.
  if (countOf('ja') * 2 >= lines.filter(isOther).length) return splitJapaneseChinese(groups);
  return withChinese(guessLatinLanguage(halfOf(groups, isOther)), groups, isOther);
}
