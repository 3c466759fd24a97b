/*
 * Drives the analysis queue with a fake annotator and a rest that ends at once, so that retries
 * and pauses take no real time. The batches and the number of calls show what was asked for, and
 * when a text is asked for again.
 */
import { expect, test, vi } from 'vitest';
import type { LooseLine } from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { createLineAnalyses } from './savedLineAnalyses';

const linesOf = (count: number, prefix = '') =>
  Array.from({ length: count }, (_, index) => ({ id: `${index}`, text: `${prefix}${index}` }));

test('every text is analysed once, in small batches, the latest wish first', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const batches: string[][] = [];
  let isOffline = true;
  const analyses = createLineAnalyses({
    rest: async () => {},
    async annotate(lines: readonly LooseLine[]) {
      if (isOffline) {
        isOffline = false;
        throw new Error('offline');
      }
      batches.push(lines.map(({ text = '' }) => text));
      return { byId: new Map(lines.map(({ id }) => [id, {} as CueAnalysis])), colors: {} };
    },
  });
  analyses.want([...linesOf(50), { id: 'en', text: 'an', lang: 'en' }, { id: 'none' }]);
  // This comes while the first run still rests, before it has cut a batch, so its lines go to the
  // front and the repeated 50 are not queued twice.
  analyses.want([...linesOf(1, 'chosen '), ...linesOf(50)]);
  // 50 numbered texts and one chosen make 51, cut as 24, 24 and 3; the English line and the one
  // without text are dropped. The batch that failed offline is tried again whole.
  await vi.waitFor(() => expect(analyses.get().byText.size).toBe(51));
  expect([batches[0]?.[0], ...batches.map(({ length }) => length)]).toEqual([
    ...['chosen 0', 24, 24, 3],
  ]);
});

test('what lacks its explanations, or failed, is analysed again when it is next looked at', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const answers = [Error, Error, Error, { lacksNotes: true }, { lacksNotes: false }];
  const annotate = vi.fn(async () => {
    const answer = answers.shift();
    if (answer === Error) throw new Error('offline');
    return { byId: new Map(), colors: {}, ...answer };
  });
  const analyses = createLineAnalyses({ rest: async () => {}, annotate });
  // Three failures use up the first wish. The fourth answer lacks notes, so its text is forgotten
  // after the pause; the fifth is complete, and the last wish calls nothing.
  for (const calls of [3, 4, 5, 5]) {
    analyses.want(linesOf(1));
    await new Promise((resolve) => setTimeout(resolve, 5));
    expect(annotate).toHaveBeenCalledTimes(calls);
  }
});
