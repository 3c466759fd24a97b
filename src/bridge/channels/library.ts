import type { LibraryProgress, LibraryScan } from '../../local/films';
import { call, event } from '../channel';

/** Folders with films that the application keeps an eye on. */
export const library = {
  scan: call<[], LibraryScan>('library:scan'),
  /** The last result, or null when there is none and no folder either. */
  cached: call<[], LibraryScan | null>('library:cached'),
  /** The address of a picture that was kept, or null. */
  thumbGet: call<[key: string], string | null>('library:thumbGet'),
  thumbPut: call<[key: string, image: string]>('library:thumbPut'),
  /** Lets the learner choose a folder; false when they thought better of it. */
  add: call<[], boolean>('library:add'),
  remove: call<[path: string], boolean>('library:remove'),
  onProgress: event<[progress: LibraryProgress]>('library:progress'),
  onChanged: event('library:changed'),
};
