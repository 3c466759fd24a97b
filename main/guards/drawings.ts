import { Parser } from 'htmlparser2';
import { nameIn, namesIn, namesOfClasses, ODD } from './drawnNames';

type Attributes = Readonly<Record<string, string>>;

/** An element, and what is drawn with it: those within it, and others that it names. */
interface Part {
  readonly element: string;
  readonly attributes: Attributes;
  readonly inner: Part[];
  readonly names: string[];
  /** What drawing it alone takes, in letters of plain shapes. */
  letters: number;
  total?: number;
}

/** What editors draw with, and in the last line what browsers pass over. Nothing here moves or runs. */
const KNOWN = new Set(
  `svg g a switch defs symbol use title desc metadata style image
  path rect circle ellipse line polyline polygon text tspan textPath
  linearGradient radialGradient stop pattern marker clipPath mask
  filter feBlend feColorMatrix feComponentTransfer feComposite feFlood feFuncA feFuncB feFuncG feFuncR
  feGaussianBlur feMerge feMergeNode feMorphology feOffset
  foreignObject flowRoot flowRegion flowPara font font-face glyph missing-glyph color-profile`.split(
    /\s+/,
  ),
);
/** Elements of other languages are an editor's own notes. */
const DRAWN_LANGUAGES = /svg|html|Math/;
/** Old editors declare addresses on top. */
const KNOWN_TOP =
  /<!ATTLIST\s+svg\s+xmlns:xlink [^<>]*>|<!ENTITY\s+ns_(?:svg|(?!\w+\s+\S*(?:svg|html|Math))\w+)\s+"[\w:/.]*"\s*>/g;
const ODD_TOP = /<!(?:ENTITY|ATTLIST)|<\?xml-stylesheet/;
const LENGTHS = /^(?:d|points|pathLength|[xyr][12xy]?|width|height)$/;

/** A browser draws them in a few seconds, beside the page. */
const MOST_LETTERS = 4_000_000;
const TEXT_LETTERS = 200;
const SHADOW_LETTERS = 5000;
/** Each may double the work for a shadow; two soft shadows need five. */
const MOST_MIXED = 8;
/** Markers stand at each corner, which takes as many letters at least. */
const CORNER_LETTERS = 4;
const DEEPEST = 100;
const PIECE = 4096;

const numbersIn = (text: string) => (text.match(/\d*\.?\d+(?:e[+-]?\d+)?/gi) ?? []).map(Number);

/** The shortest dash of all: each line may be cut up into such. */
const shortestDash = (svg: string) =>
  [...svg.matchAll(/dasharray[\s"':=]*([\d.e\s,+-]*)/gi)]
    .map(([, dashes = '']) => Math.max(...numbersIn(dashes)))
    .reduce((least, dash) => (dash > 0 ? Math.min(least, dash) : least), Number.POSITIVE_INFINITY);

function readPart(element: string, attributes: Attributes, dash: number): Part {
  const part: Part = { element, attributes, inner: [], names: [], letters: element.length };
  const sumOf = (lengths = '') => numbersIn(lengths).reduce((sum, length) => sum + length, 0);
  if (element.startsWith('fe')) part.letters += SHADOW_LETTERS * (1 + sumOf(attributes.radius));
  for (const [name, value] of Object.entries(attributes)) {
    if (LENGTHS.test(name)) part.letters += sumOf(value) / dash;
    if (name.endsWith('href')) {
      if (/^(?:use|image)$/.test(element)) part.names.push(nameIn(value) ?? '');
      continue;
    }
    part.letters += name.length + value.length;
    if (!/:|^(?:id|class|unicode|on.*)$/.test(name)) part.names.push(...namesIn(value));
  }
  return part;
}

/**
 * Whether a stranger's drawing (SVG) may be shown: it consists of what editors draw with, and isn't too
 * large once each part is written out wherever it shows. A few lines can double the one before them
 * until a page that draws them has taken all memory.
 */
export function isPlainDrawing(svg: string): boolean {
  if (ODD_TOP.test(svg.replace(KNOWN_TOP, ''))) return false;
  const dash = shortestDash(svg);
  const drawing = readPart('svg', { class: '' }, dash);
  const named = new Map<string, Part>([[ODD, { ...drawing, total: Number.POSITIVE_INFINITY }]]);
  const open = [drawing];
  let sheet = '';
  let mixed = 0;

  function isDrawn(prefix?: string) {
    const language = prefix ? `xmlns:${prefix}` : 'xmlns';
    const address = open.findLast(({ attributes }) => language in attributes)?.attributes[language];
    return DRAWN_LANGUAGES.test(address ?? '');
  }

  const parser = new Parser(
    {
      onopentag(name, attributes) {
        const [element = '', prefix] = name.split(':').reverse();
        const part = readPart(element, attributes, dash);
        open.at(-1)?.inner.push(part);
        open.push(part);
        if (element === 'filter') mixed = 0;
        if (/^fe(?:Blend|Composite|MergeNode)$/.test(element)) mixed++;
        if (mixed > MOST_MIXED || (!KNOWN.has(element) && isDrawn(prefix))) part.names.push(ODD);
        // Of two with the same name, the browser takes the first.
        if (attributes.id && !named.has(attributes.id)) named.set(attributes.id, part);
      },
      ontext(text) {
        const part = open.at(-1);
        if (part?.element === 'style') sheet += text;
        else if (part && /^(?:text|tspan|textPath|a)$/.test(part.element))
          part.letters += text.length * TEXT_LETTERS;
      },
      onclosetag() {
        if (open.pop()?.element === 'style') sheet += '}';
      },
    },
    { xmlMode: true },
  );
  // In pieces: the parser takes ever longer for parts in parts.
  for (let at = 0; at < svg.length; at += PIECE) {
    parser.write(svg.slice(at, at + PIECE));
    if (open.length > DEEPEST) return false;
  }
  const styled = namesOfClasses(sheet);

  function totalOf(part: Part, depth: number): number {
    if (part.total !== undefined) return part.total;
    // What is met again before it is known lies within itself.
    part.total = Number.POSITIVE_INFINITY;
    if (depth > DEEPEST) return part.total;
    let total = part.letters;
    for (const inner of part.inner) {
      if (total > MOST_LETTERS) return total;
      total += totalOf(inner, depth + 1);
    }
    const corners = total / CORNER_LETTERS;
    const classes = part.attributes.class?.split(/\s+/) ?? [];
    for (const names of [part.names, ...classes.map((name) => styled.get(name) ?? [])])
      for (const name of names) {
        if (total > MOST_LETTERS) return total;
        const again = named.get(name);
        if (!again || /Gradient$/.test(again.element)) total++;
        else
          total +=
            totalOf(again, depth + 1) * (/^(?:marker|pattern)$/.test(again.element) ? corners : 1);
      }
    part.total = total;
    return total;
  }
  return totalOf(drawing, 0) <= MOST_LETTERS;
}
