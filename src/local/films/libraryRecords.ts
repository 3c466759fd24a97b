/** What the media library lists: a show with its episodes, or a single film. */
export interface LibraryShow {
  /** A show or a folder that holds media, or one film at the top of a library folder. */
  readonly kind: 'folder' | 'file';
  /** Of a show whose seasons are folders side by side: its first season. */
  readonly path: string;
  readonly name: string;
  /** The library folder in which it was found. */
  readonly root: string;
  /** How many films it holds. */
  readonly count: number;
  readonly cover: string | null;
  /** Its first film. */
  readonly first: string;
  /** When it was changed last, in milliseconds; 0 where that cannot be read. */
  readonly mtime: number;
  readonly display: string;
  readonly year: number | null;
  readonly seasons: number;
  readonly section: string;
  readonly open:
    | { readonly kind: 'folder'; readonly path: string }
    | { readonly kind: 'files'; readonly paths: readonly string[] };
}

export interface LibraryRoot {
  readonly path: string;
  readonly name: string;
  /** The folder could be read. */
  readonly ok: boolean;
}

export interface LibraryScan {
  readonly roots: readonly LibraryRoot[];
  readonly shows: readonly LibraryShow[];
  /** In milliseconds; 0 while a folder has not been looked through yet. */
  readonly scannedAt: number;
}

export interface LibraryProgress {
  readonly root: string;
  readonly found: number;
}

/** The section of what lies in no folder of its own. */
export const LOOSE = '散放的片子';

/** The last part of a path; "D:" for a whole drive. */
export function rootLabel(path: string): string {
  const bare = path.replace(/[\\/]+$/, '');
  return bare.split(/[\\/]/).at(-1) || path;
}
