/*
 * Turns Chinese interface texts into another language by means of phrase tables.
 * `createEnConverter` merges the tables once and returns a function with its own cache. Captured
 * texts and the pieces between separators go through the same `lookup` as the whole text, so
 * composites are resolved recursively. Inside, undefined stands for a text that nothing covers; it
 * becomes the unchanged text at the very end or, for a captured text, where the place is filled.
 */
import type { Converter } from './converters';
import { colonOf } from './interfaceLanguages';
import type { LocaleTable, PluralValue } from './localeTable';
import {
  capture,
  compilePattern,
  indexPatterns,
  isNumberName,
  type Pattern,
  PLACEHOLDER,
} from './pattern';

const CJK = /[\u3400-\u9fff]/;
const PATTERN_MAX_LEN = 400;
const CACHE_MAX = 4000;

type Separator = readonly [source: string, written: string];

function separatorsOf(locale: string): readonly Separator[] {
  const isJa = locale.toLowerCase().startsWith('ja');
  // The order is that of trying: a text is split at an earlier separator first, and its parts may
  // then be split at later ones.
  return [
    ['\n', '\n'],
    ['→', ' → '],
    [' · ', isJa ? '・' : ' · '],
    ['；', isJa ? '；' : locale.startsWith('fr') ? ' ; ' : '; '],
    ['、', isJa ? '、' : ', '],
    ['，', isJa ? '、' : ', '],
    ['：', colonOf(locale)],
    [' / ', ' / '],
  ];
}

/** They write the names of languages small within a sentence. */
const SMALL_LANGUAGE_NAMES = ['es', 'fr', 'it', 'pt-BR', 'ru', 'vi'];
const LANGUAGE_NAME =
  /^(?:日|英|韩|法|德|俄|泰|西班牙|意大利|葡萄牙|荷兰|瑞典|拉丁|越南|印尼|阿拉伯|印地|孟加拉|中|简体中|繁体中)[文语]$/;
/**
 * Tested on the template before the place. `Sin subtítulos en ` fits, so `Japonés` becomes
 * `japonés`; at the start of a template there is nothing before it and the capital stays.
 */
