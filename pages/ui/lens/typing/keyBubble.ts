/*
 * Keeps a small label of typed keys above the unit they belong to. `show` updates the text and
 * tone and then places the label by measuring the characters; `layout` places it again after the
 * widget has moved or changed size.
 */
import { clamp } from '../../../../src/core/clamp';
import type { KeyLabel } from '../../drills';
import type { MakeElement } from '../makeElement';
import { createPassingMarks } from './passingMarks';

const GAP = 4;
const SIDE_MARGIN = 24;
const POP_MS = 150;

export function createKeyBubble(
  make: MakeElement,
  widget: HTMLElement,
  charsOf: (unit: number) => readonly HTMLElement[],
) {
  const el = make('span', { class: 'pr-roma', 'data-no-i18n': true, 'aria-hidden': 'true' });
  const marks = createPassingMarks();
  let shown: KeyLabel | null = null;
  el.hidden = true;

  function layout() {
    const chars = shown ? charsOf(shown.unit) : [];
    const first = chars[0]?.getBoundingClientRect();
    const last = chars.at(-1)?.getBoundingClientRect();
    // A unit without characters leaves the label where it was.
    if (!first || !last) return;
    const area = widget.getBoundingClientRect();
    // A unit broken over two lines is centred on its first character.
    const right = last.top === first.top ? last.right : first.right;
    const middle = (first.left + right) / 2 - area.left;
    // In a widget 300px wide, a middle of 10 becomes 24 and one of 295 becomes 276.
    el.style.left = `${clamp(middle, SIDE_MARGIN, area.width - SIDE_MARGIN)}px`;
    el.style.top = `${first.top - area.top - GAP}px`;
  }

  return {
    el,
    layout,
    show(next: KeyLabel | null) {
      const before = shown;
      shown = next;
      el.hidden = next === null;
      if (!next) return;
      const isSame =
        before?.unit === next.unit && before.text === next.text && before.tone === next.tone;
      if (isSame) return;
      el.textContent = next.text;
      el.toggleAttribute('data-ok', next.tone === 'ok');
      el.toggleAttribute('data-error', next.tone === 'bad');
      layout();
      // It pops only for a key added to the same unit, as from `k` to `ky`.
      const isLonger = before?.unit === next.unit && next.text.length > before.text.length;
      if (isLonger) marks.show('data-pop', [el], POP_MS);
    },
  };
}
