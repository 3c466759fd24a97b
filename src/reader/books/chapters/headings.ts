// no-i18n: headings of books in many languages
import { isNumber, isOrdinal, isRomanNumeral, numeralValue } from './numbers';

/** Begins a paragraph that is known to be a chapter's heading. */
export const HEADING_MARK = '§§';

/** Longer ones are sentences that merely begin with "Chapter". */
export const HEADING_MAX = 100;

/** Above chapters: their names go before the bare numbers of the chapters below them. */
const PARTS = 'book|part|livre|partie|parte|libro|teil|buch|volume|acte?|akt|часть|phần';
const SECTIONS = `${PARTS}|chapter|chapitre|cap[ií]tulo|capitolo|kapitel|kapitlet?|hoofdstuk|глава|scene|canto|letter|stave|chương|บทที่|अध्याय|الفصل`;

const END = '(?![\\p{L}\\p{M}\\p{N}])';
const NUMBER_WORD = '[\\p{L}\\p{M}\\p{N}]+(?:-[\\p{L}\\p{M}]+)*';

/** "Chapter 1", "Part the Second: The Quay" */
const COUNTED_SECTION = new RegExp(
  `^(?:${SECTIONS})\\s*(?<=\\s|ที่)(?:the\\s+)?(?<number>${NUMBER_WORD})${END}(?<rest>.{0,80})$`,
  'isu',
);

/** "Erstes Kapitel", "1. Kapitel" */
const SECTION_AFTER_NUMBER = new RegExp(
  `^(?:the\\s+)?(?:\\d+\\.|(?<number>${NUMBER_WORD}))\\s+(?:${SECTIONS})${END}(?<rest>.{0,80})$`,
  'isu',
);

const EAST_ASIAN_SECTION =
  /^第[一二三四五六七八九十百千〇零两兩\d０-９]+[章回話话編编篇部節节卷巻](.{0,40})$/su;
const KOREAN_SECTION = /^제\s?\d+\s?[장부편막권]((?:[\s.:].{0,40})?)$/su;
const HAN_NUMERAL = /^[一二三四五六七八九十百]+$/;

/** What stands before and behind the counted chapters, alone on its line. */
const FRAME =
  /^(?:prologue?|prólogo|prologo|epilogue?|épilogue|epílogo|epilogo|preface|préface|prefacio|prefazione|foreword|vorwort|voorwoord|förord|afterword|nachwort|nawoord|efterord|introduction|einleitung|пролог|эпилог|предисловие|послесловие|プロローグ|エピローグ|まえがき|はじめに|おわりに|あとがき|序章|終章|楔子|前言|后记|後記|尾声|尾聲|프롤로그|에필로그)$/iu;

/** "Part one was easy." goes on like a sentence and ends like one. */
const isSentence = (text: string, afterNumber: string) =>
  /^\s+\p{Ll}/u.test(afterNumber) && /[.!?…]["”’»]*$/u.test(text);

function isHeading(text: string): boolean {
  const core = text.replace(/[\s.\]:—-]+$/, '').replace(/^[[\s]+/, '');
  if (isRomanNumeral(core) || HAN_NUMERAL.test(core) || FRAME.test(core)) return true;
  if (EAST_ASIAN_SECTION.test(core) || KOREAN_SECTION.test(core)) return !/。$/.test(core);
  const counted = core.match(COUNTED_SECTION)?.groups;
  if (counted && isNumber(counted.number ?? '')) return !isSentence(text, counted.rest ?? '');
  const named = core.match(SECTION_AFTER_NUMBER)?.groups;
  if (!named || (named.number && !isOrdinal(named.number))) return false;
  return !isSentence(text, named.rest ?? '');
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

/** A numeral alone, or before a title: "III." and "III. The Quay". */
const NUMERAL_FIRST =
  /^\[?(?<numeral>[一二三四五六七八九十百]+|[IVXLCDM]+|[ivxlcdm]+)(?:\.?\]?|\.\s+(?<title>\S.*))$/su;

function numeralOf(paragraph: string) {
  if (paragraph.length > HEADING_MAX) return null;
  const { numeral, title } = paragraph.match(NUMERAL_FIRST)?.groups ?? {};
  if (!numeral || !(HAN_NUMERAL.test(numeral) || isRomanNumeral(numeral))) return null;
  return { value: numeralValue(numeral), hasTitle: title !== undefined };
}

/**
 * The headings among a book's paragraphs, null for text. A numeral only counts chapters when the one
 * before it or after it is there too: "C" may be a dictionary's letter, "I. Introduction" a list's.
 */
export function findHeadings(paragraphs: readonly string[]): (string | null)[] {
  const isMarked = paragraphs.some((paragraph) => paragraph.startsWith(HEADING_MARK));
  const numerals = paragraphs.map((paragraph) => {
    const numeral = numeralOf(paragraph);
    // A book that marks its headings needs no guesses.
    return numeral?.hasTitle && isMarked ? null : numeral;
  });
  const bare = new Set<number>();
  const titled = new Set<number>();
  for (const numeral of numerals) {
    if (numeral) (numeral.hasTitle ? titled : bare).add(numeral.value);
  }
  return paragraphs.map((paragraph, at) => {
    const numeral = numerals[at];
    if (!numeral) return headingOf(paragraph);
    const { value, hasTitle } = numeral;
    const isCounted = [value - 1, value + 1].some(
      (next) => titled.has(next) || (!hasTitle && bare.has(next)),
    );
    return isCounted ? paragraph.replace(/\s+/g, ' ') : null;
  });
}

export const isBareNumber = (title: string): boolean => {
  const number = title.replace(/\.$/, '');
  return HAN_NUMERAL.test(title) || isRomanNumeral(number) || /^\d+$/.test(number);
};

const PART_NAME = new RegExp(`^(?:${PARTS})${END}`, 'iu');
const PART_AFTER_NUMBER = new RegExp(`^(?<number>${NUMBER_WORD})\\s+(?:${PARTS})${END}`, 'iu');

/** Whether bare numbers below this heading count its chapters. */
export const isPartName = (title: string): boolean =>
  PART_NAME.test(title) ||
  isOrdinal(title.match(PART_AFTER_NUMBER)?.groups?.number ?? '') ||
  (/^[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u.test(title) &&
    !/^[一二三四五六七八九十百IVXLCDM\d.\s]+$/.test(title));
