import type { RubyBlock } from '../../../../src/text/words';

/** A part of a sentence's structure. Offsets are those of the line's text. */
export interface LineSegment {
  readonly start: number;
  readonly end: number;
  readonly kind: string;
  readonly label: string;
  /** The part in Chinese. */
  readonly zh?: string;
}

type Span = Pick<RubyBlock, 'start' | 'end'>;

/** The segment of each block; null unless the segments share out the blocks in their order. */
export function segmentOfEachBlock(
  blocks: readonly Span[],
  segments: readonly LineSegment[],
): readonly number[] | null {
  const found: number[] = [];
  for (const { start, end } of blocks) {
    const [index, ...more] = segments.flatMap((segment, at) =>
      start < segment.end && end > segment.start ? [at] : [],
    );
    if (index === undefined || more.length > 0 || index < (found.at(-1) ?? 0)) return null;
    found.push(index);
  }
  return new Set(found).size === segments.length ? found : null;
}

export function segmentElement(
  document: Document,
  { kind, label, zh }: LineSegment,
  words: readonly HTMLElement[],
): HTMLElement {
  const span = (className: string, ...children: readonly (Node | string)[]) => {
    const element = document.createElement('span');
    element.className = className;
    element.append(...children);
    return element;
  };
  const bar = span('seg-bar');
  bar.setAttribute('aria-hidden', 'true');
  const names = span('seg-label', span('seg-name', label));
  if (zh) names.append(span('seg-zh', zh));
  const element = span('seg', span('seg-words', ...words), bar, names);
  element.dataset.kind = kind;
  return element;
}
