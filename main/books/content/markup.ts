import { Parser } from 'htmlparser2';
import { BookFileFailure } from './bookFileFailure';

export type Attributes = Readonly<Record<string, string>>;

export interface MarkupReader {
  /** False leaves the element out, with all it holds. */
  open(name: string, attributes: Attributes): boolean;
  close(name: string): void;
  text(text: string): void;
}

/** Deeper than any book; each level costs the parser time at every tag. */
const DEEPEST = 5000;

/** Reads a document once, from its first tag to its last, however badly it is written. */
export function readMarkup(
  markup: string,
  reader: MarkupReader,
  { isXml = false }: { readonly isXml?: boolean } = {},
): void {
  let depth = 0;
  /** The level of the element that is left out. */
  let leftOut = Number.POSITIVE_INFINITY;
  const parser = new Parser(
    {
      onopentag(name, attributes) {
        depth++;
        if (depth > DEEPEST) throw new BookFileFailure('broken');
        if (depth < leftOut && !reader.open(name, attributes)) leftOut = depth;
      },
      onclosetag(name) {
        if (depth < leftOut) reader.close(name);
        else if (depth === leftOut) leftOut = Number.POSITIVE_INFINITY;
        depth--;
      },
      ontext(text) {
        if (depth < leftOut) reader.text(text);
      },
    },
    { xmlMode: isXml, recognizeSelfClosing: true },
  );
  parser.end(markup);
}

/** The name without its namespace. */
export const localName = (name: string): string => name.slice(name.indexOf(':') + 1).toLowerCase();

/** The first text of each of these elements, white space made plain; empty where there is none. */
export function readFields<Name extends string>(
  xml: string,
  names: readonly Name[],
): Readonly<Record<Name, string>> {
  const fields = Object.fromEntries(names.map((name) => [name, ''])) as Record<Name, string>;
  const found = new Set<string>();
  let open: Name | undefined;
  readMarkup(
    xml,
    {
      open(tag) {
        const name = names.find((each) => each === localName(tag));
        if (!open && name && !found.has(name)) {
          found.add(name);
          open = name;
        }
        return true;
      },
      close(tag) {
        if (localName(tag) === open) open = undefined;
      },
      text(text) {
        if (open) fields[open] += text;
      },
    },
    { isXml: true },
  );
  for (const name of names) fields[name] = fields[name].replace(/\s+/g, ' ').trim();
  return fields;
}
