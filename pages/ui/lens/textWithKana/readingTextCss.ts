/*
 * Turns the learner's settings into the text of a style sheet for the rendered line. Fonts, sizes
 * and tones are written in as values, and the colours follow the colour scheme through
 * `light-dark`. The class names and data attributes used are those that the rendering and
 * highlighting code sets, so they have to change together. Nothing is attached to a document here;
 * the caller gets a string.
 */
import type { Settings } from '../../../../src/settings/allDefaults';
import { CV_FONTS } from '../../../../src/settings/choices/lensFonts';
import { highlightCss } from '../../stores/saved';

type ReadingStyle = Pick<
  Settings,
  'cvFont' | 'cvKanaPx' | 'cvKanjiScale' | 'cvKanjiTone' | 'cvHighlight'
>;

/** Underlines stay visible where kanji are hidden. */
const LEAST_RULE_TONE = 0.25;

/**
 * Going through `Number` drops trailing zeros: 2/3 gives `0.667`, and 16 gives `16` rather than
 * `16.000`.
 */
const rounded = (value: number, digits = 3) => String(Number(value.toFixed(digits)));
/**
 * Takes a tone from 0 to 1 and mixes the text colour with transparency, so 0.1 becomes 10% of
 * whatever colour the text has.
 */
const inkAt = (tone: number) =>
  `color-mix(in srgb, currentColor ${rounded(tone * 100, 1)}%, transparent)`;

/**
 * The style sheet of the reading text. It begins at the class `cv`, whose `color-scheme` chooses the
 * colours.
 */
export function readingTextCss(settings: ReadingStyle): string {
  // The kanji tone is used twice: as it is for the lower row, and with a lower limit for the
  // rules. A lit or hovered word shows its kanji in full colour whatever the tone.
  const { cvFont, cvKanaPx, cvKanjiScale, cvKanjiTone, cvHighlight } = settings;
  const font = CV_FONTS[cvFont];
  return `
.cv {
  --cv-hover: light-dark(rgba(27, 26, 24, 0.06), rgba(255, 255, 255, 0.1));
  --cv-lit: light-dark(rgba(27, 26, 24, 0.12), rgba(255, 255, 255, 0.22));
  --cv-rule: ${inkAt(Math.max(cvKanjiTone, LEAST_RULE_TONE))};
  color: light-dark(#1b1a18, #ececec);
  font-family: ${font.stack};
  font-size: ${rounded(cvKanaPx)}px;
}
.cv .w {
  display: inline-block;
  margin-inline: 0.13em;
  margin-block: 0 0.3em;
  border-radius: 5px;
  text-align: center;
  vertical-align: top;
  white-space: pre;
  cursor: pointer;
  transition: background 80ms, box-shadow 80ms;
}
.cv .w[data-kind="punct"] { cursor: inherit; }
.cv .u { white-space: nowrap; }
/* Marks stand close to their word. */
.cv .u .w + .w { margin-inline-start: -0.13em; }
.cv .t, .cv .b { display: block; line-height: 1.12em; }
.cv .t { font-weight: ${font.kanaWeight}; }
.cv .b {
  color: ${inkAt(cvKanjiTone)};
  font-size: max(${rounded(cvKanjiScale)}em, 12px);
  font-weight: ${font.kanjiWeight};
}
.cv .w:hover .b, .cv .w.on .b { color: inherit; }
.cv .ul .t {
  padding-block-end: min(2px, 0.06em);
  border-block-end: clamp(1.5px, 0.14em, 5px) solid var(--cv-rule);
}
${highlightCss(cvHighlight)}
.cv .w:not(.on, [data-kind="punct"]):hover { background: var(--cv-hover); }
.cv .w.on { background: var(--cv-lit); box-shadow: 0 0 0 3px var(--cv-lit); }
.cv .w.on[data-space] { background: none; box-shadow: none; }
[data-sense], [data-sense] .w { position: relative; }
.cv [data-sense] .w.on, .cv[data-sense] .w.on { background: none; box-shadow: none; }
.cv .gbox {
  position: absolute;
  border-radius: 5px;
  background: var(--cv-lit);
  opacity: 0;
  pointer-events: none;
}
.cv .seg { display: inline-block; vertical-align: top; }
.cv .seg-bar { display: block; height: 2px; margin: 0 0.13em; background: var(--cv-rule); }
.cv .seg-label { display: block; font-size: 12px; text-align: center; }
.cv .seg-zh { margin-inline-start: 0.5em; }
@media (prefers-reduced-motion: reduce) { .cv .w { transition: none; } }
`;
}
