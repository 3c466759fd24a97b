/*
 * Watches a window for dragged files, turns dropped ones into paths and hands those to `open`.
 * Drags without files are left to the browser.
 */
import type { Bridge } from '../../../src/bridge/channels';
import { createObservable, type Observable } from '../../../src/state/observable';

/** Takes files that are dropped anywhere on the window. True while some are held over it. */
export function watchFileDrops(
  target: Window,
  pathsOf: Bridge['fs']['dropped'],
  open: (paths: readonly string[]) => Promise<unknown>,
): Observable<boolean> {
  const isDragging = createObservable(false);
  const holdsFiles = ({ dataTransfer }: DragEvent) =>
    dataTransfer?.types.includes('Files') === true;

  target.addEventListener('dragover', (event) => {
    if (!holdsFiles(event)) return;
    // Marks the window as a place to drop; otherwise the browser refuses it.
    event.preventDefault();
    isDragging.set(true);
  });
  target.addEventListener('dragleave', (event) => {
    if (event.relatedTarget === null) isDragging.set(false);
  });
  target.addEventListener('drop', async (event) => {
    // A drop is not followed by a dragleave, so the mark is cleared here, before any return.
    isDragging.set(false);
    if (!holdsFiles(event) || !event.dataTransfer) return;
    event.preventDefault();
    try {
      // Both steps are awaited inside the try, so a failure to find the paths and a failure to
      // open them are logged alike.
      await open(await pathsOf([...event.dataTransfer.files]));
    } catch (error) {
      console.error('[Tessaline] 拖进来的文件没打开：', error);
    }
  });
  return isDragging;
}
