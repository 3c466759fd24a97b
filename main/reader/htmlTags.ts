// Reads single tags of a page, without building the page. The pages are those of strangers, so no
// pattern here may take more than one look at each character.

/** Honest pages have fewer of any kind that is looked for here. */
const MOST_TAGS = 1000;

/** The tags of this name, up to where the next one begins. */
export const tagsIn = (html: string, name: string): readonly string[] =>
  html.match(new RegExp(`<${name}\\b[^<>]*>`, 'gi'))?.slice(0, MOST_TAGS) ?? [];

export function attributeOf(tag: string, name: string): string | undefined {
  const [, double, single, bare] =
    tag.match(new RegExp(`\\s${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)'|([^\\s"'>]+))`, 'i')) ?? [];
  return (double ?? single ?? bare)?.replaceAll('&amp;', '&').trim();
}

/** What the page's addresses are seen from. */
export const baseOf = (html: string, pageUrl: string): string =>
  resolveWeb(attributeOf(tagsIn(html, 'base')[0] ?? '', 'href'), pageUrl) ?? pageUrl;

/** An address of the web, seen from `base`; undefined for any other. */
export function resolveWeb(address: string | undefined, base: string): string | undefined {
  const url = address === undefined ? null : URL.parse(address, base);
  return url && /^https?:$/.test(url.protocol) ? url.href : undefined;
}
