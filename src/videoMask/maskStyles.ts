/** The bar's own sheet: it stands in pages of strangers, too. */
export const VIDEO_MASK_CSS = `
:host {
  position: fixed;
  z-index: 2147482000;
  pointer-events: none;
}
:host([hidden]) { display: none; }
.bar {
  position: absolute;
  inset: 0;
  border-radius: 10px;
  background: rgba(12, 12, 12, 0.28);
  backdrop-filter: blur(18px) saturate(0.9);
  pointer-events: auto;
  touch-action: none;
  transition: box-shadow 120ms;
}
.bar:hover { box-shadow: inset 0 0 0 1px rgba(255, 255, 255, 0.16); }
:host([data-dragging]) .bar { box-shadow: inset 0 0 0 1px rgba(255, 255, 255, 0.28); }
@supports not (backdrop-filter: blur(1px)) {
  .bar { background: rgba(12, 12, 12, 0.92); }
}
.x {
  position: absolute;
  top: 2px;
  right: 2px;
  display: grid;
  place-content: center;
  width: 16px;
  height: 16px;
  padding: 0;
  border: 0;
  border-radius: 50%;
  background: rgba(0, 0, 0, 0.55);
  color: #fff;
  cursor: pointer;
  opacity: 0;
  transition: opacity 160ms;
}
.x svg { width: 10px; height: 10px; }
.bar:hover .x { opacity: 0.9; }
@media (hover: none) { .x { opacity: 0.9; } }
.bar .x:is(:hover, :focus-visible) { opacity: 1; }
.x:focus-visible { outline: 2px solid #fff; outline-offset: 1px; }
@media (prefers-reduced-motion: reduce) { .bar, .x { transition: none; } }
`;
