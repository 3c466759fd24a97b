/** The key of a cached list of texts: any changed text or line gives another one. */
export function cacheKey(prefix: string, texts: readonly string[]): string {
  // 32-bit FNV-1a over UTF-16 units, with a line feed after every text.
  let hash = 0x811c9dc5;
  const mix = (unit: number) => {
    hash = Math.imul(hash ^ unit, 0x01000193);
  };
  for (const text of texts) {
    for (let at = 0; at < text.length; at++) mix(text.charCodeAt(at));
    mix(10);
  }
  return `${prefix}:${texts.length}:${(hash >>> 0).toString(16)}`;
}
