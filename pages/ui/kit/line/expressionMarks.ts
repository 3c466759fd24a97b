// The marks of casual expressions in a line: a dotted line, a footnote number and a tooltip per block.
import type { CSSProperties } from 'react';
import { isForeignUi, localize, uiColon } from '../../../../src/i18n';
import type { RuleHit } from '../../../../src/text/rules';
import type { RubyBlock } from '../../../../src/text/words';

const NUMBERS = '①②③④⑤⑥⑦⑧⑨⑩⑪⑫⑬⑭⑮⑯⑰⑱⑲⑳';

/** The number of an expression in its line, and of the note on it; the first one is 0. */
export const expressionNumber = (index: number): string => NUMBERS[index] ?? String(index + 1);

/** A line's other expressions have no number in it. */
const MOST_NUMBERED = 10;

export interface MarkedLine {
  readonly text: string;
  readonly blocks: readonly RubyBlock[];
  readonly hits: readonly RuleHit[];
}

export interface BlockMark {
  /** The expression's category. */
  readonly cat: string;
  /** On the last block of an expression; empty on the others. */
  readonly mark: string;
  /** The block's part of the expression. */
  readonly text: string;
  readonly title: string;
}

/** What an expression stands for, in the interface language. */
function pointTitleText(hit: RuleHit): string {
  if (!hit.catLabel) return ''; // a line to look at, whose marks say nothing
  const [label, toLabel] = [localize(hit.catLabel), localize(hit.toLabel)];
  const isForeign = isForeignUi();
  const head = isForeign
    ? `[${label}] ${hit.text} · ${toLabel}${uiColon()}${hit.to}`
    : `【${label}】${hit.text}　${toLabel}：${hit.to}`;
  if (!hit.noted) return head;
  const written = hit.written
    ? `${isForeign ? ' · ' : '　'}${localize(`书面语：${hit.written}`)}`
    : `${isForeign ? ' ' : ''}${localize('（书面语同）')}`;
  return `${head}${written}\n${localize(hit.mean)}`;
}

/** By block index. Where expressions overlap, the first one gives colour and number. */
export function hitsByBlock(line: MarkedLine, groupKey?: string): ReadonlyMap<number, BlockMark> {
  const marks = new Map<number, BlockMark>();
  const hits = line.hits.filter((hit) => groupKey === undefined || hit.groupKey === groupKey);
  hits.forEach((hit, hitIndex) => {
    const covered = line.blocks.flatMap(({ start, end }, index) =>
      start < hit.end && end > hit.start ? [index] : [],
    );
    for (const index of covered) {
      const known = marks.get(index);
      const title = pointTitleText(hit);
      if (known) {
        marks.set(index, { ...known, title: `${known.title}\n\n${title}` });
        continue;
      }
      const { start = 0, end = 0 } = line.blocks[index] ?? {};
      marks.set(index, {
        cat: hit.cat,
        mark:
          index === covered.at(-1) && hitIndex < MOST_NUMBERED ? expressionNumber(hitIndex) : '',
        text: line.text.slice(Math.max(start, hit.start), Math.min(end, hit.end)),
        title,
      });
    }
  });
  return marks;
}

const underline = (thicknessPx: number, belowPx: number) => (color: string) => ({
  textDecoration: `underline dotted ${thicknessPx}px ${color}`,
  textUnderlineOffset: `${belowPx}px`,
});
const border = (thickness: string, below: string) => (color: string) => ({
  paddingBlockEnd: below,
  borderBlockEnd: `${thickness} dotted ${color}`,
});

const DOTTED_LINES = {
  /** In quotations, saved lines and saved words. */
  text: underline(2, 5),
  /** Where rows of small text follow each other closely. */
  rows: underline(2, 4),
  /** Between the readings and the written forms of lists and cards. */
  readings: underline(3, 6),
  /** In place of the rule below the readings of a large line: thicker than it, in the same room. */
  rule: border('0.095em', '0.005em'),
  /** Where an expression is explained, with its standard form above. */
  explained: border('2px', '1px'),
} as const;

/** The dotted line under a casual expression, in the colour of its category. */
export const dottedLine = (
  place: keyof typeof DOTTED_LINES,
  color = 'currentcolor',
): CSSProperties => DOTTED_LINES[place](color);

/** A category's stamp; without a colour it looks like a plain chip. */
export const stampStyle = (color?: string): CSSProperties =>
  color
    ? { background: color, color: 'var(--on-cat)' }
    : { background: 'var(--sel)', color: 'var(--t1)' };

/** Where the reading hides the expression, all of the word is marked. */
export function splitAtMark(text: string, expression: string) {
  const at = expression ? text.lastIndexOf(expression) : -1;
  if (at < 0) return { before: '', marked: text, after: '' };
  const end = at + expression.length;
  return { before: text.slice(0, at), marked: text.slice(at, end), after: text.slice(end) };
}
