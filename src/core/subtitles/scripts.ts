// The first one that a line has any letter of: one kana makes it Japanese.
const SCRIPTS = [
  ['ja', /[\u3041-\u3096\u30a1-\u30fa\u30fc\u31f0-\u31ff\uff66-\uff9d]/],
  ['ko', /[\uac00-\ud7a3\u1100-\u11ff\u3130-\u318f]/],
  ['th', /[\u0e00-\u0e7f]/],
  ['ar', /[\u0600-\u06ff\u0750-\u077f\ufb50-\ufdff\ufe70-\ufeff]/],
  ['hi', /[\u0900-\u097f]/],
  ['bn', /[\u0980-\u09ff]/],
  ['ru', /[\u0400-\u04ff]/],
  ['zh', /\p{Script=Han}/u],
  ['latin', /[A-Za-z]/],
] as const;

/** The language that a line's letters tell, or their script where several share it. */
export type ScriptClass = (typeof SCRIPTS)[number][0] | 'none';

export const detectScript = (line: string): ScriptClass =>
  SCRIPTS.find(([, letters]) => letters.test(line))?.[0] ?? 'none';

export const hasScript = (lang: ScriptClass, line: string): boolean =>
  SCRIPTS.some(([id, letters]) => id === lang && letters.test(line));
