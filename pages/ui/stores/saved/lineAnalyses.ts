import { useEffect, useMemo } from 'react';
import { createObservable, type Observable } from '../../../../src/state/observable';
import {
  annotateSavedLines,
  type LineAnnotations,
  type LooseLine,
} from '../../../../src/text/annotation';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { useObservable } from '../../kit';

/** So many lines are analysed at once that nobody feels it. */
const BATCH = 24;
const RETRY_MS = 5000;
/** Lines that fail so often in a row are given up. */
const MOST_TRIES = 3;

interface Known {
  /** By the text of the line. Null where there is nothing to say about it. */
  readonly byText: ReadonlyMap<string, CueAnalysis | null>;
  readonly colors: LineAnnotations['colors'];
}

/** Analyses of lines outside their episodes. Each text is analysed once in the life of the page. */
export interface LineAnalyses extends Observable<Known> {
  /** Analyses those that aren't known yet, in their order. */
  want(lines: readonly LooseLine[]): void;
}

const canBeAnalysed = ({ text, lang = 'ja' }: LooseLine): boolean => Boolean(text) && lang === 'ja';

export function createLineAnalyses({
  annotate,
  rest,
}: {
  readonly annotate: (lines: readonly LooseLine[]) => Promise<LineAnnotations>;
  /** Lets the page do other things, at least for some milliseconds. */
  readonly rest: (ms: number) => Promise<void>;
}): LineAnalyses {
  const byText = new Map<string, CueAnalysis | null>();
  const known = createObservable<Known>({ byText, colors: {} });
  let wanted: readonly LooseLine[] = [];
  let isRunning = false;

  function nextBatch(): readonly LooseLine[] {
    wanted = wanted.filter(({ text = '' }) => !byText.has(text));
    const texts = new Set(wanted.slice(0, BATCH).map(({ text = '' }) => text));
    return [...texts].map((text) => ({ id: text, text }));
  }

  async function run() {
    isRunning = true;
    let tries = 0;
    for (let batch = nextBatch(); batch.length > 0; batch = nextBatch()) {
      await rest(0);
      try {
        const { byId, colors } = await annotate(batch);
        for (const { id } of batch) byText.set(id, byId.get(id) ?? null);
        known.set({ byText: new Map(byText), colors });
        tries = 0;
      } catch (error) {
        console.warn('[Tessaline] 收藏分析失败：', error);
        tries += 1;
        if (tries % MOST_TRIES === 0) for (const { id } of batch) byText.set(id, null);
        else await rest(RETRY_MS);
      }
    }
    isRunning = false;
  }

  return {
    get: known.get,
    subscribe: known.subscribe,
    want(lines) {
      const fresh = lines.filter((line) => canBeAnalysed(line) && !byText.has(line.text ?? ''));
      wanted = [...fresh, ...wanted];
      if (fresh.length > 0 && !isRunning) void run();
    },
  };
}

const rest = (ms: number) => new Promise<void>((resolve) => setTimeout(resolve, ms));
const analyses = createLineAnalyses({ annotate: annotateSavedLines, rest });

/** What is known of the lines so far. More comes while they are looked at. */
export function useSavedAnalyses(lines: readonly LooseLine[]): LineAnnotations {
  const { byText, colors } = useObservable(analyses);
  useEffect(() => analyses.want(lines), [lines]);
  return useMemo(() => {
    const byId = new Map<string, CueAnalysis>();
    for (const line of lines) {
      const analysis = canBeAnalysed(line) && byText.get(line.text ?? '');
      if (analysis) byId.set(line.id, analysis);
    }
    return { byId, colors };
  }, [lines, byText, colors]);
}
