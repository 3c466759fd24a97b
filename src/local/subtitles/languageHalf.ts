import type { Cue } from '../../core/cue';
import { mergeParenRuby, type ScriptClass } from '../../core/subtitles';
import { joinLines } from './joinRows';
import type { LatinLang } from './latinLanguages';
import type { LineGroup, ScriptLine } from './lineGroups';

/** What a text can be written in. Both kinds of Chinese are one. */
export type TextLanguage = Exclude<ScriptClass, 'latin' | 'none'> | LatinLang;

/** The lines of one language, from a file in two. */
export interface LanguageHalf {
  readonly lang: TextLanguage | 'unknown';
  readonly cues: readonly Cue[];
}

/** A cue for each group that has lines of the half. */
export function halfOf(
  lang: LanguageHalf['lang'],
  groups: readonly LineGroup[],
  linesOf: (group: LineGroup) => readonly ScriptLine[],
): LanguageHalf {
  const lines = groups.flatMap((group) => {
    const own = linesOf(group);
    return own.length === 0 ? [] : [{ begin: group.begin, end: group.end, ...joinLines(own) }];
  });
  const cues = lines.map((line, index) => ({
    index,
    ...line,
    ...(lang === 'ja' && mergeParenRuby(line.text, line.ruby)),
  }));
  return { lang, cues };
}
