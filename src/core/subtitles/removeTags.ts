/**
 * Removes what matches up to the last closing mark. Past it nothing can match, and a search from
 * every opening mark to the end would take forever in a strange file.
 */
export function removeTags(pattern: RegExp, closing: string, text: string): string {
  const end = text.lastIndexOf(closing) + 1;
  return end > 0 ? text.slice(0, end).replace(pattern, '') + text.slice(end) : text;
}
