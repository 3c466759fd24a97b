// The notes of a show are plain text: headings, paragraphs and lists of links are told by their look.

export interface TextPart {
  readonly text: string;
  readonly isAddress: boolean;
}

interface NotesLink {
  readonly label: string;
  readonly url: string;
}

export type NotesBlock =
  | { readonly kind: 'heading' | 'paragraph'; readonly text: string }
  | { readonly kind: 'links'; readonly links: readonly NotesLink[] };

/**
 * Counted in code points; the test's label of 21 signs makes its line a paragraph.
 */
const LONGEST_LABEL = 20;

const ADDRESS = /https?:\/\/[\w.~:/?#[\]@!$&'()*+,;=%-]+/gi;
const IS_ADDRESS = /^https?:\/\/\w/i;
const HEADING = /^(?:【[^】]{1,30}】|[^。！？!?：:]{1,20}[：:])$/;
const SENTENCE = /[。．！？!?]/;
const BULLET = /^[・•\-–—*●○◆◇■□▶▷►→]\s*/;
/**
 * The lookbehind lets a match begin only at the first separator of a row. Without it, a long row
 * of blanks inside a label would be scanned again from each of its characters.
 */
const LABEL_END = /(?<![\s:：\-–—|｜])[\s:：\-–—|｜]+$/;
const END_MARK = /[.,;:!?'*]/;
/** What the end of a sentence adds to an address. */
const MARKS = /^[.,;:!?'*)\]\s]*$/;

const count = (text: string, mark: string) => text.split(mark).length - 1;

function withoutEndMarks(run: string): string {
  const surplus: Record<string, number> = {
    ')': count(run, ')') - count(run, '('),
    ']': count(run, ']') - count(run, '['),
  };
  let end = run.length;
  for (; end > 0; end--) {
    const mark = run[end - 1] ?? '';
    if (END_MARK.test(mark)) continue;
    const left = surplus[mark] ?? 0;
    if (left <= 0) break;
    surplus[mark] = left - 1;
  }
  return run.slice(0, end);
}

/** The addresses in a text, and what stands between them. */
export function splitUrls(text: string): readonly TextPart[] {
  const parts: TextPart[] = [];
  let end = 0;
  const addText = (until: number) => {
    if (until > end) parts.push({ text: text.slice(end, until), isAddress: false });
  };
  for (const { 0: run, index } of text.matchAll(ADDRESS)) {
    const address = withoutEndMarks(run);
    if (!IS_ADDRESS.test(address)) continue;
    addText(index);
    parts.push({ text: address, isAddress: true });
    // Moves by the trimmed length, so the marks that were cut off open the next text part and
    // nothing is lost.
    end = index + address.length;
  }
  addText(text.length);
  return parts;
}

/** A line that leads somewhere, with at most a short label. */
function linkOf(line: string): NotesLink | null {
  const parts = splitUrls(line);
  const last = parts.at(-1);
  const shown = last && !last.isAddress && MARKS.test(last.text) ? parts.slice(0, -1) : parts;
  const [before, address] = shown.length === 1 ? [undefined, shown[0]] : shown;
  if (shown.length > 2 || !address?.isAddress || before?.isAddress) return null;
  const label = (before?.text ?? '').replace(BULLET, '').replace(LABEL_END, '').trim();
  if ([...label].length > LONGEST_LABEL || SENTENCE.test(label)) return null;
  return { label, url: address.text };
}

/**
 * Each line is tried as a link first, so the heading pattern sees only lines that failed as one.
 * Empty text gives no blocks.
 */
export function parseShowNotes(text: string): readonly NotesBlock[] {
  const blocks: NotesBlock[] = [];
  for (const line of text.split('\n').map((each) => each.trim())) {
    if (!line) continue;
    const link = linkOf(line);
    const last = blocks.at(-1);
    if (link && last?.kind === 'links') {
      // The list is readonly, so a longer copy takes the place of the last block. Blank lines were
      // skipped before, so they don't split a list.
      blocks[blocks.length - 1] = { kind: 'links', links: [...last.links, link] };
    } else if (link) blocks.push({ kind: 'links', links: [link] });
    else blocks.push({ kind: HEADING.test(line) ? 'heading' : 'paragraph', text: line });
  }
  return blocks;
}

export const shortUrl = (address: string): string =>
  address.replace(/^https?:\/\//i, '').replace(/\/$/, '');
