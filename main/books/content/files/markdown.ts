import { HEADING_MARK } from '../chapters/headings';
import type { BookContent } from './bookContent';
import { dropBetween } from './dropBetween';

/** Signs behind a backslash mean themselves: until the marks are gone, others stand for them. */
const ESCAPED = /\\([!-/:-@[-`{-~])/g;
const STAND_INS = /[\ue021-\ue07e]/g;
const FIRST_STAND_IN = 0xe000;

/** What a document says about itself, between two lines of signs above its text. */
const FRONT = /^\s*(---|\+\+\+)[ \t]*\n(?=[\w-]+[ \t]*[:=])([\s\S]*?)\n(?:\1|\.\.\.)[ \t]*(?=\n|$)/;

/** Readings above characters, and the tags that books have. Code has tags of its own. */
const HTML =
  /(`[^`\n]*`)|<r[tp]\b[^<>]*>[^<>]*(?:<\/r[tp]>)?|(<br\b[^<>]*>)|<\/?(?:ruby|r[btp]|rtc|span|div|p|center|font|a|b|i|u|s|em|strong|small|big|su[bp])(?:\s[^<>]*)?>/gi;

const withoutHtml = (markdown: string) =>
  markdown.replace(HTML, (_, code?: string, lineBreak?: string) => code ?? (lineBreak ? '\n' : ''));

/** A heading can have a line of signs below it. */
const UNDERLINED = /(^|\n[ \t]*\n)([^\s#>|=-].{0,100})\n(?:={3,}|-{3,})[ \t]*(?=\n|$)/g;

/** The text of a Markdown document, without code, comments and marks. */
const markdownToBookText = (markdown: string): string =>
  dropBetween(markdown, /<!--/g, '-->')
    .replace(/^```[\s\S]*?^```/gm, '')
    .replace(ESCAPED, (_, sign: string) => String.fromCharCode(FIRST_STAND_IN + sign.charCodeAt(0)))
    .replace(UNDERLINED, '$1# $2\n')
    .replace(/^#{1,4}[ \t]+(.*?)[ \t#]*$/gm, `\n\n${HEADING_MARK}$1\n\n`)
    .replace(/!\[[^[\]\n]{0,500}\]\([^()\n]{0,500}\)/g, '')
    .replace(/\[([^[\]\n]{0,500})\]\([^()\n]{0,500}\)/g, '$1')
    .replace(/^[ \t]{0,3}(?:[-*+]|\d+\.)[ \t]+/gm, '\n\n')
    .replace(/^[ \t]{0,3}>[ \t]?/gm, '')
    .replace(/(\*\*|`)(?=\S)([^\n]{0,500}?\S)\1/g, '$2')
    .replace(/\*(?=\S)([^\n]{0,500}?\S)\*/g, '$1')
    .replace(/(?<![\p{L}\p{N}_])(__?)(?=\S)([^\n]{0,500}?\S)\1(?![\p{L}\p{N}_])/gu, '$2')
    .replace(STAND_INS, (sign) => String.fromCharCode(sign.charCodeAt(0) - FIRST_STAND_IN));

export function readMarkdown(file: string): BookContent {
  const document = file.replaceAll('\r', '');
  const [whole = '', , front = ''] = document.match(FRONT) ?? [];
  const about = (field: string) =>
    front.match(new RegExp(`^${field}[ \\t]*[:=][ \\t]*(["']?)(.*\\S)\\1[ \\t]*$`, 'im'))?.[2];
  const markdown = withoutHtml(document.slice(whole.length));
  const text = markdownToBookText(markdown);
  const titles = [...markdown.matchAll(/^#[ \t]+(.*\S)/gm)];
  const [first] = text.trimStart().split('\n', 1);
  // One heading above all others names the document.
  const isTitled = titles.length === 1 && first === `${HEADING_MARK}${titles[0]?.[1]}`;
  const title = about('title') ?? (isTitled ? titles[0]?.[1] : undefined);
  return { title, author: about('author'), language: about('lang(?:uage)?'), text };
}
