/*
 * Draws recognised lines over their originals, with a small bar of tools beside them. `show`
 * replaces what was there: it draws each line, marks saved words, checks whether lines cover each
 * other, and adds the tools last. Boxes arrive in coordinates of the screen, and `area` is
 * subtracted to get places in the window. The lines shown, their rendered texts and the saved
 * lemmas are kept between calls, so that clicks and later changes find them.
 */
import type { LensRect } from '../../../../src/bridge/channels/lens';
import type { CardRect } from '../../stores/study';
import { lookLike, type ToolLook, toolButton } from '../card/cardBar';
import { type CardText, renderCardText, type WordInText } from '../card/linesOnCard';
import { within } from '../card/placeCard';
import type { CvLine } from '../convertedLine';
import { boxAround, isVertical, type WrittenLine } from './readingOrder';

/** How much higher a line is in the reading style than its kana. */
const LINE_HEIGHT = 1.6;
const FONT_PX = { least: 11, most: 40 };
/** Lines may cover so much of each other. */
const MOST_COVERED = 0.25;
/** From the upper right corner of the lines. */
const BAR = { left: 86, above: 34 };
const EDGE = 4;

export const KEEP: ToolLook = { icon: 'saved', title: '存进摘录' };
export const KEPT: ToolLook = { icon: 'done', title: '已存进摘录' };

export const OVERLAY_CSS = `
.line {
  position: fixed;
  width: max-content;
  padding: 1px 2px;
  border-radius: var(--r1);
  background: var(--pop);
  box-shadow: var(--shadow-card);
  line-height: 1.2;
  white-space: nowrap;
}
.line:hover { z-index: 1; box-shadow: var(--shadow-pop); }
.line .w { margin-block-end: 0; }
.line.down { writing-mode: vertical-rl; }
/* Where lines stand so close that the next one would cover it, the written form stands alone until
   the pointer is on it. */
.crowded .line:not(:hover) .w:has(.b) .t { display: none; }
.crowded .line:not(:hover) .b { color: inherit; font-size: inherit; }
.tools {
  position: fixed;
  z-index: 2;
  display: flex;
  padding: 2px;
  border-radius: var(--r2);
  background: var(--pop);
  box-shadow: var(--shadow-pop);
  color: var(--t2);
}
`;

/** With its readings a line is longer than before: it may not end beyond the display. */
function keepOnDisplay(line: HTMLElement, { width, height }: LensRect): void {
  // The font shrinks first, then the line is moved. On a display 1920 wide the room is 1912: a
  // line of 2390 gets 0.8 of its size, so 20px becomes 16px. The size is read from the inline
  // style, which must therefore be set in px before this is called.
  const room = { width: width - 2 * EDGE, height: height - 2 * EDGE };
  const drawn = line.getBoundingClientRect();
  const part = Math.min(1, room.width / drawn.width, room.height / drawn.height);
  if (part < 1) line.style.fontSize = `${Number.parseFloat(line.style.fontSize) * part}px`;
  // Measured again, because a smaller font has changed the edges.
  const { left, top, right, bottom } = line.getBoundingClientRect();
  // How far to shift along one axis, 0 if the line fits. From 1500 to 1950 on a width of 1920 it
  // is 1920 − 4 − 1950 = −34; a line that starts at −10 moves by 14. If both edges can't fit, the
  // start wins.
  const inside = (start: number, end: number, size: number) =>
    Math.max(EDGE - start, Math.min(0, size - EDGE - end));
  line.style.translate = `${inside(left, right, width)}px ${inside(top, bottom, height)}px`;
}

export interface RecognisedLine extends WrittenLine {
  /** None where the text could not be converted. */
  readonly line: CvLine | undefined;
}

/** Recognised lines in the reading style, each over its original on the screen. */
export interface ScreenOverlay {
  /** `area` is the part of the screen that the window covers. */
  show(lines: readonly RecognisedLine[], area: LensRect): void;
  clear(): void;
  lines(): readonly RecognisedLine[];
  /** Where the lines stand in the window: with their readings they are larger than before. */
  place(): CardRect;
  setKept(): void;
  setSavedLemmas(lemmas: ReadonlySet<string>): void;
}

