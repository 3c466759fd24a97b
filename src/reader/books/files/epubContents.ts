import { HEADING_MARK } from '../chapters/headings';
import { localName, readMarkup } from '../markup';
import { entryAt } from './epubAddress';

const OTHER_LISTS = /^(?:pagelist|navlist)$/;

/** What the table of contents, of the newer or the older kind, calls each document. */
export function readContents(xml: string, path: string): ReadonlyMap<string, string> {
  const names = new Map<string, string>();
  let name = '';
  let link = '';
  const add = (address: string) => {
    const document = entryAt(path, address);
    const text = name.replace(/\s+/g, ' ').trim();
    // Later names are those of its parts.
    if (text && !names.has(document)) names.set(document, text);
  };
  readMarkup(
    xml,
    {
      open(tag, attributes) {
        const element = localName(tag);
        const type = attributes['epub:type'] ?? 'toc';
        if (OTHER_LISTS.test(element) || (element === 'nav' && type !== 'toc')) return false;
        if (element === 'a' || element === 'text') name = '';
        if (element === 'a') link = attributes.href ?? '';
        if (element === 'content') add(attributes.src ?? '');
        return true;
      },
      close(tag) {
        if (localName(tag) === 'a' && link) add(link);
      },
      text(text) {
        name += text;
      },
    },
    { isXml: true },
  );
  return names;
}

export interface EpubPage {
  readonly path: string;
  readonly text: string;
}

/** Fewer names are those of a cover and its text. */
const FEWEST_CHAPTERS = 3;

const lettersOf = (text: string) => text.replace(/[^\p{L}\p{N}]+/gu, '').toLowerCase();

/**
 * Many books set their headings as ordinary lines in a larger type. Then the names in the table of
 * contents tell where chapters begin.
 */
export function nameChapters(
  pages: readonly EpubPage[],
  names: ReadonlyMap<string, string>,
): string[] {
  const named = pages.filter(({ path }) => names.has(path));
  const headed = named.filter(({ text }) => text.includes(HEADING_MARK));
  const isNeeded = named.length >= FEWEST_CHAPTERS && headed.length < named.length / 2;
  if (!isNeeded) return pages.map(({ text }) => text);
  return pages.map(({ path, text }) => {
    const name = names.get(path);
    if (!name || text === '' || text.includes(HEADING_MARK)) return text;
    const [first = ''] = text.split('\n\n', 1);
    const isThere = lettersOf(first) === lettersOf(name);
    return `${HEADING_MARK}${name}\n\n${isThere ? text.slice(first.length) : text}`;
  });
}
