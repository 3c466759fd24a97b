/*
 * Times the compiled built-in rules over Japanese sample lines: all together, with ten times the
 * lines, and pattern by pattern. The lines are tokenized in `sampleLines` before any clock starts,
 * so only the work of the rules counts.
 */
import { tokenizeLine } from '../../src/text/analyser';
import { builtinChecks } from '../../src/text/rules/builtin';
import { compileRules } from '../../src/text/rules/compile';
import { findRuleHits, findSubtextHits } from '../../src/text/rules/findHits';
import { styleTags } from '../../src/text/rules/lineStyle';
import type { Token } from '../../src/text/token';
import { type Measurement, median } from '../measurement';
import { nodeAnalyser } from '../nodeAnalyser';

const LINES = 1000;
const ROUNDS = 9;

const rules = compileRules(builtinChecks);

const SPEECH = [
  'ていうか、昨日どこ行ってたの？',
  'ごめん、寝ちゃっててさ、電話気づかなかったんだよね',
  'だから早く起きなきゃだめだって言ったじゃん',
  '明日の会議は午後三時から始まりますので、遅れないようにお願いします。',
  'マジすげえな、お前。そんなの見たことねえよ',
  '彼は何も言わずに部屋を出て行った。',
  'あの店、めっちゃうまいらしいで、知らんけど',
  '考えておきますけど、その日はちょっと…',
  'そうじゃのう、わしにも分からんわい',
  'お客様、少々お待ちください。ただいま確認いたします。',
];

interface SampleLine {
  readonly text: string;
  readonly tokens: readonly Token[];
}

async function sampleLines(count: number): Promise<SampleLine[]> {
  const analyser = await nodeAnalyser();
  const samples = SPEECH.map((text) => ({ text, tokens: tokenizeLine(analyser, text) }));
  return Array.from({ length: count }, (_, index) => samples[index % samples.length] as SampleLine);
}

function annotate(lines: readonly SampleLine[]): number {
  const start = performance.now();
  for (const { text, tokens } of lines) {
    // Comes first because `styleTags` needs the hits.
    const { hits } = findRuleHits(tokens, rules, text);
    findSubtextHits(tokens, rules, text);
    styleTags(tokens, rules, text, hits);
  }
  return performance.now() - start;
}

/** Each pattern alone over all lines; the slowest one is named. */
function slowestPattern(lines: readonly SampleLine[]): number {
  let slowest = { id: '', ms: 0 };
  for (const { id, re } of [...rules.rules, ...rules.subtextRules, ...rules.styleRules]) {
    // A rule without a pattern of its own has nothing to time here.
    if (!re) continue;
    const start = performance.now();
    // `matchAll` finds its matches only as they are asked for, so the empty loop is what makes the
    // search run to the end of the line.
    for (const { text } of lines) for (const _ of text.matchAll(re));
    const ms = performance.now() - start;
    if (ms > slowest.ms) slowest = { id, ms };
  }
  console.log(`  slowest pattern: ${slowest.id}`);
  return slowest.ms;
}

export const measurements: readonly Measurement[] = [
  {
    name: `all rules over ${LINES} tokenized lines`,
    unit: 'ms',
    atMost: 300,
    async measure() {
      const lines = await sampleLines(LINES);
      return median(ROUNDS, () => annotate(lines));
    },
  },
  {
    name: 'ten times as many lines against ten times the time',
    unit: '×',
    atMost: 1.3,
    async measure() {
      const [few, many] = [await sampleLines(LINES), await sampleLines(10 * LINES)];
      // A pass to warm up: otherwise the small runs, which come first, would carry the cost of
      // starting and make the large one look better.
      annotate(few);
      return median(3, () => {
        // Ten runs over 1,000 lines cover as much as one over 10,000, so steady growth gives about
        // 1. With 200 ms for the small ones together, the large one may take 260.
        const small = Array.from({ length: 10 }, () => annotate(few));
        return annotate(many) / small.reduce((sum, ms) => sum + ms);
      });
    },
  },
  {
    name: `the slowest single pattern over ${LINES} lines`,
    unit: 'ms',
    atMost: 30,
    async measure() {
      const lines = await sampleLines(LINES);
      // The first round only warms up the patterns and its time is dropped, though it prints its
      // slowest one too.
      slowestPattern(lines);
      return slowestPattern(lines);
    },
  },
];
