import { Parser } from 'htmlparser2';

/** An element of a drawing. */
interface Part {
  readonly parts: Part[];
  /** The names of those that it shows once more. */
  readonly shown: string[];
  size?: number;
}

/** The browser takes a second for so many. */
const MOST_REPEATED = 20_000;
const DEEPEST = 500;
const PIECE = 65_536;

/** Other references, such as a link or an editor's label, show nothing again. */
function shownBy(element: string, attributes: Readonly<Record<string, string>>): string[] {
  const link = attributes.href ?? attributes['xlink:href'] ?? '';
  const [, used] = (/(?:^|:)(?:use|feImage)$/.test(element) && link.match(/#(\S+)/)) || [];
  const others = Object.values(attributes).flatMap((value) =>
    [...value.matchAll(/url\([^#()]*#([^\s"')]+)/g)].map(([, id = '']) => id),
  );
  return used === undefined ? others : [used, ...others];
}

/**
 * Whether a drawing (SVG) shows its parts over and over: each of a few lines can double the one before
 * it, until a page that draws them has taken all memory.
 */
export function unfoldsTooFar(svg: string): boolean {
  const named = new Map<string, Part>();
  const drawing: Part = { parts: [], shown: [] };
  const open = [drawing];
  let written = 1;

  const parser = new Parser(
    {
      onopentag(name, attributes) {
        const part = { parts: [], shown: shownBy(name, attributes) };
        // Of two with the same name, the browser takes the first.
        if (attributes.id !== undefined && !named.has(attributes.id))
          named.set(attributes.id, part);
        open.at(-1)?.parts.push(part);
        open.push(part);
        written++;
      },
      onclosetag: () => void open.pop(),
    },
    { xmlMode: true },
  );
  // In pieces: the parser takes ever longer for parts in parts.
  for (let at = 0; at < svg.length; at += PIECE) {
    parser.write(svg.slice(at, at + PIECE));
    if (open.length > DEEPEST) return true;
  }

  function sizeOf(part: Part, depth: number): number {
    if (part.size !== undefined) return part.size;
    // What is met again before it is known lies within itself.
    part.size = Number.POSITIVE_INFINITY;
    if (depth > DEEPEST) return part.size;
    let size = 1;
    for (const inner of part.parts) size += sizeOf(inner, depth + 1);
    for (const id of part.shown) {
      const again = named.get(id);
      if (again) size += sizeOf(again, depth + 1);
    }
    part.size = size;
    return size;
  }
  return sizeOf(drawing, 0) - written > MOST_REPEATED;
}
