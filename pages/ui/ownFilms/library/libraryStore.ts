/*
 * Holds what is known of the media library and keeps it in step with the host. While followed, it
 * shows the cached result as soon as that is read and scans the disk at the same time; changes on
 * the host, edits to the folders and a return to the window with an old result start further
 * scans. Scans may overlap, so a counter decides when scanning is over, and a flag stops a late
 * cached result from replacing a scanned one.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import type { LibraryProgress, LibraryScan } from '../../../../src/local/films';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { LOOKED_THROUGH_AGAIN_MS } from './lookedThroughAgain';

export interface LibraryState {
  /** The last result; null when there is none. */
  readonly scan: LibraryScan | null;
  /** It is known whether there is a library. */
  readonly isKnown: boolean;
  readonly isScanning: boolean;
  /** How far the running scan is. */
  readonly progress: LibraryProgress | null;
  /** There are library folders, or the first one was just added. */
  readonly isActive: boolean;
}

export interface LibraryStore extends Observable<LibraryState> {
  /** Keeps in step with the disk until the answer is called. */
  follow(): () => void;
  rescan(): Promise<void>;
  /** Lets the learner choose one more folder. */
  add(): Promise<void>;
  remove(path: string): Promise<void>;
}

export function createLibraryStore(library: Bridge['library']): LibraryStore {
  const state = createObservable<LibraryState>({
    scan: null,
    isKnown: false,
    isScanning: false,
    progress: null,
    isActive: false,
  });
  // How many scans are under way. With two at once, the first to end brings this from 2 to 1 and
  // leaves isScanning set.
  let running = 0;
  // Set by the first scan that succeeds and not reset, so the cache can no longer overwrite the
  // state.
  let hasScanned = false;

  const hasRoots = (scan: LibraryScan | null) => (scan?.roots.length ?? 0) > 0;

  async function rescan() {
    running += 1;
    state.patch({ isScanning: true });
    try {
      const scan = await library.scan();
      hasScanned = true;
      state.patch({ scan, isKnown: true });
    } catch (error) {
      console.warn('[Tessaline] 扫媒体库失败：', error);
    }
    running -= 1;
    // A failed scan gets here too: the earlier result stays, and the counter still goes down.
    if (running > 0) return;
    state.patch({ isScanning: false, progress: null, isActive: hasRoots(state.get().scan) });
  }

  async function readCached() {
    try {
      const scan = await library.cached();
      if (!hasScanned) state.patch({ scan, isKnown: true, isActive: hasRoots(scan) });
    } catch (error) {
      console.warn('[Tessaline] 扫媒体库失败：', error);
    }
  }

  // Having no result, a folder that was not ok or an age above the limit starts a scan. The
  // absolute difference also catches a scan time that lies in the future after the clock was set
  // back.
  function renewWhenStale() {
    const { scan } = state.get();
    const isFresh =
      scan?.roots.every(({ ok }) => ok) &&
      Math.abs(Date.now() - scan.scannedAt) <= LOOKED_THROUGH_AGAIN_MS;
    if (!isFresh) void rescan();
  }

  return {
    ...state,
    rescan,
    follow() {
      const undo = [
        library.onChanged(() => void rescan()),
        library.onProgress((progress) => {
          // Progress that arrives after the last scan has ended would otherwise bring back the
          // value just cleared.
          if (running > 0) state.patch({ progress, isActive: true });
        }),
      ];
      window.addEventListener('focus', renewWhenStale);
      void readCached();
      void rescan();
      return () => {
        for (const each of undo) each();
        window.removeEventListener('focus', renewWhenStale);
      };
    },
    async add() {
      if (!(await library.add())) return;
      // Shown as active before the scan ends; the scan then settles it by the folders it found.
      state.patch({ isActive: true });
      await rescan();
    },
    async remove(path) {
      await library.remove(path);
      await rescan();
    },
  };
}
