/*
 * Holds the card's stylesheet as one string, which `createLookupCard` puts into the shadow root.
 * Bare selectors such as `header` or `li` therefore reach only the card's own elements. The shared
 * island rules come first, so the card's rules win where specificity is equal, and the width is
 * the constant that placement also centres with.
 */
import { ISLAND_CSS } from '../islandCss';
import { CARD_WIDTH } from './placeLookupCard';

/**
 * The 60vh limit matches the share of the window that `place` allows, until an inline `max-height`
 * overrides it. The footer sticks while the card scrolls; its negative offset and margin cancel
 * the card's bottom padding, and its own padding and background fill that strip, so no text shows
 * beneath the save button. A rule is drawn above the senses only where a Chinese gloss precedes
 * them.
 */
export const LOOKUP_CARD_CSS = `
${ISLAND_CSS}
.card {
  box-sizing: border-box;
  display: block;
  width: ${CARD_WIDTH}px;
  max-height: 60vh;
  padding: var(--s4) var(--s4) var(--s3);
  overflow: hidden auto;
  overscroll-behavior: contain;
  border-radius: var(--r3);
  background: var(--pop);
  box-shadow: var(--shadow-pop);
  line-height: var(--lh-body);
}
.card button { cursor: pointer; }
[lang] { font-family: var(--font-ui); }
header { display: flex; gap: 10px; align-items: baseline; }
.lemma, .reading { min-width: 0; font-family: var(--font-read); overflow-wrap: anywhere; }
.lemma { font-size: 24px; font-weight: 600; line-height: 1.25; }
.reading { color: var(--kanji); font-size: 15px; }
.card .tools { display: flex; flex: none; align-self: start; margin: 2px -6px 0 auto; color: var(--t2); }
.card .fact { display: block; color: var(--t3); font-size: var(--fs-small); }
button.fact:hover { color: var(--t1); text-decoration: underline 1px var(--faint); text-underline-offset: 3px; }
.card :is(.note, .hit, .gloss, ol, section) { margin-top: 10px; }
.note { color: var(--t2); }
.gloss { font-size: var(--fs-lead); font-weight: 500; line-height: 1.5; }
.card ol { padding-inline-start: 18px; color: var(--t2); line-height: 1.5; }
li::marker { color: var(--t3); font-size: var(--fs-small); }
.card .gloss ~ ol { padding-top: 10px; border-top: 1px solid var(--rule-pop); }
h3 { color: var(--t3); font-size: var(--fs-small); font-weight: 400; }
section b { font-weight: 500; }
.hit { display: flex; gap: var(--s2); align-items: baseline; }
.stamp {
  flex: none;
  padding: 1px 5px;
  border-radius: var(--r1);
  background: var(--sel);
  font-size: var(--fs-micro);
  font-weight: 500;
  line-height: 1.4;
}
.card footer {
  position: sticky;
  bottom: calc(-1 * var(--s3));
  display: flex;
  justify-content: end;
  margin: var(--s1) 0 calc(-1 * var(--s3));
  padding: var(--s2) 0 var(--s3);
  background: var(--pop);
}
.card .save {
  display: flex;
  gap: 6px;
  align-items: center;
  height: var(--h-control);
  padding: 0 var(--s3);
  border-radius: var(--r2);
  background: var(--primary);
  color: var(--on-primary);
  font-weight: 500;
}
.save svg { display: block; width: 16px; height: 16px; }
.card .save[aria-pressed="true"] {
  background: var(--raise);
  box-shadow: inset 0 0 0 1px var(--rule-pop);
  color: var(--t1);
}
`;
