import type { Cue } from '../cue';
import { detectScript, type ScriptClass } from './scripts';

export interface AssLine extends Omit<Cue, 'index'> {
  /** Stands at a spot of the picture, as signs do. */
  readonly isPlaced: boolean;
}

/** Lines in kanji alone are rarer than this in Japanese, and commoner where Chinese stands beside it. */
const KANJI_SHARE = 0.2;

/** Tells the script of this file's lines. */
function scriptsOf(lines: readonly AssLine[]): (line: AssLine) => ScriptClass {
  const scripts = new Map(lines.map((line) => [line, detectScript(line.text)]));
  const count = (wanted: ScriptClass) =>
    [...scripts.values()].filter((script) => script === wanted).length;
  const isKanji = count('zh') < count('ja') * KANJI_SHARE;
  return (line) => {
    const script = scripts.get(line) ?? 'none';
    return script === 'zh' && isKanji ? 'ja' : script;
  };
}

/**
 * A sign that is seen while somebody speaks would take the place of what is said. Where a file places
 * all its lines, or those of one language, they stay.
 */
export function withoutSigns(lines: readonly AssLine[]): readonly AssLine[] {
  const signs = lines.filter(({ isPlaced }) => isPlaced);
  if (signs.length === 0) return lines;
  const scriptOf = scriptsOf(lines);
  const spoken = lines.filter(({ isPlaced }) => !isPlaced).toSorted((a, b) => a.begin - b.begin);
  /** How long people speak who began before the sign goes. */
  const spokenUntil = new Map<ScriptClass, number>();
  const hidden = new Set<AssLine>();
  let next = 0;
  for (const sign of signs.toSorted((a, b) => a.end - b.end)) {
    for (let line = spoken[next]; line && line.begin < sign.end; line = spoken[++next]) {
      const script = scriptOf(line);
      spokenUntil.set(script, Math.max(line.end, spokenUntil.get(script) ?? 0));
    }
    if ((spokenUntil.get(scriptOf(sign)) ?? 0) > sign.begin) hidden.add(sign);
  }
  return lines.filter((line) => !hidden.has(line));
}
