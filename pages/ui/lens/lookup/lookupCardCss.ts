import { CV_FONTS } from '../../../../src/settings/readingStyle';
import { LENS_FONT, lensColor } from '../palette';
import { CARD_WIDTH } from './placeLookupCard';

export const LOOKUP_CARD_CSS = `
* { box-sizing: border-box; margin: 0; padding: 0; }
.card {
  width: ${CARD_WIDTH}px;
  max-height: 60vh;
  padding: 16px 16px 12px;
  overflow: hidden auto;
  overscroll-behavior: contain;
  border-radius: 12px;
  background: ${lensColor('bg')};
  box-shadow: 0 0 0 1px ${lensColor('rule')}, 0 2px 6px rgba(0, 0, 0, 0.08), 0 12px 32px rgba(0, 0, 0, 0.2);
  color: ${lensColor('text')};
  font: 400 13px/1.55 ${LENS_FONT};
  text-align: start;
}
button { border: 0; background: none; color: inherit; font: inherit; cursor: pointer; }
button:focus-visible { outline: 2px solid ${lensColor('muted')}; outline-offset: 1px; }
svg { display: block; width: 16px; height: 16px; }
[lang|="ja"] { font-family: ${CV_FONTS.gothic.stack}; }
header { display: flex; gap: 10px; align-items: baseline; }
.lemma, .reading { min-width: 0; overflow-wrap: anywhere; }
.lemma { font-size: 24px; font-weight: 600; line-height: 1.25; }
.reading { color: ${lensColor('muted')}; font-size: 15px; }
.lemma[lang|="ja"], .reading[lang|="ja"] { font-family: ${CV_FONTS.mincho.stack}; }
.tools { display: flex; flex: none; align-self: start; margin: 3px -4px 0 auto; }
.tools button { padding: 4px; border-radius: 6px; color: ${lensColor('muted')}; }
.tools button:hover, .tools [aria-pressed="true"] { background: ${lensColor('hover')}; color: ${lensColor('text')}; }
.fact { display: block; color: ${lensColor('muted')}; font-size: 12px; text-align: start; }
button.fact:hover { color: ${lensColor('text')}; text-decoration: underline; text-underline-offset: 3px; }
.note, .hit, .gloss, ol, section { margin-top: 10px; }
.gloss { font-size: 16px; font-weight: 500; line-height: 1.5; }
ol { padding-inline-start: 18px; line-height: 1.5; }
li::marker { color: ${lensColor('muted')}; font-size: 12px; }
.gloss ~ ol { padding-top: 10px; border-top: 1px solid ${lensColor('rule')}; }
h3 { color: ${lensColor('muted')}; font-size: 12px; font-weight: 400; }
section b { font-weight: 500; }
.hit { display: flex; gap: 8px; align-items: baseline; }
.stamp {
  flex: none;
  padding: 1px 5px;
  border-radius: 4px;
  background: ${lensColor('tabOn')};
  font-size: 11px;
  font-weight: 500;
  line-height: 1.4;
}
footer {
  position: sticky;
  bottom: -12px;
  display: flex;
  justify-content: end;
  margin: 4px 0 -12px;
  padding: 8px 0 12px;
  background: ${lensColor('bg')};
}
.save {
  display: flex;
  gap: 6px;
  align-items: center;
  height: 32px;
  padding: 0 12px;
  border-radius: 8px;
  background: ${lensColor('on')};
  color: ${lensColor('bg')};
  font-weight: 500;
}
.save[aria-pressed="true"] {
  background: none;
  box-shadow: inset 0 0 0 1px ${lensColor('rule')};
  color: ${lensColor('text')};
}
`;
