import { LEAST_SIZE } from './cardSize';

/** Sizes of the bar and what the card holds; `island` brings colours and type. */
export const CARD_CSS = `
.card {
  position: fixed;
  z-index: 1;
  display: flex;
  flex-direction: column;
  min-width: ${LEAST_SIZE.width}px;
  width: max-content;
  border-radius: var(--r3);
  background: var(--pop);
  box-shadow: var(--shadow-pop);
}
.bar {
  position: relative;
  display: flex;
  flex: none;
  align-items: center;
  height: 32px;
  padding: 0 4px;
  color: var(--t2);
  user-select: none;
}
.handle {
  display: flex;
  flex: 1;
  align-items: center;
  justify-content: center;
  height: 100%;
  cursor: grab;
}
.card[data-dragged] .handle { cursor: grabbing; }
.handle::after {
  content: "";
  width: 28px;
  height: 3px;
  border-radius: 2px;
  background: var(--faint);
}
.card.dark .tool[aria-pressed="true"] { background: var(--sel); }
.notes { flex: none; padding: 2px 18px 4px; color: var(--t2); font-size: var(--fs-small); }
.notes .failed { display: flex; gap: 6px; }
.notes .failed svg { flex: none; width: 14px; height: 14px; margin-top: 3px; color: var(--bad); }
.body {
  min-height: 0;
  overflow: auto;
  overscroll-behavior: contain;
  padding: 12px 18px 14px;
}
.body .row { margin: 0 -0.13em; line-height: 1.12; }
.body .row:empty { height: 0.8em; }
.mt {
  margin-top: 6px;
  color: var(--t2);
  font: 400 14px / 1.65 var(--font-ui);
  text-wrap: pretty;
  overflow-wrap: anywhere;
}
.mt div + div { margin-top: 4px; }
.row + .mt { margin-bottom: 10px; }
.grip {
  position: absolute;
  right: 0;
  bottom: 0;
  width: 18px;
  height: 18px;
  cursor: nwse-resize;
}
.grip::after {
  content: "";
  position: absolute;
  right: 5px;
  bottom: 5px;
  width: 8px;
  height: 8px;
  border: solid var(--faint);
  border-width: 0 2px 2px 0;
  border-radius: 0 0 4px;
}
* { scrollbar-width: thin; scrollbar-color: transparent transparent; }
.wq-scrolling { scrollbar-color: var(--faint) transparent; }
`;
