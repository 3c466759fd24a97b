import type { RuleHit } from '../../../src/text/rules';
import type { MarkedLine } from '../kit';

interface QuotePart {
  readonly text: string;
  /** The category of the colloquial expression that it is. */
  readonly cat?: string;
}

/** A quote cut at its colloquial expressions. Where two overlap, the first one counts. */
export function quoteParts(
  text: string,
  line: Pick<MarkedLine, 'hits' | 'blocks'> | undefined,
): readonly QuotePart[] {
  const parts: QuotePart[] = [];
  let cursor = 0;
  const isOfWords = ({ start, end }: RuleHit) =>
    line?.blocks.some((block) => block.start < end && start < block.end);
  for (const hit of [...(line?.hits ?? [])].sort((a, b) => a.start - b.start)) {
    if (hit.start < cursor || !isOfWords(hit)) continue;
    if (hit.start > cursor) parts.push({ text: text.slice(cursor, hit.start) });
    parts.push({ text: text.slice(hit.start, hit.end), cat: hit.cat });
    cursor = hit.end;
  }
  return cursor < text.length ? [...parts, { text: text.slice(cursor) }] : parts;
}
