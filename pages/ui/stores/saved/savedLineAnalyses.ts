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
/** So long the service asks for no explanations after it could not get them. */
const NOTES_PAUSE_MS = 300_000;

interface Known {
  /** By the text of the line. */
  readonly byText: ReadonlyMap<string, CueAnalysis>;
  readonly colors: LineAnnotations['colors'];
}

/** Analyses of lines outside their episodes. Each text is analysed once in the life of the page. */
export interface LineAnalyses extends Observable<Known> {
  /** Analyses those that aren't known yet, in their order. */
  want(lines: readonly LooseLine[]): void;
}

/** Its text, where it can be analysed. */
const japaneseOf = ({ text, lang = 'ja' }: LooseLine): string | undefined =>
  lang === 'ja' && text ? text : undefined;

export function createLineAnalyses({
  annotate,
  rest,
}: {
  readonly annotate: (lines: readonly LooseLine[]) => Promise<LineAnnotations>;
  /** Lets the page do other things, at least for some milliseconds. */
  readonly rest: (ms: number) => Promise<void>;
}): LineAnalyses {
  const byText = new Map<string, CueAnalysis>();
  const known = createObservable<Known>({ byText, colors: {} });
  /** Texts with all that can be known now. Others are analysed when they are next wanted. */
  const done = new Set<string>();
  let wanted: readonly string[] = [];
  let isRunning = false;

  async function forgetLater(texts: readonly string[]) {
    await rest(NOTES_PAUSE_MS);
    for (const text of texts) done.delete(text);
  }

  async function run() {
    isRunning = true;
    let tries = 0;
    while (wanted.length > 0) {
      await rest(tries === 0 ? 0 : RETRY_MS);
      const batch = wanted.slice(0, BATCH);
      try {
        const lines = batch.map((text) => ({ id: text, text }));
        const { byId, colors, lacksNotes } = await annotate(lines);
        for (const [text, analysis] of byId) byText.set(text, analysis);
        known.set({ byText: new Map(byText), colors });
        for (const text of batch) done.add(text);
        if (lacksNotes) void forgetLater(batch);
        tries = 0;
      } catch (error) {
        console.warn('[Tessaline] 收藏分析失败：', error);
        tries = (tries + 1) % MOST_TRIES;
        if (tries > 0) continue;
      }
      wanted = wanted.filter((text) => !batch.includes(text));
    }
    isRunning = false;
  }

  return {
    get: known.get,
    subscribe: known.subscribe,
    want(lines) {
      const fresh = lines.flatMap((line) => japaneseOf(line) ?? []);
      wanted = [...new Set([...fresh, ...wanted])].filter((text) => !done.has(text));
      if (wanted.length > 0 && !isRunning) void run();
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
      const analysis = byText.get(japaneseOf(line) ?? '');
      if (analysis) byId.set(line.id, analysis);
    }
    return { byId, colors };
  }, [lines, byText, colors]);
}
