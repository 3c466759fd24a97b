const HIGH_SURROGATE = /[\ud800-\udbff]$/;

/** The start of a text, at most `most` UTF-16 units long. It never ends in half a character. */
export function truncate(text: string, most: number): string {
  return text.length <= most ? text : text.slice(0, most).replace(HIGH_SURROGATE, '');
}

const LONGEST_TITLE = 300;

/** Titles travel to the account, whose database refuses half a character. */
export const truncateTitle = (title: string): string => truncate(title, LONGEST_TITLE);
