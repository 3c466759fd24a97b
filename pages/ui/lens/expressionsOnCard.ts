/*
 * Finds the expressions that the annotation rules hit in a text and builds one list row for each.
 * `findExpressions` gives the hits with their colours, and `pointElement` turns one of them into
 * an element that `POINTS_CSS` styles.
 */
import { annotateSavedLines } from '../../../src/text/annotation';
import { categoryLabelOf, type RuleHit } from '../../../src/text/rules';

interface Point {
  readonly hit: RuleHit;
  readonly color: string | undefined;
}

/** Each casual expression of a text once, with its category's colour. */
export async function findExpressions(text: string): Promise<readonly Point[]> {
  // Blank lines are dropped before numbering, so an id is the place among the remaining lines, not
  // in the text.
  const lines = text.split('\n').filter((line) => line.trim());
  const { byId, colors } = await annotateSavedLines(
    lines.map((line, index) => ({ id: String(index), text: line, lang: 'ja' })),
  );
  const points = new Map<string, Point>();
  for (const { hits } of byId.values()) {
    for (const hit of hits) {
      // The same rule with the same wording counts once, however many lines have it; the same rule
      // with another wording gets its own row. The first hit stays, and the map keeps the order of
      // finding.
      const key = `${hit.ruleId} ${hit.text}`;
      if (!points.has(key)) points.set(key, { hit, color: colors[hit.cat] });
    }
  }
  return [...points.values()];
}

export const POINTS_CSS = `
.points {
  flex: none;
  max-height: 30vh;
  margin: 0 18px;
  padding: 8px 0 10px;
  border-top: 1px solid var(--rule-pop);
  overflow: auto;
  overscroll-behavior: contain;
  color: var(--t2);
}
.point { display: flex; align-items: baseline; gap: 6px; line-height: 24px; }
.dot {
  flex: none;
  align-self: center;
  width: 7px;
  height: 7px;
  border-radius: 50%;
  background: currentColor;
}
.cat { flex: none; min-width: 36px; color: var(--t3); font-size: var(--fs-small); }
.said { flex: none; color: var(--t1); font: 600 15px var(--font-read); }
.mean { margin-inline-start: 8px; }
`;

export function pointElement(document: Document, { hit, color }: Point): HTMLElement {
  const add = (parent: HTMLElement, className: string, text = '') => {
    const el = parent.appendChild(document.createElement('span'));
    el.className = className;
    el.textContent = text;
    return el;
  };
  const point = document.createElement('div');
  point.className = 'point';
  point.role = 'listitem';
  const dot = add(point, 'dot');
  // The dot is filled with `currentColor`, so setting the text colour paints it; without a
  // category colour it inherits one.
  if (color) dot.style.color = color;
  add(point, 'cat', categoryLabelOf(hit));
  // An arrow is shown when there is a different form to point to. If `to` is empty or equals the
  // text, the text stands alone.
  const isOtherwise = hit.to !== '' && hit.to !== hit.text;
  add(point, 'said', isOtherwise ? `${hit.text} → ${hit.to}` : hit.text).lang = 'ja';
  if (hit.mean) add(point, 'mean', hit.mean).dataset.i18nContent = '';
  return point;
}