const WITHIN_SENTENCE = /[\p{L}\p{N},:(] ?$/u;

const pickOther = (value: string | PluralValue) =>
  typeof value === 'string' ? value : value.other;

/** Whether a "）" closes a "（" that stands before the text: two composites were taken for one. */
function crossesBracket(text: string): boolean {
  // In `听 3 遍（字幕）→听 2 遍（练习）` the key `听 {n} 遍（{s}）` would capture `字幕）→听 2 遍（练习`, where the first
  // bracket takes the count to -1.
  let open = 0;
  for (const char of text) {
    if (char === '（') open++;
    else if (char === '）' && --open < 0) return true;
  }
  return false;
}

function pluralRulesOf(locale: string): Intl.PluralRules | undefined {
  try {
    return new Intl.PluralRules(locale);
  } catch {
    return undefined;
  }
}

/**
 * Looks texts up in `tables`: whole, then against keys with placeholders, then piece by piece
 * between separators. What no entry covers comes back unchanged.
 */
export function createEnConverter(tables: readonly LocaleTable[], locale = 'en'): Converter {
  const exact = new Map<string, string | PluralValue>();
  const patterns: Pattern[] = [];
  for (const table of tables) {
    for (const [key, value] of Object.entries(table)) {
      // The first table with a key wins, for its pattern too.
      if (exact.has(key)) continue;
      // Keys with places are entered here as well, so the unfilled text `{n} 分钟前` is found whole
      // and keeps its place.
      exact.set(key, value);
      const pattern = compilePattern(key, value);
      if (pattern) patterns.push(pattern);
    }
  }
  const patternsFor = indexPatterns(patterns);
  const separators = separatorsOf(locale);
  const writesSmall = SMALL_LANGUAGE_NAMES.includes(locale);
  // Holds undefined for texts that nothing covers, so that they are not searched for again.
  const cache = new Map<string, string | undefined>();
  // Null until the first plural is needed; undefined when the locale has no rules.
  let pluralRules: Intl.PluralRules | undefined | null = null;

  function pickPlural(value: PluralValue, capture: string | undefined): string {
    if (capture === undefined) return value.other;
    // `Number` does not read U+2212 as a minus. `1.0` counts as 1 here, though the text still
    // shows `1.0`.
    const count = Number(capture.replace('\u2212', '-'));
    if (!Number.isFinite(count)) return value.other;
    if (pluralRules === null) pluralRules = pluralRulesOf(locale);
    const category = pluralRules ? pluralRules.select(count) : count === 1 ? 'one' : 'other';
    return (value as Partial<Record<Intl.LDMLPluralRule, string>>)[category] ?? value.other;
  }

  function fill(pattern: Pattern, captures: readonly string[]): string {
    const { names, value } = pattern;
    const captureOf = (name: string) => captures[names.indexOf(name)];
    // With several numbers, the first in the key decides the form.
    const counted = names.find(isNumberName);
    const template =
      typeof value === 'string' ? value : pickPlural(value, counted && captureOf(counted));
    // A function as replacement keeps a `$` in a captured text literal, and what it inserts is not
    // searched for places again.
    return template.replace(PLACEHOLDER, (whole, name: string, at: number) => {
      const capture = captureOf(name);
      if (capture === undefined) return whole;
      if (isNumberName(name)) return capture;
      const text = lookup(capture) ?? capture;
      const isSmall =
        writesSmall && LANGUAGE_NAME.test(capture) && WITHIN_SENTENCE.test(template.slice(0, at));
      return isSmall ? text.charAt(0).toLowerCase() + text.slice(1) : text;
    });
  }

  /** "不是日语" says something of the interface's own; "不是我.srt" is somebody's file. */
  const isByChance = ({ names, isSlight }: Pattern, captures: readonly string[]) =>
    isSlight &&
    names.some((name, index) => !isNumberName(name) && lookup(captures[index] ?? '') === undefined);

  function matchPattern(core: string): string | undefined {
    for (const pattern of patternsFor(core)) {
      const captures = capture(pattern, core);
      // A rejected capture leads to the next pattern, not to another division of the text by the
      // same one.
      if (!captures || captures.some(crossesBracket) || isByChance(pattern, captures)) continue;
      return fill(pattern, captures);
    }
    return undefined;
  }

  function joinParts(parts: readonly string[], written: string): string | undefined {
    if (parts.every((part) => part === '')) return undefined;
    const converted: string[] = [];
    for (const part of parts) {
      const result = part === '' ? '' : lookup(part);
      // One uncovered part gives up the whole split, so that no half-converted text is shown.
      if (result === undefined) return undefined;
      converted.push(result);
    }
    const joined = converted.join(written);
    // `设置：` ends in an empty part, and the space written after the colon would be left hanging.
    return parts.at(-1) === '' ? joined.trimEnd() : joined;
  }

  function matchSegments(core: string): string | undefined {
    for (const [separator, written] of separators) {
      const first = core.indexOf(separator);
      if (first < 0) continue;
      const parts = core.split(separator).map((part) => part.trim());
      let result = joinParts(parts, written);
      // An entry may contain a colon itself: `设置：长音 ー：用减号` fails in three parts but succeeds when
      // split at its first colon only.
      if (result === undefined && separator === '：') {
        result = joinParts([core.slice(0, first).trim(), core.slice(first + 1).trim()], written);
      }
      if (result !== undefined) return result;
    }
    return undefined;
  }

  function convertCore(core: string): string | undefined {
    const value = exact.get(core);
    if (value !== undefined) return pickOther(value);
    // Whole keys are found at any length; a longer text is neither matched nor split.
    if (core.length > PATTERN_MAX_LEN) return undefined;
    return matchPattern(core) ?? matchSegments(core);
  }

  /** The converted text, or undefined when nothing covers it. */
  function lookup(text: string): string | undefined {
    // Text without an ideograph counts as covered, so numbers, Latin names and kana do not make a
    // composite fail.
    if (!CJK.test(text)) return text;
    const cached = cache.get(text);
    if (cached !== undefined || cache.has(text)) return cached;
    const core = text.trim();
    let result = convertCore(core);
    // Puts back the white space that was trimmed off: `  暂停 ` becomes `  Pause `.
    if (result !== undefined && core.length < text.length) {
      const start = text.indexOf(core);
      result = text.slice(0, start) + result + text.slice(start + core.length);
    }
    if (cache.size >= CACHE_MAX) cache.clear();
    cache.set(text, result);
    return result;
  }

  return (text) => lookup(text) ?? text;
}
