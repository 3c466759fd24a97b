/*
 * Checks an unknown value step by step until it can be used as a rules document, and throws
 * `RulesRejected` at the first fault. `validateChecks` looks at the outer shape, searches the
 * whole tree for explaining texts, then goes through the rules one by one and compiles them at the
 * end. The order matters: later steps rely on what earlier ones have proved, and the messages name
 * the rule by an id that was checked first. The document is returned as it came, neither copied
 * nor changed.
 */
import { isRecord, isText, optional } from '../../outsideData/checks';
import { messageOf } from '../../outsideData/messageOf';
import { compileRules } from './compile';
import type { RulesChecks } from './rulesDocument';
import { RulesRejected } from './rulesRejected';

/** Texts that explain a rule. They reach the pages by another way, never inside a rules file. */
const NOTE_FIELDS: readonly string[] = [
  'written',
  'writtenMap',
  'mean',
  'origin',
  'feel',
  'ex',
  'gist',
  'scene',
  'listen',
  'reply',
  '_note',
  '_about',
];

/**
 * Typed as `unknown[]` so that `includes` takes a value that is not yet checked. A new unit or
 * special has to be added here too, or files that use it are refused.
 */
const UNITS: readonly unknown[] = ['word', 'prefix', 'ending', 'any'];
const SPECIALS: readonly unknown[] = [
  'ra-nuki',
  'append',
  'append-u',
  'adj-stem-tsu',
  'stem-map',
  'n-verb',
];

/**
 * The guard keys are sorted by the type of their value: lists of strings, pattern strings, and
 * booleans. A key in none of the three is refused by `checkGuard`.
 */
const GUARD_LISTS: readonly string[] = [
  'xpos',
  'xposNot',
  'xposHas',
  'tokenText',
  'prevXpos',
  'prevXposNot',
  'prevConj',
  'nextXpos',
];
const GUARD_PATTERNS: readonly string[] = ['lemmaRe', 'prevLemmaNot', 'nextLemmaNot', 'textNot'];
const GUARD_FLAGS: readonly string[] = ['tokenStart', 'outsideStem'];

type Fields = Record<string, unknown>;

const isTextOrAbsent = optional(isText);

/**
 * `asserts ok` lets the compiler narrow the type after each call, so `check(isRecord(x), …)` makes
 * the fields of `x` readable below it.
 */
function check(ok: boolean, message: string): asserts ok {
  if (!ok) throw new RulesRejected(message);
}

/** Checks a downloaded rules document from end to end. Fails with `RulesRejected`. */
export function validateChecks(document: unknown): RulesChecks {
  check(isRecord(document), '检查点不是对象');
  check(Number.isInteger(document.version), '检查点缺少版本号');
  const { categories, macros, rules, styleRules } = document;
  check(isRecord(categories) && Object.keys(categories).length > 0, '检查点缺少类别表');
  for (const [cat, category] of Object.entries(categories)) {
    const isCategory = isRecord(category) && isText(category.label) && isText(category.desc);
    check(isCategory, `类别 ${cat} 的字段不对`);
  }
  check(macros === undefined || isRecord(macros), '检查点的宏不是对象');
  // Runs over the whole document before the single rules, so a note inside a rule is reported with
  // its place, such as `检查点.rules[0]`.
  refuseNotes(document, '检查点');

  check(Array.isArray(rules), '检查点缺少规则');
  // Shared by all calls of `checkRule`, which is how a repeated id is noticed.
  const ids = new Set<string>();
  for (const rule of rules as unknown[]) checkRule(rule, ids, categories);

  check(styleRules === undefined || Array.isArray(styleRules), '检查点的风格规则不是数组');
  for (const rule of (styleRules ?? []) as unknown[]) checkStyleRule(rule);

  const checks = document as unknown as RulesChecks;
  try {
    // Comes last, when the fields have the expected types. The result is not kept: the call is
    // there to bring out faults such as the pattern `(`, which is a string but no valid
    // expression.
    compileRules(checks);
  } catch (error) {
    throw new RulesRejected(`规则编译不了：${messageOf(error)}`);
  }
  return checks;
}

/**
 * Goes down through arrays and objects and builds the path for the message on the way.
 */
