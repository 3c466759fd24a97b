// Texts of the Japanese public-domain library: its pages, and its text files with their own marks.
import { extractParenRuby } from '../../../core/subtitles';
import { HEADING_MARK } from '../chapters/headings';
import type { BookHead } from './gutenberg';
import { rareCharacter } from './rareCharacter';

/** Every line is a paragraph. */
const paragraphsOf = (text: string): string =>
  text.replace(/^[ \t\u3000]+/gm, '').replaceAll('\n', '\n\n');

const asHeading = (title: string) => `\n${HEADING_MARK}${title}\n`;

const NAMED = new Map([
  ['amp', '&'],
  ['lt', '<'],
  ['gt', '>'],
  ['quot', '"'],
  ['apos', "'"],
  ['nbsp', ' '],
]);

const decodeReferences = (text: string): string =>
  text.replace(/&(?:#(\d{1,7})|#x([\da-f]{1,6})|([a-z]+));/gi, (whole, decimal, hex, name) => {
    if (name) return NAMED.get(name.toLowerCase()) ?? whole;
    const code = decimal ? Number(decimal) : Number.parseInt(hex, 16);
    return code <= 0x10ffff ? String.fromCodePoint(code) : whole;
  });

const withoutTags = (html: string) => html.replace(/<[^>]*>/g, '');

/** Rare characters are pictures; the description of one can hold the picture of another. */
function writeRareCharacters(html: string): string {
  const INNERMOST = /<img[^<>]*\balt="※[（(]([^<>"]*)[)）]"[^<>]*>/g;
  const inner = html.replace(INNERMOST, (_, description: string) => rareCharacter(description));
  return inner === html ? html : inner.replace(INNERMOST, (_, text: string) => rareCharacter(text));
}

/** The text of one of the library's pages, with marked headings; empty for other pages. */
export function aozoraText(html: string): string {
  const [, rest = ''] = html.split(/<div class="main_text">/, 2);
  const [main = ''] = rest.split('<div class="bibliographical_information">', 1);
  const marked = writeRareCharacters(main)
    .replaceAll('\r', '')
    .replaceAll('\n', '')
    .replace(/<(rp|rt)\b[^>]*>.*?<\/\1>/gis, '')
    .replace(/<span class="notes">.*?<\/span>/gis, '')
    .replace(/<h[345]\b[^>]*>(.*?)<\/h[345]>/gis, (_, title: string) =>
      asHeading(withoutTags(title).trim()),
    )
    .replace(/<br\s*\/?>/gi, '\n')
    .replace(/<\/?div\b[^>]*>/gi, '\n');
  return paragraphsOf(decodeReferences(withoutTags(marked))).trim();
}

export function aozoraPageHead(html: string): BookHead | null {
  if (!html.includes('<div class="main_text">')) return null;
  const textOf = (name: string) =>
    decodeReferences(
      withoutTags(html.match(new RegExp(`<h\\d class="${name}">(.*?)</h\\d>`, 's'))?.[1] ?? ''),
    ).trim();
  return { title: textOf('title'), author: textOf('author') };
}

const LEGEND = /^-{20,}\n【テキスト中に現れる記号について】[\s\S]*?^-{20,}$/m;
const SOURCE = /^底本：/m;

const isAozoraFile = (text: string) =>
  LEGEND.test(text) || (SOURCE.test(text) && /［＃|《[ぁ-ゖァ-ヺー]+》/.test(text));

const NOTE = /※?［＃(?:[^［］\n]|［[^［］\n]*］){0,300}］/g;
const HEADING_NOTE = /^(.*?)［＃「[^［］\n]*」は(?:同行|窓)?[大中小]見出し］(.*)$/gm;
const HEADING_BLOCK =
  /［＃(?:ここから)?(?:同行|窓)?[大中小]見出し］([\s\S]{1,300}?)［＃(?:ここで)?(?:同行|窓)?[大中小]見出し終わり］/g;

/** Readings stand behind the characters that they are for, in 《》 or in parentheses. */
export const withoutReadings = (text: string): string =>
  extractParenRuby(text)
    .text.replace(/｜([^《》｜\n]{1,40})《[^《》\n]{1,40}》/g, '$1')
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
  return { title: lines[0] ?? '', author: people.at(-1) ?? '', text: paragraphsOf(text).trim() };
}
