/*
 * Follows the container file to the package file, collects the documents in reading order and
 * turns them into one text. Encryption is checked first, so a protected book fails with its own
 * reason and not as a broken one. Each step looks up entries by name in the unpacked zip, and only
 * a missing package file is fatal here: a missing page counts as empty.
 */
import { decodeDocument } from '../../../../src/textEncoding';
import { BookFileFailure } from '../bookFileFailure';
import { type Attributes, localName, readFields, readMarkup } from '../markup';
import type { BookContent } from './bookContent';
import { entryAt } from './epubAddress';
import { pagesToBookText } from './html';
import { readZip } from './zip';

/** The start tags of these elements, whatever their namespace is called. */
function startTags(
  xml: string,
  names: readonly string[],
): (Attributes & { readonly '': string })[] {
  const tags: (Attributes & { readonly '': string })[] = [];
  readMarkup(
    xml,
    {
      open(tag, attributes) {
        const name = localName(tag);
        // No attribute has an empty name, so the element's name can't collide with one under that
        // key.
        if (names.includes(name)) tags.push({ ...attributes, '': name });
        return true;
      },
      close() {},
      text() {},
    },
    { isXml: true },
  );
  return tags;
}

/** Fonts are often encrypted, and no text needs them. */
const isProtected = (encryption: string) =>
  startTags(encryption, ['cipherreference']).some(
    ({ URI = '' }) => !/\.(?:otf|ttf|woff2?)$/i.test(URI),
  );

export function readEpub(bytes: Uint8Array): BookContent {
  const entries = readZip(bytes);
  const textOf = (name: string) => {
    // A name written with separate accents finds the entry under its composed form.
    const entry = entries.get(name.normalize('NFC'));
    return entry && decodeDocument(entry);
  };

  if (isProtected(textOf('META-INF/encryption.xml') ?? '')) throw new BookFileFailure('drm');
  const [rootFile] = startTags(textOf('META-INF/container.xml') ?? '', ['rootfile']);
  const packagePath = rootFile?.['full-path'] ?? '';
  const packageFile = textOf(packagePath);
  if (packageFile === undefined) throw new BookFileFailure('broken');

  const documents = new Map<string, string>();
  // A document stands in the order once, however often it is named.
  const spine = new Set<string>();
  // Items must stand before the itemrefs that name them, as ids are resolved on the way. An
  // unknown one adds an empty path, which the set holds once at most.
  for (const { '': name, id, href, idref, ...tag } of startTags(packageFile, ['item', 'itemref'])) {
    if (name === 'itemref') spine.add(documents.get(idref ?? '') ?? '');
    else if (id && href && /html|xml/i.test(tag['media-type'] ?? '')) {
      // From "OEBPS/book.opf", "a%20b.xhtml" leads to "OEBPS/a b.xhtml".
      documents.set(id, entryAt(packagePath, href));
    }
  }
  // All pages go in together, because menus and loud headings are judged over the whole book.
  const pages = pagesToBookText([...spine].map((path) => textOf(path) ?? ''));
  const { title, creator, language } = readFields(packageFile, ['title', 'creator', 'language']);
  const text = pages.filter((page) => page !== '').join('\n\n');
  return { title, author: creator, language, text };
}