export function createOverlay(
  parent: HTMLElement,
  on: {
    word(word: WordInText): void;
    /** The lines are to be read as one text. */
    whole(): void;
    keep(): void;
    close(): void;
  },
): ScreenOverlay {
  const { ownerDocument: document } = parent;
  const el = document.createElement('div');
  el.hidden = true;
  parent.append(el);
  let shown: readonly RecognisedLine[] = [];
  let texts: readonly CardText[] = [];
  // Not emptied by `clear`, so the next lines are marked without another call.
  let lemmas: ReadonlySet<string> = new Set();
  let keep: HTMLButtonElement | undefined;

  function draw(recognised: RecognisedLine, area: LensRect): CardText | undefined {
    const { box, text, line } = recognised;
    const isDown = isVertical(recognised);
    const place = document.createElement('div');
    place.className = isDown ? 'line cv down' : 'line cv';
    place.lang = 'ja';
    // The thickness of a line sets its font size, its length the least space it takes up. For a
    // column, width and height change places.
    const [across, along] = isDown ? [box.width, box.height] : [box.height, box.width];
    // Columns grow to the left, into the space before the next one.
    const side = isDown
      ? { right: `${area.x + area.width - box.x - box.width}px` }
      : { left: `${box.x - area.x}px` };
    // A row 32 high gets 32 / 1.6 = 20px. One 12 high would get 7.5px and is raised to 11px.
    Object.assign(place.style, {
      ...side,
      top: `${box.y - area.y}px`,
      minInlineSize: `${along}px`,
      fontSize: `${Math.round(within(across / LINE_HEIGHT, FONT_PX.least, FONT_PX.most))}px`,
    });
    el.append(place);
    const drawn = line?.blocks.length
      ? renderCardText(place, [line], { bySentence: false })
      : undefined;
    // Without a conversion, or with one that has no blocks, the recognised text stands there as it
    // is.
    if (!drawn) place.textContent = text;
    // Only now does the line have its contents and its real size.
    keepOnDisplay(place, area);
    return drawn;
  }

  function drawTools(area: LensRect) {
    const box = boxAround(shown.map((line) => line.box));
    const tools = document.createElement('div');
    tools.className = 'tools';
    const add = (look: ToolLook, act: () => void) => {
      const button = toolButton(document, look);
      button.addEventListener('click', act);
      tools.append(button);
      return button;
    };
    add({ icon: 'style', title: '整段看澄汐体' }, on.whole);
    keep = add(KEEP, on.keep);
    add({ icon: 'close', title: '关闭' }, on.close);
    el.append(tools);
    const { width, height } = tools.getBoundingClientRect();
    // The bar is placed from the right edge and the top of all lines together: with these at 800
    // and 300 in the window it starts at 714 and 266, then is kept 4px inside the display.
    const left = box.x + box.width - area.x - BAR.left;
    const top = box.y - area.y - BAR.above;
    tools.style.left = `${within(left, EDGE, area.width - width - EDGE)}px`;
    tools.style.top = `${within(top, EDGE, area.height - height - EDGE)}px`;
  }

  /** Whether lines cover much of those before them. */
  function isCrowded(): boolean {
    // Takes every child for a line, so it has to run before the tools are added.
    const rects = [...el.children].map((line) => line.getBoundingClientRect());
    return rects.some((rect, index) => {
      const next = rects[index + 1];
      if (!next) return false;
      // Negative where the two lie apart, hence both checks for more than 0 below: two negative
      // numbers would multiply to a positive area.
      const width = Math.min(rect.right, next.right) - Math.max(rect.left, next.left);
      const height = Math.min(rect.bottom, next.bottom) - Math.max(rect.top, next.top);
      // Each line is compared only with the next one. If both are 200 by 30 and the second starts
      // 20 lower, they share 200 × 10 = 2000, more than a quarter of 6000, and the lines are
      // crowded.
      return width > 0 && height > 0 && width * height > rect.width * rect.height * MOST_COVERED;
    });
  }

  function clear() {
    shown = [];
    texts = [];
    el.hidden = true;
    // Drops `crowded` as well, so that new lines are measured in their full form.
    el.className = '';
    el.replaceChildren();
  }

  // One listener serves all lines, also those drawn later. The first text that finds a word on the
  // path of the click ends the search.
  el.addEventListener('click', (event) => {
    const path = event.composedPath();
    for (const text of texts) {
      const word = text.find(path);
      if (word) return on.word(word);
    }
  });

  return {
    clear,
    show(lines, area) {
      clear();
      shown = lines;
      // Before the drawing, since a hidden element has no size to measure.
      el.hidden = false;
      texts = lines.flatMap((line) => draw(line, area) ?? []);
      for (const text of texts) text.markSaved(lemmas);
      el.classList.toggle('crowded', isCrowded());
      drawTools(area);
    },
    lines: () => shown,
    place() {
      // Measured at each call, and without the tools, which are no `.line`.
      const lines = [...el.querySelectorAll('.line')].map((line) => line.getBoundingClientRect());
      const { x, y, width, height } = boxAround(lines);
      return new DOMRect(x, y, width, height);
    },
    setKept() {
      // Changes the button drawn last. The next `show` makes a new one that starts as `KEEP`
      // again.
      if (keep) lookLike(keep, KEPT);
    },
    setSavedLemmas(next) {
      lemmas = next;
      for (const text of texts) text.markSaved(lemmas);
    },
  };
}
