import { Parser } from 'htmlparser2';
import { withoutUnseen } from '../../text/characters';
import { NOTE_MARK } from './noteNumbers';

/** Tags whose text stands on lines of its own. */
const BLOCKS = new Set(
  `address article aside blockquote body br caption center dd details dialog dir div dl dt fieldset
  figcaption figure footer form h1 h2 h3 h4 h5 h6 header hgroup hr legend li main menu nav ol option
  p pre section summary table tbody tfoot thead tr ul`.split(/\s+/),
);
/** Cells of one row share a line. */
const CELLS = new Set(['td', 'th']);
/** No text to read, or the readings above it. */
const HIDDEN = new Set('head math noscript rp rt script style svg template title'.split(' '));

/** Headings hold links to themselves. */
const OWN_LINK = /^\s*[#¶🔗]\s*$/u;

/** One paragraph a line, without blanks to spare. */
export const tidyText = (text: string): string =>
  withoutUnseen(text)
    .split('\n')
    .map((line) => line.replace(/\s+/g, ' ').trim())
    .filter((line) => line !== '')
    .join('\n');

function renderedText(html: string): string {
  let text = '';
  /** Raised text, while there is some. */
  let raised: string | null = null;
  let leadsOn = false;
  /** A link has begun and says nothing yet. Anchors that only name a place are often left open. */
  let isLinkBlank = false;
  /** A heading's link says nothing else; with a word behind it, it belongs to that: #港. */
  let ownLink = '';
  let hidden = 0;
  let isAsWritten = false;
  function write(part: string) {
    if (raised === null) text += part;
    else raised += part;
  }
  function endRaised() {
    if (raised !== null && !(leadsOn && NOTE_MARK.test(raised))) text += raised;
    raised = null;
  }
  const parser = new Parser(
    {
      onopentag(name) {
        if (HIDDEN.has(name)) hidden++;
        else if (BLOCKS.has(name)) write('\n');
        else if (name === 'a') {
          leadsOn = true;
          isLinkBlank = true;
        } else if (name === 'sup') {
          endRaised();
          raised = '';
          leadsOn = isLinkBlank;
        }
        if (name === 'pre') isAsWritten = true;
      },
      ontext(part) {
        if (hidden > 0) return;
        if (isLinkBlank && OWN_LINK.test(part)) {
          ownLink = part;
          return;
        }
        if (/\S/.test(part)) {
          write(ownLink);
          ownLink = '';
          isLinkBlank = false;
        }
        write(isAsWritten ? part : part.replace(/\s+/g, ' '));
      },
      onclosetag(name) {
        if (HIDDEN.has(name)) hidden--;
        else if (BLOCKS.has(name)) write('\n');
        else if (CELLS.has(name)) write(' ');
        else if (name === 'a') {
          isLinkBlank = false;
          ownLink = '';
        } else if (name === 'sup') endRaised();
        if (name === 'pre') isAsWritten = false;
      },
    },
    { decodeEntities: true },
  );
  parser.end(html);
  endRaised();
  return text;
}

/** Tags begin with a letter: "a < b" is text. */
const TAG = /<[a-z!/?]/i;

/** Plain text with one paragraph a line, from a piece of HTML or from text. */
export function htmlToText(html: string): string {
  if (TAG.test(html)) return tidyText(renderedText(html));
  if (!html.includes('&')) return tidyText(html);
  // Plain text with escaped signs keeps its lines.
  return tidyText(html.split('\n').map(renderedText).join('\n'));
}
