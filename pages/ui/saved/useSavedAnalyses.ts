import { useEffect, useEffectEvent, useState } from 'react';
import {
  annotateSavedLines,
  type LineAnnotations,
  type LooseLine,
} from '../../../src/text/annotation';

const NONE: LineAnnotations = { byId: new Map(), colors: {} };

/** Lines that were read otherwise, or only now have their text, are analysed anew. */
const keyOf = (lines: readonly LooseLine[]) =>
  lines.map(({ id, text }) => (text ? id : `${id}?`)).join('|');

/** How saved lines are read, and the casual expressions in them. Empty until that is known. */
export function useSavedAnalyses(lines: readonly LooseLine[]): LineAnnotations {
  const [analyses, setAnalyses] = useState(NONE);
  const analyse = useEffectEvent(() => annotateSavedLines(lines));
  const key = keyOf(lines);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the key stands for the lines
  useEffect(() => {
    let isCurrent = true;
    analyse().then(
      (found) => isCurrent && setAnalyses(found),
      (error) => console.warn('[Tessaline] 收藏分析失败：', error),
    );
    return () => {
      isCurrent = false;
    };
  }, [key]);
  return analyses;
}
