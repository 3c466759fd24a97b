import type { Bridge } from '../../../src/bridge/channels';
import type { SampleLine } from '../../../src/reader/records';
import { analyseInSteps } from '../cards';

/** How often a kind of colloquial expression is heard in the subscriptions. */
export interface ExpressionStat {
  readonly label: string;
  /** Its category's colour; may be empty. */
  readonly color: string;
  readonly count: number;
  /** Where it was found first. */
  readonly line: Pick<SampleLine, 'key' | 'ms'>;
}

/** Counts the expressions in the latest lines, by their short labels. */
export async function loadExpressionIndex(
  reader: Pick<Bridge['reader'], 'lineSample'>,
  langOf: (sourceKey: string) => string,
): Promise<readonly ExpressionStat[]> {
  const sample = await reader.lineSample();
  const stats = new Map<string, ExpressionStat>();
  const lines = sample.map(({ text, source }, index) => ({
    id: String(index),
    text,
    lang: langOf(source),
  }));
  for await (const { lines: step, byId, colors } of analyseInSteps(lines)) {
    for (const { id } of step) {
      const { key, ms } = sample[Number(id)] as SampleLine;
      for (const { cat, catShort, catLabel } of byId.get(id)?.hits ?? []) {
        const label = catShort || catLabel;
        const known = stats.get(label) ?? {
          label,
          color: colors[cat] ?? '',
          count: 0,
          line: { key, ms },
        };
        stats.set(label, { ...known, count: known.count + 1 });
      }
    }
  }
  return [...stats.values()];
}

/** Labels are written in Chinese, searches often in Japanese. */
// no-i18n: one letter in two ways
const plain = (label: string) => label.replaceAll('関', '关');

export const findExpression = (
  stats: readonly ExpressionStat[],
  query: string,
): ExpressionStat | undefined => stats.find(({ label }) => plain(label) === plain(query));
