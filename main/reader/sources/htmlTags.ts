// Reads single tags of a page's head, without building the page.

export function attributeOf(tag: string, name: string): string | undefined {
  const [, double, single, bare] =
    tag.match(new RegExp(`\\s${name}\\s*=\\s*(?:"([^"]*)"|'([^']*)'|([^\\s"'>]+))`, 'i')) ?? [];
  return (double ?? single ?? bare)?.replaceAll('&amp;', '&').trim();
}

/** An address of the web, seen from `base`; undefined for any other. */
export function resolveWeb(address: string | undefined, base: string): string | undefined {
  const url = address === undefined ? null : URL.parse(address, base);
  return url && /^https?:$/.test(url.protocol) ? url.href : undefined;
}
