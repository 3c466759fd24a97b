/** The looks of the widget, in the colours of the application. */
export const LINE_TO_TYPE_CSS = `
.practice { position: relative; padding: 22px 0 2px; }
.practice [hidden] { display: none; }
.pr-line, .dt-line { display: block; line-height: 1.2; }
.practice .u, .pw { display: inline-block; white-space: pre; vertical-align: top; }
.pw { margin: 0 0.13em 0.3em; text-align: center; }
.u > .pw + .pw { margin-inline-start: 0; }
.pr-t, .pr-b { display: block; }
.pr-ch {
  display: inline-block;
  padding-block-end: 0.06em;
  border-block-end: 1px solid transparent;
  color: var(--t3);
}
.pw[data-rule] .pr-ch { border-block-end-color: color-mix(in srgb, var(--t1) 30%, transparent); }
.pr-b { color: var(--kanji); font-size: max(0.8em, 12px); }
[data-kanji="off"] .pr-b { visibility: hidden; }
.pr-ch[data-state="skip"] { color: var(--t4); }
.pr-ch[data-state="done"] { color: var(--ok); font-weight: 600; }
.pr-ch[data-state="now"] { color: var(--t1); font-weight: 600; }
.pr-ch[data-state="error"] { color: var(--bad); font-weight: 600; text-decoration: line-through 2px; }
.pr-ch[data-caret] { box-shadow: -2px 0 var(--tide); }
.pr-roma {
  position: absolute;
  color: var(--t1);
  font: 600 13px / 1 var(--wq-font-ui);
  white-space: pre;
  translate: -50% -100%;
}
.pr-roma[data-ok] { color: var(--ok); }
.pr-roma[data-error], .dt-wrong, .dt-line[data-error] .dt-pending { color: var(--bad); }
.pass-badge { display: none; position: absolute; inset-block-start: 2px; inset-inline-end: 0; color: var(--ok); }
.passed .pass-badge { display: block; }
.pass-badge svg { display: block; width: 16px; height: 16px; }
.dt-line { min-height: 1.2em; border-block-end: 1px solid var(--rule); }
.dt-pending, .dt-peek, .dt-hint { color: var(--t3); }
.dt-caret { display: inline-block; width: 2px; height: 1.1em; background: var(--tide); vertical-align: text-bottom; }
.dt-hint { display: block; margin-block-start: 6px; font-size: 12px; }
@media (prefers-reduced-motion: no-preference) {
  .pr-ch[data-pop], .pr-roma[data-pop] { animation: practice-pop 150ms ease-out; }
  .pr-ch[data-shake], .wobble { animation: practice-shake 240ms linear; }
  .dt-in { animation: practice-in 180ms ease-out; }
}
@keyframes practice-pop { from { scale: 1.15; } }
@keyframes practice-shake { 25%, 75% { transform: translateX(-2px); } 50% { transform: translateX(2px); } }
@keyframes practice-in { from { opacity: 0; } }
`;
