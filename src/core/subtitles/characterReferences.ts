// no-i18n: names of signs
/** Signs that a file writes by name. Those of Latin letters are in the order of their numbers. */
const LATIN =
  'nbsp iexcl cent pound curren yen brvbar sect uml copy ordf laquo not shy reg macr deg plusmn sup2 sup3 acute micro para middot cedil sup1 ordm raquo frac14 frac12 frac34 iquest Agrave Aacute Acirc Atilde Auml Aring AElig Ccedil Egrave Eacute Ecirc Euml Igrave Iacute Icirc Iuml ETH Ntilde Ograve Oacute Ocirc Otilde Ouml times Oslash Ugrave Uacute Ucirc Uuml Yacute THORN szlig agrave aacute acirc atilde auml aring aelig ccedil egrave eacute ecirc euml igrave iacute icirc iuml eth ntilde ograve oacute ocirc otilde ouml divide oslash ugrave uacute ucirc uuml yacute thorn yuml';
const FIRST_LATIN = 0xa0;

const NAMED: ReadonlyMap<string, string> = new Map([
  ...LATIN.split(' ').map((name, at): [string, string] => [
    name,
    String.fromCharCode(FIRST_LATIN + at),
  ]),
  ['amp', '&'],
  ['lt', '<'],
  ['gt', '>'],
  ['quot', '"'],
  ['apos', "'"],
  ['lrm', '\u200e'],
  ['rlm', '\u200f'],
  ['OElig', 'Œ'],
  ['oelig', 'œ'],
  ['hellip', '…'],
  ['ndash', '–'],
  ['mdash', '—'],
  ['lsquo', '‘'],
  ['rsquo', '’'],
  ['ldquo', '“'],
  ['rdquo', '”'],
  ['euro', '€'],
]);

const REFERENCE = /&(?:#(\d{1,7})|#x([\da-f]{1,6})|([a-z]+\d{0,2}));/gi;

/** The character of a number; none for numbers that no text can hold. */
function numbered(code: number): string | undefined {
  const isText = code >= 0x20 && code <= 0x10ffff && (code < 0xd800 || code > 0xdfff);
  return isText ? String.fromCodePoint(code) : undefined;
}

const signOf = ([decimal, hex, name]: readonly (string | undefined)[]) =>
  name === undefined
    ? numbered(decimal === undefined ? Number.parseInt(`${hex}`, 16) : Number(decimal))
    : NAMED.get(name);

const DIRECTION_MARKS = /[\u200e\u200f]/g;
const RIGHT_TO_LEFT = /[\u0590-\u08ff\ufb1d-\ufdff\ufe70-\ufefc]/;

/**
 * Puts the signs in the place of references such as "&amp;" and "&#39;". Unknown ones stay. Marks of
 * direction, with which some programs begin every line, go where all letters run one way: 人 behind one
 * is read じん.
 */
export function decodeReferences(text: string): string {
  if (hasPlainSigns(text)) return text;
  const decoded = text.replace(REFERENCE, (whole, ...parts) => signOf(parts) ?? whole);
  return RIGHT_TO_LEFT.test(decoded) ? decoded : decoded.replace(DIRECTION_MARKS, '');
}

/** Whether there is nothing to decode, as in most files. */
export const hasPlainSigns = (text: string): boolean =>
  !text.includes('&') && !text.includes('\u200e') && !text.includes('\u200f');

/** Writes what stands in a text like a reference so that it is read back as it was. */
export const escapeReferences = (text: string): string =>
  text.replace(REFERENCE, (whole) =>
    decodeReferences(whole) === whole ? whole : `&amp;${whole.slice(1)}`,
  );
