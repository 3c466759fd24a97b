import { useEffect, useState } from 'react';
import { annotateSavedLines } from '../../../src/text/annotation';
import type { CueAnalysis } from '../../../src/text/cueAnalysis';

const ANALYSIS_WAIT_MS = 300;

/** The words of a text, once it hasn't changed for a moment. */
export function useTextAnalysis(text: string, lang: string): CueAnalysis | null {
  const [found, setFound] = useState<{ text: string; analysis: CueAnalysis } | null>(null);
  useEffect(() => {
    const line = text.trim();
    if (!line) return;
    let isCurrent = true;
    const timer = setTimeout(async () => {
      try {
        const { byId } = await annotateSavedLines([{ id: 'card', text: line, lang }]);
        const analysis = byId.get('card');
        if (isCurrent && analysis?.blocks.length) setFound({ text: line, analysis });
      } catch (error) {
        console.warn('[Tessaline] 卡片的句子没分析出来：', error);
      }
    }, ANALYSIS_WAIT_MS);
    return () => {
      isCurrent = false;
      clearTimeout(timer);
    };
  }, [text, lang]);
  return found?.text === text.trim() ? found.analysis : null;
}
