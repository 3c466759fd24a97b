import { headingOf, isBareNumber } from '../chapters/headings';
import { rareCharacter } from '../libraries/rareCharacter';
import { type Attributes, readMarkup } from '../markup';
import { LEFT_OUT, LEFT_OUT_TYPE, LINKED_NOTE, NOTE_PLACE, PAGE_NUMBER } from '../whatIsLeftOut';
import { CELL_BREAK, createBookText, LINE_BREAK } from './bookText';

/** A chapter's first letter may be a picture. */
const FIRST_LETTER = /^["'“‘«„]?\p{Lu}$/u;

const HEADINGS = new Set(['h1', 'h2', 'h3', 'h4']);
const BLOCKS = new Set(
  `address article aside blockquote body caption center dd details div dl dt fieldset figcaption
  figure footer form h5 h6 header hr html legend li main mbp:pagebreak ol p pre section summary
  table tbody tfoot thead tr ul`.split(/\s+/),
);

const isLeftOut = (name: string, attributes: Attributes) => {
  const { 'epub:type': type = '', role = '', class: look = '' } = attributes;
  return (
    LEFT_OUT.html.has(name) ||
    (`${type}${role}` !== '' && LEFT_OUT_TYPE.test(`${type} ${role}`)) ||
    PAGE_NUMBER.test(look)
  );
};

/** To another place of the same book. */
const isInnerLink = ({ href, filepos }: Attributes) =>
  filepos !== undefined || (href !== undefined && !/^(?!kindle:)[a-z][a-z\d+.-]*:/i.test(href));

const lettersOf = (text: string) => text.replace(/[^\p{L}\p{N}]+/gu, '');

interface PageText {
  readonly text: string;
  /** How much was left out as menus. */
  readonly menuLetters: number;
}

interface PageKind {
  readonly hasMenus: boolean;
  /** Some programs write headings as large and bold paragraphs, and no others. */
  readonly hasLoudHeadings: boolean;
}

/** The size is usually 3. */
const isLarge = ({ size = '' }: Attributes) => /^(?:\+[1-9]|[4-7]$)/.test(size.trim());

interface Paragraph {
  text: string;
  /** What of it leads to other places of the book. */
  linked: string;
  /** Whether it begins with a large letter and has only bold ones; null before the first. */
  isLoud: boolean | null;
}

const newParagraph = (): Paragraph => ({ text: '', linked: '', isLoud: null });

/** One paragraph for each stretch that stands on lines of its own. */
function readPage(html: string, { hasMenus, hasLoudHeadings }: PageKind): PageText {
  const book = createBookText();
  let paragraph = newParagraph();
  /** The last link to another place of the book, with what it says so far. */
  let link = { text: '', isOpen: false, isToThisPage: false };
  let backLink = '';
  let isHeading = false;
  let pres = 0;
  let menuLetters = 0;
  let bolds = 0;
  /** For each open font, whether it is large. */
  const fonts: boolean[] = [];

  function addLink() {
    if (!LINKED_NOTE.test(link.text) || !NOTE_PLACE.test(paragraph.text.at(-1) ?? '')) {
      paragraph.text += link.text;
      paragraph.linked += link.text;
    }
    link.text = '';
  }

  function end() {
    addLink();
    const { text, linked, isLoud } = paragraph;
    // A line that only leads elsewhere belongs to a menu.
    const isMenu = hasMenus && !isHeading && linked !== '' && lettersOf(linked) === lettersOf(text);
    if (isMenu) {
      menuLetters += linked.length;
      backLink = link.isToThisPage ? text.trim() : '';
    } else if (/\S/.test(text)) {
      // A chapter's heading may lead back to the table of contents. There, the next one follows.
      if (!isBareNumber(backLink) && headingOf(backLink)) book.add(backLink);
      backLink = '';
      const isTitle = isHeading || (hasLoudHeadings && isLoud === true);
      book.add(text, isTitle ? 'heading' : 'paragraph');
    }
    paragraph = newParagraph();
  }

  function write(text: string) {
    const { isLoud } = paragraph;
    if (isLoud !== false && /[\p{L}\p{N}]/u.test(text)) {
      paragraph.isLoud = bolds > 0 && (isLoud ?? fonts.at(-1) === true);
    }
    if (link.isOpen) link.text += text;
    else paragraph.text += text;
  }

  /** A heading stays whole over its lines. */
  const breakAt = (name: string) => {
    if (!BLOCKS.has(name)) return;
    if (isHeading) write('\n');
    else end();
  };

  readMarkup(html, {
    open(name, attributes) {
      if (isLeftOut(name, attributes)) return false;
      // Some headings are closed wrongly, or never.
      if (
        HEADINGS.has(name) ||
        (name === 'p' && isHeading && /\S/.test(paragraph.text + link.text))
      ) {
        end();
        isHeading = name !== 'p';
      }
      breakAt(name);
      if (name === 'br') write(LINE_BREAK);
      else if (name === 'td' || name === 'th') write(CELL_BREAK);
      else if (name === 'pre') pres++;
      else if (name === 'b' || name === 'strong') bolds++;
      else if (name === 'font')
        fonts.push(isLarge(attributes) || (!attributes.size && fonts.at(-1) === true));
      else if (name === 'a') {
        addLink();
        const isOpen = isInnerLink(attributes);
        const isToThisPage = isOpen && (attributes.href ?? '#').startsWith('#');
        link = { text: '', isOpen, isToThisPage };
      } else if (name === 'img' && /^※[(（［]/.test(attributes.alt ?? '')) {
        write(rareCharacter(attributes.alt?.slice(2, -1).replace(/^＃/, '') ?? ''));
      } else if (
        name === 'img' &&
        FIRST_LETTER.test(attributes.alt ?? '') &&
        !/\S/.test(paragraph.text)
      ) {
        write(attributes.alt ?? '');
      }
      return true;
    },
    close(name) {
      if (HEADINGS.has(name)) {
        end();
        isHeading = false;
      }
      breakAt(name);
      if (name === 'a') {
        addLink();
        link.isOpen = false;
      } else if (name === 'pre') pres--;
      else if (name === 'b' || name === 'strong') bolds--;
      else if (name === 'font') fonts.pop();
    },
    text(text) {
      if (pres === 0) return write(text);
      for (const [index, part] of text.split(/\n\s*\n/).entries()) {
        if (index > 0) breakAt('pre');
        write(part);
      }
    },
  });
  end();
  return { text: book.whole(), menuLetters };
}

/** The texts of a book's pages; a page of mere menus has none. */
export function pagesToBookText(pages: readonly string[]): string[] {
  const hasLoudHeadings = !pages.some((page) => /<h[1-4]\b/i.test(page));
  const read = (hasMenus: boolean) =>
    pages.map((page) => readPage(page, { hasMenus, hasLoudHeadings }));
  const found = read(true);
  const sum = (values: readonly number[]) => values.reduce((all, value) => all + value, 0);
  const left = sum(found.map(({ menuLetters }) => menuLetters));
  // Where each sentence leads to its translation, links are the book.
  const isAllLinks = left > sum(found.map(({ text }) => text.length));
  return (isAllLinks ? read(false) : found).map(({ text }) => text);
}

export const htmlToBookText = (html: string): string => pagesToBookText([html]).join('');
