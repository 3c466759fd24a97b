import { isRecord } from '../../../../src/outsideData/checks';
import { SITES } from './libraryAddresses';
import { audioOf, type LibrivoxIndex, textOf } from './librivoxIndex';
import type { Shelf } from './shelf';

/** The archive shows no more of any search. */
const MOST_RESULTS = 10_000;

/** A field can hold a text, a list of texts, or be missing. */
const firstText = (field: unknown): string =>
  Array.isArray(field) ? String(field[0] ?? '') : typeof field === 'string' ? field : '';

const wordsOf = (text: string): readonly string[] => text.toLowerCase().match(/\p{L}{2,}/gu) ?? [];

/** Many titles end in the author's name. "Death by Drowning" doesn't. */
export function cleanTitle(title: string, creator: string): string {
  const [, bare = '', name = ''] = title.match(/^(.*[^,]),? by ([^,()]+)$/i) ?? [];
  const isAuthor = wordsOf(name).some((word) => wordsOf(creator).includes(word));
  return (isAuthor && bare.trim()) || title.trim();
}

/** The recordings that the archive found. Fails where the answer is none. */
export function parseArchiveShelf(json: string, index: LibrivoxIndex): Shelf {
  const answer: unknown = JSON.parse(json);
  const response = isRecord(answer) ? answer.response : undefined;
  // The archive reports its errors in answers that look like successes.
  if (!isRecord(response)) throw new Error('The archive gave no results');
  const found = Array.isArray(response.docs) ? response.docs.filter(isRecord) : [];
  const books = found.flatMap(({ identifier, title, creator }) => {
    const row = index.byArchiveId.get(firstText(identifier));
    if (!row) return []; // without its number there are no chapters
    const author = firstText(creator);
    return {
      id: `lv:${row[0]}`,
      title: cleanTitle(firstText(title), author),
      author,
      cover: `${SITES.archive}/services/img/${row[1]}`,
      audio: audioOf(row),
      text: textOf(row),
    };
  });
  const shown = Number(response.start ?? 0) + found.length;
  return { books, more: shown < Math.min(MOST_RESULTS, Number(response.numFound ?? 0)) };
}
