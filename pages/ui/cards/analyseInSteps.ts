import {
  annotateSavedLines,
  type LineAnnotations,
  type LooseLine,
} from '../../../src/text/annotation';

/** So many lines are analysed at once that nobody feels it. */
const STEP = 24;

const rest = () => new Promise<void>((resolve) => setTimeout(resolve, 0));

/** Analyses many lines without holding up the page. */
export async function* analyseInSteps(
  lines: readonly LooseLine[],
): AsyncGenerator<LineAnnotations & { readonly lines: readonly LooseLine[] }> {
  for (let at = 0; at < lines.length; at += STEP) {
    await rest();
    const step = lines.slice(at, at + STEP);
    yield { ...(await annotateSavedLines(step)), lines: step };
  }
}
