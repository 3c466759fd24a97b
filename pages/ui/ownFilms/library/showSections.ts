/*
 * Turns a flat scan into the ordered sections of the library and filters shows by a search text.
 * Grouping collects the shows by folder and section, gives each group a rank, then sorts groups
 * and members; the scan's own arrays are left as they were.
 */
import {
  compareNames,
  type LibraryScan,
  type LibraryShow,
  LOOSE,
} from '../../../../src/local/films';

export interface ShowSection {
  readonly id: string;
  readonly name: string;
  readonly shows: readonly LibraryShow[];
}

/** What lies in no section comes first, folder by folder; then the sections by name. */
export function groupShows({ roots, shows }: LibraryScan): readonly ShowSection[] {
  const order = new Map(roots.map(({ path }, at) => [path, at]));
  // The section name that marks a loose film: with several folders it is the folder's name, with a
  // single one the shared LOOSE.
  const looseOf = new Map(
    roots.map(({ path, name }) => [path, roots.length > 1 ? name : LOOSE] as const),
  );
  const groups = new Map<string, LibraryShow[]>();
  for (const show of shows) {
    // Encoding the pair as JSON keeps the two parts apart, whatever characters they hold.
    const id = JSON.stringify([show.root, show.section]);
    const group = groups.get(id);
    if (group) group.push(show);
    else groups.set(id, [show]);
  }
  const sections = [...groups].map(([id, members]) => {
    const { root = '', section: name = '' } = members[0] ?? {};
    const isLoose = looseOf.get(root) === name;
    // With two folders, loose groups rank 0 or 1 and the named sections rank 2, behind both.
    const rank = isLoose ? (order.get(root) ?? 0) : roots.length;
    return {
      id,
      name,
      root,
      rank,
      shows: members.toSorted((a, b) => compareNames(a.display, b.display)),
    };
  });
  return sections.sort(
    (a, b) => a.rank - b.rank || compareNames(a.name, b.name) || compareNames(a.root, b.root),
  );
}

/** The shows whose title or folder holds the text. */
export function findShows(shows: readonly LibraryShow[], text: string): readonly LibraryShow[] {
  // NFC makes a letter typed as one character match the same letter stored as base and accent. An
  // empty text matches every show.
  const fold = (name: string) => name.normalize('NFC').toLowerCase();
  const wanted = fold(text);
  return shows.filter(
    ({ display, name }) => fold(display).includes(wanted) || fold(name).includes(wanted),
  );
}
