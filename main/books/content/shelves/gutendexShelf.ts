/*
 * Turns the text catalogue's JSON answer into one page of a shelf. Entries are cut to a limit
 * first and filtered after it, so a page can hold fewer books than the answer did. Each entry's
 * number also looks up a recording in the index, which is how a text comes to carry audio.
 */
import { isRecord, isWholeWithin } from '../../../../src/outsideData/checks';
import { audioOf, type LibrivoxIndex } from './librivoxIndex';
import type { Shelf } from './shelf';

/** The catalogue gives 32 at a time; tens of thousands would freeze the page. */
const MOST_BOOKS = 200;

/** "Last, First" the other way round; other forms stay. */
function spokenName(name: string): string {
  const [last, first, ...more] = name.split(', ');
  // "Example, Jane" becomes "Jane Example", while "Writer, B., Dr." splits into three parts and
  // stays whole.
  return first !== undefined && more.length === 0 ? `${first} ${last}` : name;
}

function aboutOf(summaries: unknown): string {
  const [first] = Array.isArray(summaries) ? summaries : [];
  return String(first ?? '')
    .replace(/\s*\(This is an automatically generated summary\.\)\s*$/i, '')
    .trim();
}

/** The free texts that the catalogue found. Fails where the answer is none. */
export function parseGutendex(json: string, index: LibrivoxIndex): Shelf {
  const answer: unknown = JSON.parse(json);
  if (!isRecord(answer) || !Array.isArray(answer.results)) {
    throw new Error('The catalogue gave no results');
  }
  const books = answer.results
    .slice(0, MOST_BOOKS)
    .filter(isRecord)
    .flatMap((entry) => {
      const { id, title, media_type: type, copyright, formats, authors, summaries } = entry;
      const isFreeText = type === 'Text' && copyright === false;
      if (!isWholeWithin(id, 1, Number.MAX_SAFE_INTEGER) || !title || !isFreeText) return [];
      const names = (Array.isArray(authors) ? authors : [])
        .map((author) => (isRecord(author) ? author.name : null))
        .filter((name) => typeof name === 'string' && name !== '');
      const cover = isRecord(formats) ? formats['image/jpeg'] : null;
      const recording = index.byGutenbergId.get(id);
      const about = aboutOf(summaries);
      return {
        id: `gut:${id}`,
        title: String(title).replace(/\s+/g, ' '),
        author: names.map((name) => spokenName(String(name))).join('、'),
        cover: typeof cover === 'string' && /^https?:/i.test(cover) ? cover : null,
        audio: recording ? audioOf(recording) : null,
        text: { gutenberg: id },
        ...(about && { about }),
      };
    });
  // Taken from the answer and not from the books kept, so a page that the filters emptied can
  // still lead to the next.
  return { books, more: Boolean(answer.next) };
}