function refuseNotes(value: unknown, path: string): void {
  if (Array.isArray(value)) {
    value.forEach((item, index) => {
      refuseNotes(item, `${path}[${index}]`);
    });
  } else if (isRecord(value)) {
    for (const [key, item] of Object.entries(value)) {
      // Goes by the key alone, at any depth and whatever its value is. So a category or a `map`
      // entry must not be called `reply` or `ex` either.
      check(!NOTE_FIELDS.includes(key), `${path} 里带着不该发出来的字段 ${key}`);
      refuseNotes(item, `${path}.${key}`);
    }
  }
}

function checkRule(rule: unknown, ids: Set<string>, categories: Fields): void {
  check(isRecord(rule), '检查点里有不是对象的规则');
  const { id, cat, re, map, variants, subtext } = rule;
  // First, because the messages below quote the id.
  check(isText(id) && id !== '', '检查点里有规则缺编号');
  check(!ids.has(id), `规则编号重复：${id}`);
  ids.add(id);
  // `hasOwn` rather than `in`: a category named `toString` would otherwise be found on the
  // prototype.
  check(isText(cat) && Object.hasOwn(categories, cat), `规则 ${id} 的类别不在类别表里`);
  check(isText(re) && re !== '', `规则 ${id} 的 re 不是字符串`);
  check(isTextOrAbsent(rule.exclude), `规则 ${id} 的 exclude 不是字符串`);
  const isFlag = rule.retired === undefined || typeof rule.retired === 'boolean';
  check(isFlag, `规则 ${id} 的 retired 不是布尔值`);
  check(rule.unit === undefined || UNITS.includes(rule.unit), `规则 ${id} 的 unit 不认识`);
  check(
    rule.special === undefined || SPECIALS.includes(rule.special),
    `规则 ${id} 的 special 不认识`,
  );
  check(isTextOrAbsent(rule.to), `规则 ${id} 的 to 不是字符串`);
  check(
    map === undefined || (isRecord(map) && Object.values(map).every(isText)),
    `规则 ${id} 的 map 不是字符串表`,
  );
  checkGuard(rule.guard, `规则 ${id}`);

  check(variants === undefined || isRecord(variants), `规则 ${id} 的 variants 不是对象`);
  for (const [name, variant] of Object.entries(variants ?? {})) {
    check(isRecord(variant), `规则 ${id} 的变体 ${name} 不是对象`);
    for (const [key, value] of Object.entries(variant)) {
      // `toLabel` with a text is the one thing a variant may hold. `{ toLabel: 1 }` fails with the
      // same message as an unknown key.
      const isKnown = key === 'toLabel' && isText(value);
      check(isKnown, `规则 ${id} 的变体 ${name} 里带着不该发出来的字段 ${key}`);
    }
  }
  check(subtext === undefined || isRecord(subtext), `规则 ${id} 的 subtext 不是对象`);
  for (const [key, value] of Object.entries(subtext ?? {})) {
    // As with variants, one key is allowed: a numeric `priority`.
    const isKnown = key === 'priority' && typeof value === 'number';
    check(isKnown, `规则 ${id} 的 subtext 里带着不该发出来的字段 ${key}`);
  }
}

function checkStyleRule(rule: unknown): void {
  check(isRecord(rule) && isText(rule.id) && isText(rule.tag), '检查点里有字段不对的风格规则');
  // Unlike in `checkRule`, `re` may be absent here.
  check(isTextOrAbsent(rule.re), `风格规则 ${rule.id} 的 re 不是字符串`);
  checkGuard(rule.guard, `风格规则 ${rule.id}`);
}

function checkGuard(guard: unknown, label: string): void {
  // A rule without a guard is fine; `null` is not and fails on the next line.
  if (guard === undefined) return;
  check(isRecord(guard), `${label}：guard 不是对象`);
  for (const [key, value] of Object.entries(guard)) {
    if (GUARD_LISTS.includes(key)) {
      // An empty list passes, since `every` is true for it.
      const isList = Array.isArray(value) && value.every(isText);
      check(isList, `${label}：guard.${key} 应该是字符串数组`);
    } else if (GUARD_PATTERNS.includes(key)) {
      check(isText(value), `${label}：guard.${key} 应该是正则字符串`);
    } else if (GUARD_FLAGS.includes(key)) {
      check(typeof value === 'boolean', `${label}：guard.${key} 应该是布尔值`);
    } else {
      // A condition under an unknown name must not slip through unnoticed: `{ size: 1 }` refuses
      // the whole document.
      throw new RulesRejected(`${label}：guard 里有不认识的键 ${key}`);
    }
  }
}
