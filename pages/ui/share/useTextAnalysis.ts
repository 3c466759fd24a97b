/*
 * Analyses the typed line as a batch of one through the annotation of saved lines, and gives null
 * as long as there is no result with words.
 */
import { annotateSavedLines } from '../../../src/text/annotation';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';
import { useLoaded } from '../kit';

const ANALYSIS_WAIT_MS = 300;

/** The words of a text, once it hasn't changed for a moment. */
export function useTextAnalysis(text: string, lang: string): CueAnalysis | null {
  const line = text.trim();
  const analysis = useLoaded(
    async () => {
      if (!line) return undefined;
      // The id is made up: it only serves to find the one result again.
      const { byId } = await annotateSavedLines([{ id: 'card', text: line, lang }]);
      const found = byId.get('card');
      // A result without blocks counts as none, so callers needn't check for empty analyses.
      return found?.blocks.length ? found : undefined;
    },
    [line, lang],
    { of: line, waitMs: ANALYSIS_WAIT_MS, problem: '[Tessaline] 卡片的句子没分析出来：' },
  );
  return analysis ?? null;
}
