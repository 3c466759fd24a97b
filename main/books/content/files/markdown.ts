import { HEADING_MARK } from '../chapters/headings';
import type { BookContent } from './bookContent';
import { dropBetween } from './dropBetween';

/** Signs behind a backslash mean themselves: until the marks are gone, others stand for them. */
const ESCAPED = /\\([!-/:-@[-`{-~])/g;
const STAND_INS = /[\ue021-\ue07e]/g;
const FIRST_STAND_IN = 0xe000;

/** A heading can have a line of signs below it. */
const UNDERLINED = /(^|\n[ \t]*\n)([^\s#>|=-].{0,100})\n(?:={3,}|-{3,})[ \t]*(?=\n|$)/g;

/** The text of a Markdown document, without code, comments and marks. */
const markdownToBookText = (markdown: string): string =>
  dropBetween(markdown.replaceAll('\r', ''), /<!--/g, '-->')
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

export function readMarkdown(markdown: string): BookContent {
  const text = markdownToBookText(markdown);
  const titles = [...markdown.matchAll(/^#[ \t]+(.*\S)/gm)];
  const [first] = text.trimStart().split('\n', 1);
  // One heading above all others names the document.
  const isTitled = titles.length === 1 && first === `${HEADING_MARK}${titles[0]?.[1]}`;
  return { text, ...(isTitled && { title: titles[0]?.[1] }) };
}
