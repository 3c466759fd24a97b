// The soft box under the words being spoken. It glides along a row; on another row it goes out at
// the end it was heading for and comes in where reading begins.
import { prefersReducedMotion } from '../motion';

interface Rect {
  readonly left: number;
  readonly top: number;
  readonly width: number;
  readonly height: number;
}

export interface Pad {
  readonly x: number;
  readonly y: number;
}

export interface HighlightState {
  /** The analysis that the box belongs to. */
  owner: unknown;
  /** The row it stands on. */
  top: number;
  shown: boolean;
  /** Its last geometry as text. */
  key: string;
  rect: Rect | null;
  movedAt: number;
  ghost: HTMLElement | null;
}

export const newHighlightState = (): HighlightState => ({
  owner: null,
  top: 0,
  shown: false,
  key: '',
  rect: null,
  movedAt: 0,
  ghost: null,
});

/** Pixels around a group of words, and around a single one. */
export const GROUP_HIGHLIGHT_PAD: Pad = { x: 4, y: 0 };
export const WORD_HIGHLIGHT_PAD: Pad = { x: 3, y: 3 };

/** What a renderer keeps about its lines: the lit block, and the layout of the box. */
export const activeWordByLine = new WeakMap<Element, number>();
export const highlightLayoutByLine = new WeakMap<Element, HighlightLayout>();

export interface HighlightLayout {
  /** Group index per block. */
  readonly groups: readonly number[];
  readonly box: HTMLElement;
  /** The blocks' elements, in order. */
  readonly words: readonly HTMLElement[];
  readonly st: HighlightState;
  readonly owner: unknown;
  /** Each block is a group of its own. */
  readonly word: boolean;
}

const GLIDE_MS = 240;
const FADE_MS = 200;
/** After a shorter pause the box follows the speaker's pace. */
const LIVELY_MS = 2500;
/** The share of its width that a box begins and ends with. */
const NARROW = 0.45;
/** Pixels that two blocks of one row may differ by. */
const SAME_ROW = 2;

const GLIDE = 'cubic-bezier(0.65, 0, 0.35, 1)';
const EASE_IN = 'cubic-bezier(0.11, 0, 0.5, 0)';
const EASE_OUT = 'cubic-bezier(0.33, 1, 0.68, 1)';

const now = () => globalThis.performance?.now() ?? Date.now();

const glideDuration = (sinceLastMoveMs: number): number =>
  sinceLastMoveMs < LIVELY_MS
    ? Math.round(Math.min(300, Math.max(130, 0.6 * sinceLastMoveMs)))
    : GLIDE_MS;

const px = (value: number) => `${value}px`;
const across = ({ left, width }: Rect) => ({ left: px(left), width: px(width) });

function narrowed({ left, top, width, height }: Rect, side: 'left' | 'right'): Rect {
  const part = width * NARROW;
  return { left: side === 'left' ? left : left + width - part, top, width: part, height };
}

function place(box: HTMLElement, { left, top, width, height }: Rect) {
  Object.assign(box.style, {
    left: px(left),
    top: px(top),
    width: px(width),
    height: px(height),
    opacity: '1',
  });
}

/** Around the group's blocks in the lit block's row, measured from the line's corner. */
function extentOf(
  line: HTMLElement,
  lit: HTMLElement,
  group: readonly HTMLElement[],
  pad: Pad,
): Rect {
  const row = lit.getBoundingClientRect().top;
  const boxes = [lit, ...group.filter((element) => element.textContent?.trim())]
    .map((element) => element.getBoundingClientRect())
    .filter(({ top, width }) => width > 0 && Math.abs(top - row) <= SAME_ROW);
  const origin = line.getBoundingClientRect();
  const left = Math.min(...boxes.map((box) => box.left)) - pad.x;
  const top = Math.min(...boxes.map((box) => box.top)) - pad.y;
  return {
    left: left - origin.left - line.clientLeft + line.scrollLeft,
    top: top - origin.top - line.clientTop + line.scrollTop,
    width: Math.max(...boxes.map((box) => box.right)) + pad.x - left,
    height: Math.max(...boxes.map((box) => box.bottom)) + pad.y - top,
  };
}

/** A copy of the box that goes out where the box itself leaves. */
function ghostOf(box: HTMLElement, state: HighlightState): HTMLElement {
  if (state.ghost && state.ghost.nextSibling === box) return state.ghost;
  const ghost = box.cloneNode() as HTMLElement;
  ghost.removeAttribute('id');
  ghost.dataset.ghost = '';
  box.before(ghost);
  state.ghost = ghost;
  return ghost;
}

function fadeOut(element: HTMLElement) {
  const from = getComputedStyle(element).opacity;
  element.style.opacity = '0';
  if (!prefersReducedMotion()) {
    element.animate([{ opacity: from }, { opacity: 0 }], { duration: FADE_MS });
  }
}

/**
 * Moves the box of a line to the lit block and its group; without a lit block it goes out. The box
 * is positioned in the line, above which it must not stand.
 */
export function animateSenseHighlight(
  line: HTMLElement,
  box: HTMLElement,
  lit: HTMLElement | null,
  group: readonly HTMLElement[],
  state: HighlightState,
  owner: unknown,
  animate: boolean,
  pad: Pad,
): void {
  if (!lit) {
    if (state.shown) for (const each of [box, state.ghost]) if (each) fadeOut(each);
    state.shown = false;
    return;
  }
  const rect = extentOf(line, lit, group, pad);
  const key = Object.values(rect).map(Math.round).join();
  if (state.shown && state.owner === owner && state.key === key) return;

  const time = now();
  const duration = glideDuration(time - state.movedAt);
  const pace = Math.min(1, duration / GLIDE_MS);
  const before = state.shown && state.owner === owner ? state.rect : null;
  const isNewRow = before !== null && Math.abs(before.top - rect.top) > SAME_ROW;
  const { left, width, opacity } = getComputedStyle(box);
  for (const running of box.getAnimations()) running.cancel();
  place(box, rect);
  Object.assign(state, { owner, top: rect.top, shown: true, key, rect, movedAt: time });
  if (!animate || prefersReducedMotion()) return;

  if (before && !isNewRow) {
    box.animate([{ left, width }, across(rect)], { duration, easing: GLIDE });
    box.animate([{ opacity }, { opacity: 1 }], { duration: FADE_MS });
    return;
  }

  const isForwards = !before || rect.top > before.top;
  const isRtl = getComputedStyle(line).direction === 'rtl';
  const [entry, exit] =
    isForwards === isRtl ? (['right', 'left'] as const) : (['left', 'right'] as const);
  if (before) {
    const ghost = ghostOf(box, state);
    place(ghost, before);
    ghost.style.opacity = '0';
    ghost.animate(
      [
        { ...across(before), opacity: 1 },
        { ...across(narrowed(before, exit)), opacity: 0 },
      ],
      { duration: Math.round(150 * pace), easing: EASE_IN },
    );
  }
  const delay = before ? Math.round(50 * pace) : 0;
  box.animate([across(narrowed(rect, entry)), across(rect)], {
    duration: Math.round(230 * pace),
    easing: EASE_OUT,
    delay,
    fill: 'backwards',
  });
  box.animate([{ opacity: 0 }, { opacity: 1 }], {
    duration: Math.round(140 * pace),
    delay,
    fill: 'backwards',
  });
}
