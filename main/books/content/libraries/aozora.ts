// Texts of the Japanese public-domain library: its pages, and its text files with their own marks.
import { HEADING_MARK } from '../chapters/headings';
import { readMarkup } from '../markup';
import type { BookHead } from './gutenberg';
import { rareCharacter } from './rareCharacter';
import { writeRepeatedWords } from './repeatedWords';

/** Every line is a paragraph. */
const paragraphsOf = (text: string): string =>
  text.replace(/^[ \t\u3000]+/gm, '').replaceAll('\n', '\n\n');

const asHeading = (title: string) => `\n${HEADING_MARK}${title}\n`;

/** Rare characters are pictures; the description of one can hold the picture of another. */
function writeRareCharacters(html: string): string {
  const INNERMOST = /<img[^<>]*\balt="※[（(]([^<>"]*)[)）]"[^<>]*>/g;
  const inner = html.replace(INNERMOST, (_, description: string) => rareCharacter(description));
  return inner === html ? html : inner.replace(INNERMOST, (_, text: string) => rareCharacter(text));
}

const MAIN = '<div class="main_text">';
const HEADINGS = /^h[345]$/;

/** The text of one of the library's pages, with marked headings; empty for other pages. */
export function aozoraText(html: string): string {
  const start = html.indexOf(MAIN);
  if (start < 0) return '';
  const [main = ''] = html.slice(start).split('<div class="bibliographical_information">', 1);
  let written = '';
  readMarkup(writeRareCharacters(main), {
    open(name, attributes) {
      // Readings, and the editors' notes.
      if (name === 'rt' || name === 'rp' || attributes.class === 'notes') return false;
      if (name === 'br' || name === 'div') written += '\n';
      else if (HEADINGS.test(name)) written += `\n${HEADING_MARK}`;
      return true;
    },
    close(name) {
      if (name === 'div' || HEADINGS.test(name)) written += '\n';
    },
    text(text) {
      written += text.replace(/[\r\n]+/g, '');
    },
  });
  return paragraphsOf(writeRepeatedWords(written)).trim();
}

const HEAD_LENGTH = 20_000;

export function aozoraPageHead(html: string): BookHead | null {
  if (!html.includes(MAIN)) return null;
  const head = { title: '', author: '' };
  let open: keyof typeof head | undefined;
  readMarkup(html.slice(0, HEAD_LENGTH), {
    open(name, attributes) {
      const field = attributes.class;
      open = /^h\d$/.test(name) && (field === 'title' || field === 'author') ? field : undefined;
      return true;
    },
    close() {
      open = undefined;
    },
    text(text) {
      if (open) head[open] += text;
    },
  });
  return { title: head.title.trim(), author: head.author.trim() };
}

const LEGEND = /^-{20,}\n【テキスト中に現れる記号について】[\s\S]*?^-{20,}$/m;
const SOURCE = /^底本：/m;

/** Who typed it stands below its source, also where a text needs no marks. */
const TYPED_BY = /^底本：[\s\S]*^入力：/m;

const isAozoraFile = (text: string) =>
  LEGEND.test(text) ||
  TYPED_BY.test(text) ||
  (SOURCE.test(text) && /［＃|《[ぁ-ゖァ-ヺー]+》/.test(text));

const NOTE = /※?［＃(?:[^［］\n]|［[^［］\n]*］){0,300}］/g;
const HEADING_NOTE = /^(.*?)［＃「[^［］\n]*」は(?:同行|窓)?[大中小]見出し］(.*)$/gm;
const HEADING_BLOCK =
  /［＃(?:ここから)?(?:同行|窓)?[大中小]見出し］([\s\S]{1,300}?)［＃(?:ここで)?(?:同行|窓)?[大中小]見出し終わり］/g;

const IN_PARENTHESES = /(?<=[\p{Script=Han}々])[（(][ぁ-ゖー]{1,20}[)）]/gu;
const LEAST_READINGS = 10;

/** Some books give their readings in parentheses. Others say something there: 三匹（ねことはと）. */
function hasReadingsInParentheses(text: string): boolean {
  const readings = text.match(IN_PARENTHESES)?.length ?? 0;
  return readings >= LEAST_READINGS && readings >= (text.match(/[（(]/g)?.length ?? 0) / 2;
}

/** Readings stand behind the characters that they are for, in 《》 or in parentheses. */
export const withoutReadings = (text: string): string =>
  (hasReadingsInParentheses(text) ? text.replace(IN_PARENTHESES, '') : text)
    .replace(/｜([^《》｜\n]{1,40})《[^《》\n]{1,40}》/g, '$1')
    .replace(/(?<=[\p{Script=Han}々〆ヶ〓])《[ぁ-ゖァ-ヺー・゛゜ゝゞヽヾ／＼″\s]{1,40}》/gu, '');

/** A text file of the library: its title, and its text without readings, notes and legends. */
export function readAozoraFile(file: string): (BookHead & { readonly text: string }) | null {
  const whole = file.replaceAll('\r', '');
  if (!isAozoraFile(whole)) return null;
  const [head = ''] = whole.trimStart().split(/\n\s*\n|\n-{20,}/, 1);
  const lines = head.split('\n').map((line) => line.trim());
  const rest = whole.trimStart().slice(head.length).replace(LEGEND, '');
  const end = SOURCE.exec(rest);
  const text = (end ? rest.slice(0, end.index) : rest)
    .replace(NOTE, (note) => (note.startsWith('※') ? rareCharacter(note.slice(3, -1)) : note))
    .replace(HEADING_BLOCK, (_, title: string) => asHeading(title.replace(/\s+/g, ' ').trim()))
    .replace(
      HEADING_NOTE,
      (_, title: string, after: string) => asHeading(title.replace(NOTE, '').trim()) + after,
    )
    .replace(NOTE, '')
    .replace(/《[^《》\n]{1,40}》/g, '')
    .replaceAll('｜', '');
  // Translators and editors stand behind the author.
  const people = lines.slice(1).filter((line) => !/[訳編]$/.test(line));
  return {
    title: lines[0] ?? '',
    author: people.at(-1) ?? '',
    text: paragraphsOf(writeRepeatedWords(text)).trim(),
  };
}
