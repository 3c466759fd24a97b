import { Parser } from 'htmlparser2';

type Attributes = Readonly<Record<string, string>>;

/** An element of a drawing. */
interface Part {
  readonly element: string;
  readonly attributes: Attributes;
  readonly parts: Part[];
  /** What drawing it alone takes, in shapes. */
  readonly own: number;
  size?: number;
}

/** The browser takes a second for so many shapes. */
const MOST_REPEATED = 20_000;
const DEEPEST = 500;
const MOST_FOLLOWED = 200_000;
const PIECE = 65_536;
/** A corner of a path takes about as many letters. */
const CORNER_LETTERS = 8;
const DASHES_PER_SHAPE = 500;
const BLUR_SHAPES = 300;

/** Editors note addresses so; other names may stand for whole parts of a drawing. */
const ODD_ENTITY = /<!ENTITY(?!\s+\w+\s+(["'])https?:[\w./-]*\1\s*>)|<\?xml-stylesheet/i;
/** Pictures in a drawing may be drawings again. */
const ODD_DATA = /data:(?!image\/(?:png|jpe?g|gif|webp)[;,]|font\/|application\/)/i;
/** Ways to show a part that can't be followed here. Honest drawings hardly need them. */
const ODD_STYLE =
  /\\|attr\(|@import|^(?:--|initial-value:).*url\(|^(?:-webkit-)?(?:mask|clip-path|filter|all)\b.*(?:inherit|unset|revert)/i;
const STYLES = /^(?:style|mask|clip-path|filter|fill|stroke|marker.*)$/;
const ADDRESS = /(?:^|:)(?:href|src|srcset)$/;
const MIXES = /^fe(?:Blend|Composite|DisplacementMap|MergeNode)$/;

/** Stand for a name that can't be followed, and for a blur that needs no filter. */
const ODD = 'odd name';
const BLUR = 'a blur';

const partOf = (element: string, attributes: Attributes, own: number): Part => ({
  element,
  attributes,
  parts: [],
  own,
});

const nameIn = (address: string) => {
  const name = address.slice(address.indexOf('#') + 1);
  return /^[^\s"'()%]+$/.test(name) ? name : ODD;
};

function shownByStyle(style: string): string[] {
  const urls = [...style.matchAll(/url\(([^)]*)/gi)].flatMap(([, written = '']) => {
    const address = written.trim();
    const [quote = ''] = address.match(/^["']/) ?? [];
    if (!address.includes('#')) return [];
    return quote && !address.endsWith(quote)
      ? ODD
      : nameIn(address.slice(quote.length, address.length - quote.length).trim());
  });
  return [...urls, ...[...style.matchAll(/(?:blur|drop-shadow)\(/gi)].map(() => BLUR)];
}

/** The names of those that an element shows once more: links and editors' labels show nothing. */
const shownBy = ({ element, attributes }: Part) =>
  Object.entries(attributes).flatMap(([name, value]) => {
    if (ADDRESS.test(name))
      return /^(?:use|feImage)$/.test(element) && value.includes('#') ? nameIn(value.trim()) : [];
    return value.includes('(') ? shownByStyle(value) : [];
  });

/** Browsers pass over spaces, also within an address. */
const isOddStyle = (style: string) => {
  const written = style.replace(/\s/g, '');
  return ODD_DATA.test(written) || written.split(/[;{}]/).some((one) => ODD_STYLE.test(one));
};

const isOdd = ({ element, attributes }: Part) =>
  (/^(?:set|animate)$/.test(element) &&
    /href|class|style|id$/.test(attributes.attributeName ?? '')) ||
  Object.entries(attributes).some(([name, value]) => {
    if (ADDRESS.test(name)) return ODD_DATA.test(value.replace(/\s/g, ''));
    return STYLES.test(name) && isOddStyle(name === 'style' ? value : `${name}:${value}`);
  });

/** What a style sheet lets elements show, by their names and classes; `*` stands for all. */
function readSheet(sheet: string): Map<string, string[]> {
  const shown = new Map<string, string[]>();
  for (const rule of sheet.split('}')) {
    const ids = shownByStyle(rule);
    if (ids.length === 0) continue;
    const selector = rule.slice(0, Math.max(0, rule.lastIndexOf('{')));
    const isPlain = /^[\s\w.#,>-]+$/.test(selector);
    for (const name of new Set((isPlain && selector.match(/[.#]?[\w-]+/g)) || ['*'])) {
      const known = shown.get(name) ?? [];
      known.push(...ids);
      shown.set(name, known);
    }
  }
  return shown;
}

const styledAs = ({ element, attributes: { id, class: classes = '' } }: Part) => [
  '*',
  element,
  `#${id}`,
  ...classes.split(/\s+/).map((name) => `.${name}`),
];

/** `mixed` is how many parts of a filter have put pictures together: each may double the last. */
function costOf(element: string, { radius = '' }: Attributes, mixed: number): number {
  if (MIXES.test(element)) return 2 ** mixed;
  if (element === 'feGaussianBlur' || element === 'feDropShadow') return BLUR_SHAPES;
  const widest = Math.max(...radius.split(/[\s,]+/).map(Number));
  return element === 'feMorphology' ? 1 + widest * 3 : 1;
}

/** How far the lines of an element may reach, at most. */
function reachOf({ d = '', points = '', ...others }: Attributes): number {
  const { x1, x2, y1, y2, r, rx, ry, width, height, pathLength } = others;
  const sides = [x1, x2, y1, y2, r, rx, ry, width, height, pathLength];
  const numbers = `${d} ${points} ${sides.join(' ')}`.match(/\d*\.?\d+(?:e[+-]?\d+)?/gi) ?? [];
  return numbers.reduce((sum, number) => sum + Number(number), 0);
}

/** The shortest dash that lines are cut into; 0 without any. */
function shortestDash(svg: string): number {
  const lists = [...svg.matchAll(/stroke-dasharray[\s"':=]*([\d.,e\s+-]+)/gi)];
  const dashes = lists.flatMap(([, list = '']) => {
    const longest = Math.max(...list.split(/[\s,]+/).map((dash) => Number(dash) || 0));
    return longest > 0 ? longest : [];
  });
  return dashes.reduce((least, dash) => Math.min(least, dash), dashes[0] ?? 0);
}

/**
 * Whether a drawing (SVG) shows its parts over and over: each of a few lines can double the one before
 * it, until a page that draws them has taken all memory. One that can't be followed counts as such, and
 * so do endless blurs and dashes.
 */
export function unfoldsTooFar(svg: string): boolean {
  if (ODD_ENTITY.test(svg)) return true;
  const named = new Map([
    [ODD, partOf('', {}, Number.POSITIVE_INFINITY)],
    [BLUR, partOf('', {}, BLUR_SHAPES)],
  ]);
  const drawing = partOf('', {}, 1);
  const open = [drawing];
  const all: Part[] = [];
  let mixed = 0;
  let sheet = '';

  const parser = new Parser(
    {
      onopentag(name, attributes) {
        const element = name.replace(/^.*:/, '');
        if (element === 'filter') mixed = 0;
        if (MIXES.test(element)) mixed++;
        const part = partOf(element, attributes, costOf(element, attributes, mixed));
        // Of two with the same name, the browser takes the first.
        if (attributes.id !== undefined && !named.has(attributes.id))
          named.set(attributes.id, part);
        open.at(-1)?.parts.push(part);
        open.push(part);
        all.push(part);
      },
      ontext(text) {
        if (open.at(-1)?.element === 'style') sheet += text;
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
    if (open.length > DEEPEST) return true;
  }
  if (isOddStyle(sheet) || all.some(isOdd)) return true;
  const styled = readSheet(sheet);
  let followed = 0;

  function sizeOf(part: Part, depth: number): number {
    if (part.size !== undefined) return part.size;
    // What is met again before it is known lies within itself.
    part.size = Number.POSITIVE_INFINITY;
    if (depth > DEEPEST) return part.size;
    let size = part.own;
    for (const inner of part.parts) size += sizeOf(inner, depth + 1);
    const byStyle = styled.size > 0 ? styledAs(part).map((name) => styled.get(name) ?? []) : [];
    for (const ids of [shownBy(part), ...byStyle]) {
      followed += ids.length;
      if (followed > MOST_FOLLOWED) return part.size;
      for (const id of ids) {
        const again = named.get(id);
        if (again) size += sizeOf(again, depth + 1);
      }
    }
    part.size = size;
    return size;
  }

  const dash = shortestDash(svg);
  const reach = dash && all.reduce((sum, { attributes }) => sum + reachOf(attributes), 0);
  const dashes = dash && reach / dash / DASHES_PER_SHAPE;
  // One marker stands at each corner of a path.
  const markers = all.filter(({ element }) => element === 'marker');
  const letters =
    markers.length &&
    all.reduce((sum, { attributes: { d = '', points = '' } }) => sum + d.length + points.length, 0);
  const marks =
    markers.reduce((sum, marker) => sum + sizeOf(marker, 0), 0) * (letters / CORNER_LETTERS);
  // Sizes that are no numbers are too large as well.
  return !(sizeOf(drawing, 0) - all.length + dashes + marks <= MOST_REPEATED);
}
