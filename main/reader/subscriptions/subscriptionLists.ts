// Lists of subscriptions, as feed readers exchange them.
import { generateOpml, type Opml, parseOpml } from 'feedsmith';
import { truncateTitle } from '../../../src/core/truncate';

export interface OpmlEntry {
  readonly title: string;
  readonly url: string;
  readonly siteUrl?: string;
}

type Outlines = readonly Opml.Outline<string>[];

const entriesOf = (outlines: Outlines = []): OpmlEntry[] =>
  outlines.flatMap(({ xmlUrl, title, text, htmlUrl, outlines: inner }) => [
    ...(xmlUrl
      ? [
          {
            title: truncateTitle(title ?? text ?? xmlUrl),
            url: xmlUrl,
            ...(htmlUrl && { siteUrl: htmlUrl }),
          },
        ]
      : []),
    ...entriesOf(inner),
  ]);

/** Folders are left out, and each address comes once. Throws when the text is no such list. */
export function readOpml(text: string): OpmlEntry[] {
  const seen = new Set<string>();
  return entriesOf(parseOpml(text).body?.outlines).filter(({ url }) => {
    const isNew = !seen.has(url);
    seen.add(url);
    return isNew;
  });
}

const TITLE = 'Tessaline 订阅';

const outlineOf = ({ title, url, siteUrl }: OpmlEntry) => ({
  type: 'rss',
  text: title,
  title,
  xmlUrl: url,
  ...(siteUrl && { htmlUrl: siteUrl }),
});

export const writeOpml = (feeds: readonly OpmlEntry[], now: number): string =>
  generateOpml({
    head: { title: TITLE, dateCreated: new Date(now) },
    // The format wants an outline even where there is nothing to list.
    body: { outlines: feeds.length > 0 ? feeds.map(outlineOf) : [{ text: TITLE }] },
  });
