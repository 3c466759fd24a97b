const THUMBNAIL = /^<media:thumbnail\b([^>]*?)(?:\/>|>(.*?)<\/media:thumbnail>)/is;
const URL_ATTRIBUTE = /\burl\s*=\s*(?:"([^"]*)"|'([^']*)')/i;

/**
 * The thumbnail of each item, from the document's text: some sites write the address as text, where
 * the feed parser does not look. Undefined when the text has another number of items.
 */
export function itemThumbnails(
  text: string,
  count: number,
): readonly (string | undefined)[] | undefined {
  if (!text.includes('<media:thumbnail')) return undefined;
  const items = text.split(/<item[\s>]/i).slice(1);
  const thumbnails = items.map((rest) => {
    const [item = ''] = rest.split(/<\/item>/i, 1);
    const start = item.search(/<media:thumbnail\b/i);
    const [, attributes = '', content = ''] = item.slice(Math.max(start, 0)).match(THUMBNAIL) ?? [];
    const [, double, single] = attributes.match(URL_ATTRIBUTE) ?? [];
    const address = (double ?? single ?? content).trim().replaceAll('&amp;', '&');
    return /^https?:\/\//i.test(address) ? address : undefined;
  });
  return thumbnails.length === count ? thumbnails : undefined;
}
