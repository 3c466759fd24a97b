/*
 * Turns drops and pastes on the window into calls of the functions in HandOverTargets, and
 * publishes whether something is dragged over it. A drop with files goes through pathsOf and then
 * to importOpml or openFiles; one without files, like a paste, can only lead to openLink.
 * waitForSight stands apart: it puts off a single call until the wall in the given observable is
 * gone.
 */
import type { Bridge } from '../../../src/bridge/channels';
import { createObservable, type Observable } from '../../../src/state/observable';
import { FEED_LINK, isEditableTarget, isModalOpen } from '../kit';

interface HandOverTargets {
  readonly pathsOf: Bridge['fs']['dropped'];
  readonly openFiles: (paths: readonly string[]) => Promise<unknown>;
  /** A file with a list of subscriptions. */
  readonly importOpml: (path: string) => void;
  readonly openLink: (link: string) => void;
}

const CARRIED = ['Files', 'text/uri-list', 'text/plain'];
const OPML = /\.(?:opml|xml)$/i;

function linkOf(carrier: DataTransfer): string | null {
  const [address = ''] = carrier.getData('text/uri-list').split(/\r?\n/, 1);
  const text = (address.trim() || carrier.getData('text/plain')).trim();
  return FEED_LINK.test(text) ? text : null;
}

/**
 * Takes files and links that are dropped anywhere on the window, and links that are pasted outside
 * of fields. True while something is held over the window.
 */
export function takeHandOvers(target: Window, to: HandOverTargets): Observable<boolean> {
  const isDragging = createObservable(false);
  const isOurs = ({ dataTransfer, target: over }: DragEvent) =>
    dataTransfer?.types.some((type) => CARRIED.includes(type)) === true && !isEditableTarget(over);

  target.addEventListener('dragover', (event) => {
    if (!isOurs(event)) return;
    event.preventDefault();
    isDragging.set(true);
  });
  target.addEventListener('dragleave', (event) => {
    // dragleave also fires when the pointer crosses from one element to the next; only a null
    // relatedTarget is taken as leaving the window.
    if (event.relatedTarget === null) isDragging.set(false);
  });
  target.addEventListener('drop', async (event) => {
    isDragging.set(false);
    const { dataTransfer } = event;
    if (!dataTransfer || !isOurs(event)) return;
    event.preventDefault();
    // Copied before the first await, because the browser empties the carrier once the event is
    // over.
    const files = [...dataTransfer.files];
    if (files.length === 0) {
      const link = linkOf(dataTransfer);
      if (link) to.openLink(link);
      return;
    }
    try {
      const paths = await to.pathsOf(files);
      // One match decides for the whole drop: with a.mp3 and b.opml, b.opml is imported and
      // openFiles is not called.
      const list = paths.find((path) => OPML.test(path));
      if (list === undefined) await to.openFiles(paths);
      else to.importOpml(list);
    } catch (error) {
      console.error('[Tessaline] 拖进来的文件没打开：', error);
    }
  });
  target.addEventListener('paste', (event) => {
    const text = event.clipboardData?.getData('text').trim() ?? '';
    if (!FEED_LINK.test(text) || isEditableTarget(event.target) || isModalOpen()) return;
    event.preventDefault();
    to.openLink(text);
  });
  return isDragging;
}

/** Keeps back what is asked for while the sign-in wall stands, until it is gone. */
export const waitForSight =
  (screens: Observable<{ readonly wall: boolean }>) =>
  (run: () => unknown): Promise<void> =>
    new Promise((resolve) => {
      function look() {
        if (screens.get().wall) return;
        undo();
        run();
        resolve();
      }
      // Subscribed before the first direct look, so that undo exists when the wall is already gone
      // and look runs straight through.
      const undo = screens.subscribe(look);
      look();
    });
