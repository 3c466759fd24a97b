// no-i18n: headings of books in many languages
// Other clients of an account know a place by its chapter's number, and count these headings alone.

/** Begins a paragraph that is known to be a chapter's heading. */
export const HEADING_MARK = '§§';

/** Longer ones are sentences that merely begin with "Chapter". */
export const HEADING_MAX = 100;

/** Above chapters: their names go before the bare numbers of the chapters below them. */
const PARTS = 'book|part|livre|partie|parte|libro|teil|buch|volume|acte?|akt';
const SECTIONS = `${PARTS}|chapter|chapitre|cap[ií]tulo|capitolo|kapitel|kapitlet?|hoofdstuk|глава|scene|canto|letter|stave`;

const END = '(?![\\p{L}\\p{M}\\p{N}])';

/** "Chapter 1", "Part the Second: The Quay" */
const SECTION = new RegExp(
  `^(?:${SECTIONS})\\s+(?:the\\s+)?(?<number>[\\dA-Za-zÀ-ÿ-]+)${END}(?<rest>.{0,80})$`,
  'iu',
);
const EAST_ASIAN_SECTION = /^第[一二三四五六七八九十百千〇零\d]+[章回話话編编篇部節节卷].{0,40}$/su;
const HAN_NUMERAL = /^[一二三四五六七八九十百]+$/;
const ROMAN = /^(?=.)M{0,3}(?:CM|CD|D?C{0,4})(?:XC|XL|L?X{0,4})(?:IX|IV|V?I{0,4})$/;

/** In capitals or in small letters: "Mix." and "Did." are words. */
const isRomanNumeral = (text: string) =>
  ROMAN.test(text) || (text === text.toLowerCase() && ROMAN.test(text.toUpperCase()));

/** "Part of me wanted to stay." goes on like a sentence and ends like one. */
const isSentence = (text: string, number: string, rest: string) =>
  !/^\d+$/.test(number) &&
  !isRomanNumeral(number) &&
  /^\s+\p{Ll}/u.test(rest) &&
  /[.!?…]["”’»]*$/u.test(text);

function isHeading(text: string): boolean {
  const core = text.replace(/[\s.\]:—-]+$/, '').replace(/^[[\s]+/, '');
  if (isRomanNumeral(core) || HAN_NUMERAL.test(core)) return true;
  if (EAST_ASIAN_SECTION.test(core)) return !core.endsWith('。');
  const { number, rest = '' } = core.match(SECTION)?.groups ?? {};
  return number !== undefined && !isSentence(text, number, rest);
}

/** The title in a paragraph that is a chapter's heading. */
export function headingOf(paragraph: string): string | null {
  if (paragraph.startsWith(HEADING_MARK)) {
    return paragraph.slice(HEADING_MARK.length).trim() || null;
  }
  if (paragraph.length > HEADING_MAX || /\n\s*\n/.test(paragraph)) return null;
  if (!isHeading(paragraph)) return null;
  return paragraph.replace(/\s+/g, ' ').replace(/\]+$/, '').trim();
}

export const isBareNumber = (title: string): boolean => {
  const number = title.replace(/\.$/, '');
  return HAN_NUMERAL.test(title) || isRomanNumeral(number) || /^\d+$/.test(number);
};

const PART_NAME = new RegExp(`^(?:${PARTS})${END}`, 'iu');
const CONTENTS = /^目\s*[次录錄]$/;

/** Whether bare numbers below this heading count its chapters. */
export const isPartName = (title: string): boolean =>
  PART_NAME.test(title) ||
  (/^[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u.test(title) &&
    !/^[一二三四五六七八九十百IVXLCDM\d.\s]+$/.test(title) &&
    !CONTENTS.test(title));
