/*
 * Checks how hits are found in lines split by the real analyser, and how macros expand. The
 * analyser is loaded once and shared; `find` compiles the given rules anew for each call and
 * shortens each hit to its rule and its range, with the end exclusive.
 */
import { beforeAll, expect, test } from 'vitest';
import { nodeAnalyser } from '../../../tools/nodeAnalyser';
import { type JapaneseAnalyser, tokenizeLine } from '../analyser';
import { compileRules, expandMacros } from './compile';
import { findRuleHits } from './findHits';
import { collectKanaPhrases } from './namesInKana';
import type { Rule } from './rulesDocument';

let analyser: JapaneseAnalyser;
beforeAll(async () => {
  analyser = await nodeAnalyser();
});

const rule = (id: string, re: string, more?: Partial<Rule>): Rule => ({
  id,
  cat: 'test',
  re,
  to: 'x',
  unit: 'any',
  ...more,
});

/**
 * The rules come as a bare list, so there are no macros or categories here.
 */
const find = (text: string, rules: readonly Rule[], names?: readonly string[]) =>
  findRuleHits(tokenizeLine(analyser, text), compileRules(rules), text, { names }).hits.map(
    (hit) => `${hit.ruleId} ${hit.start}-${hit.end}`,
  );

// Rule a takes べちゃ at 1-4. Rule b then loses 食べ at 0-2 and ちゃ at 2-4 to the overlap, but keeps う
// and the second ちゃ.
test('an earlier rule wins an overlap; the later one still finds the rest', () => {
  const rules = [rule('a', 'べちゃ'), rule('b', '食べ|ちゃ|う')];
  expect(find('食べちゃう、ちゃ', rules)).toEqual(['a 1-4', 'b 4-5', 'b 6-8']);
});

test('a refused match does not hide one that begins a letter later', () => {
  const rules = [rule('a', '.本', { guard: { xpos: ['名詞'], tokenStart: true } })];
  expect(find('の日本', rules)).toEqual(['a 1-3']);
});

test('words inside brackets do not count as neighbours', () => {
  const rules = [rule('a', 'だ', { guard: { prevXpos: ['名詞'] } })];
  expect(find('猫（ねこ）だ', rules)).toEqual(['a 5-6']);
});

test('names joined by a dot hold no casual speech, in other lines of the episode either', () => {
  const line = 'マジカ・ガチエルだ';
  const names = collectKanaPhrases([{ tokens: tokenizeLine(analyser, line), text: line }]);
  const rules = [rule('a', 'マジ|ガチ')];
  expect(find(line, rules)).toEqual([]);
  expect(find('ガチエルが来た', rules)).toEqual(['a 0-2']);
  expect(find('ガチエルが来た', rules, names)).toEqual([]);
});

// Five passes turn {A} into {F}; a sixth would be needed to reach f.
test('macros nest five levels deep', () => {
  const macros = { A: '{B}', B: '{C}', C: '{D}', D: '{E}', E: '{F}', F: 'f' };
  expect(expandMacros('{A}{X}', macros)).toBe('{F}{X}');
});
