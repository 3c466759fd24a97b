// Texts of Project Gutenberg, with the library's own words around them.

/** A long title goes on in the next line. */
const START =
  /^\*\*\* ?START OF (?:THE|THIS) PROJECT GUTENBERG EBOOK(?:[^\n*]*(?:\n(?![ \t]*\n)[^\n*]+){0,3}\*\*\*)?.*$/im;
/** The texts of the first years end their header like this. */
const OLD_START = /^\*END\*? ?THE SMALL PRINT!.*$/im;
const END =
  /^(?:\*\*\* ?END OF (?:THE|THIS) PROJECT GUTENBERG EBOOK|End of (?:the |this )?Project Gutenberg(?:['’]s| E(?:Book|text))).*$/im;
const CREDITS = /^(?:Produced|E-?text prepared|Transcribed|Prepared) by .*(?:\n.*\S.*)*/i;

/** Emphasis is written _like this_, or =like this=. */
const BOLD = /(?<![\p{L}\p{N}=])=([^=\n]{1,200})=(?![\p{L}\p{N}=])/gu;

/** The text between the library's header and its licence. */
export function stripGutenberg(text: string): string {
  const plain = text.replaceAll('\r', '');
  const start = START.exec(plain) ?? OLD_START.exec(plain);
  const body = start ? plain.slice(start.index + start[0].length) : plain;
  const end = END.exec(body);
  const inner = (end ? body.slice(0, end.index) : body).trim();
  return start ? inner.replace(CREDITS, '').replace(BOLD, '$1').trim() : inner;
}

export interface BookHead {
  readonly title: string;
  readonly author: string;
}

/** What the library's header says about a text; null for texts from elsewhere. */
export function gutenbergHead(text: string): BookHead | null {
  const start = START.exec(text) ?? OLD_START.exec(text);
  if (!start) return null;
  const header = text.slice(0, start.index).replaceAll('\r', '');
  const [, title, author] =
    header.match(/Project Gutenberg(?:['’]s| E(?:Book|text) of) (.+?), by (.+)/i) ?? [];
  // A long value goes on in the next, indented line; a line behind a short one is a subtitle.
  const fieldOf = (name: string) =>
    header
      .match(new RegExp(`^${name}: *(.{60,}\\n[ \\t]+\\S.*|.+)`, 'im'))?.[1]
      ?.replace(/\s+/g, ' ');
  return {
    title: (fieldOf('Title') ?? title ?? '').trim(),
    author: (fieldOf('Author') ?? author ?? '').trim(),
  };
}
