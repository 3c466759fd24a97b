/** What is said where the pointer is: one row of at most `limit` characters. */
export function shortLine(text: string, limit = 24): string {
  const characters = [...text.replace(/\s+/g, ' ').trim()];
  return characters.length > limit
    ? `${characters.slice(0, limit).join('')}…`
    : characters.join('');
}
