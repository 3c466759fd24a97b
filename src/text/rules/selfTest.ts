// no-i18n: Japanese sample sentences

import { compileRules } from './compile';
import { findRuleHits, findSubtextHits } from './findHits';
import type { RulesChecks } from './rulesDocument';
import { RulesRejected } from './rulesRejected';

/** Everyday lines of the kinds that rules are about. */
const RULES_SAMPLE_SENTENCES: readonly string[] = [
  '早く行かなきゃ遅刻しちゃうよ',
  '宿題やらなくちゃ',
  'そりゃ無理だよ',
  'もう全部食べちゃった',
  '死んじゃうかと思った',
  '忘れないうちに言っとくね',
  '何してんの、こんなとこで',
  'ここからじゃ富士山見れないよ',
  'こんなにたくさん食べれる？',
  '朝早く起きれなかった',
  'マジすげえな、お前',
  'やべえ、財布忘れた',
  'うるせえな、黙ってろ',
  '痛っ、足踏まないでよ',
  'すいません、通してください',
  'さっきも言ったじゃん',
  '名前なんだっけ',
  'だって知らなかったんだもん',
  'ていうか、誰なの',
  'あの二人、別れたんだって',
  '一人でできるもん',
  '負けるもんか',
  '超うまいんだけど、この店',
  'ぶっちゃけ、どう思う？',
  'それ、めっちゃウケる',
  'なんでやねん、ほんまに',
  'そんなん知らんやん',
  '一緒に行くやろ？',
  'てめえ、ふざけんなよ',
  '貴様、何者だ',
  'くそっ、また負けた',
  '行けたら行くね',
  'その日はちょっと…',
  'また今度ね',
  '前向きに検討いたします',
];

const BUDGET_MS = 1000;
const MIN_HITS = 10;

/**
 * Runs a new rules document over the samples, without tokens. Fails with `RulesRejected` when it
 * finds next to nothing or takes too long. A pattern that never ends is stopped from outside: see
 * `selfTestInWorker`.
 */
export function selfTestRules(
  checks: RulesChecks,
  {
    budgetMs = BUDGET_MS,
    minHits = MIN_HITS,
    now = () => performance.now(),
  }: { budgetMs?: number; minHits?: number; now?: () => number } = {},
): void {
  const compiled = compileRules(checks);
  const start = now();
  let hits = 0;
  for (const sentence of RULES_SAMPLE_SENTENCES) {
    hits += findRuleHits([], compiled, sentence).hits.length;
    hits += findSubtextHits([], compiled, sentence).length;
  }
  const elapsedMs = now() - start;
  if (elapsedMs > budgetMs) throw tooSlow(elapsedMs);
  if (hits < minHits) throw new RulesRejected(`样句命中太少（${hits} 条）`);
}

export const tooSlow = (elapsedMs: number) =>
  new RulesRejected(`样句跑得太慢（${Math.round(elapsedMs)} 毫秒）`);
