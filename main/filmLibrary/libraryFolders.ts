import { type LibraryProgress, type LibraryScan, rootLabel } from '../../src/local/films';
import { isRecord } from '../../src/outsideData/checks';
import type { KvStore } from '../data/kv';

const AREA = 'main';
const ROOTS = 'mediaLibraryRoots';
const SCAN = 'mediaLibraryScan';

/** The library folders, in the order in which they were added. */
export function rootsOf(kv: KvStore): readonly string[] {
  const stored = kv.get(AREA, [ROOTS])[ROOTS];
  return Array.isArray(stored) ? stored.filter((path) => typeof path === 'string') : [];
}

export function saveRoots(kv: KvStore, roots: readonly string[]): void {
  kv.set(AREA, { [ROOTS]: roots });
}

export interface Scanner {
  /** At most one scan runs and one waits; whoever asks meanwhile shares them. */
  scan(): Promise<LibraryScan>;
  /** Folders were added or removed, or something in them changed. */
  markDirty(): void;
  /** The last result, for today's folders; null when nothing is known and there is no folder. */
  cached(): LibraryScan | null;
}

export interface ScannerDeps {
  readonly kv: KvStore;
  readonly look: (
    roots: readonly string[],
    onProgress: (progress: LibraryProgress) => void,
  ) => Promise<LibraryScan>;
  readonly onProgress: (progress: LibraryProgress) => void;
}

interface RunningScan {
  readonly roots: string;
  readonly result: Promise<LibraryScan>;
}

const isScan = (value: unknown): value is LibraryScan =>
  isRecord(value) && Array.isArray(value.shows) && Array.isArray(value.roots);

export function createScanner({ kv, look, onProgress }: ScannerDeps): Scanner {
  let isDirty = false;
  let running: RunningScan | null = null;
  let queued: Promise<LibraryScan> | null = null;

  const textOfRoots = () => JSON.stringify(rootsOf(kv));

  async function run(roots: readonly string[]): Promise<LibraryScan> {
    for (const root of roots) onProgress({ root, found: 0 });
    const scan = await look(roots, onProgress);
    kv.set(AREA, { [SCAN]: scan });
    return scan;
  }

  function start(): Promise<LibraryScan> {
    isDirty = false;
    const result = run(rootsOf(kv)).finally(() => {
      if (running?.result === result) running = null;
    });
    running = { roots: textOfRoots(), result };
    return result;
  }

  /** The running scan, where it will tell what is there now. */
  const fresh = () => (!isDirty && running?.roots === textOfRoots() ? running.result : null);

  function scan(): Promise<LibraryScan> {
    if (!running) return start();
    const shared = fresh();
    if (shared) return shared;
    const next = () => {
      queued = null;
      return fresh() ?? start();
    };
    queued ??= running.result.then(next, next);
    return queued;
  }

  return {
    scan,
    markDirty() {
      isDirty = true;
    },
    cached() {
      const stored = kv.get(AREA, [SCAN])[SCAN];
      const roots = rootsOf(kv);
      const saved = isScan(stored) ? stored : null;
      if (!saved && roots.length === 0) return null;
      const known = new Map(saved?.roots.map((root) => [root.path, root]));
      return {
        roots: roots.map((path) => known.get(path) ?? { path, name: rootLabel(path), ok: true }),
        shows: saved?.shows.filter(({ root }) => roots.includes(root)) ?? [],
        scannedAt: saved && roots.every((path) => known.has(path)) ? saved.scannedAt : 0,
      };
    },
  };
}
