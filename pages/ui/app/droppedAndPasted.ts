/*
 * Gathers four ways in (files from the system, feed links from the system, drops and pastes) and
 * leads them through one gate, `inSight`. While the window is covered, the gate keeps each action
 * in a list and tells the host which things are waiting; when the cover lifts, they run in the
 * order they came. The listeners are never removed, so it is to be called once per window.
 */
import type { Bridge } from '../../../src/bridge/channels';
import { FEED_LINK } from '../../../src/reader/feedSchemes';
import { isOpmlFile } from '../../../src/reader/opmlFiles';
import { createObservable, type Observable } from '../../../src/state/observable';
import { isEditableTarget, isModalOpen } from '../kit';

interface HandOverDeps {
  readonly page: Window;
  readonly bridge: Pick<Bridge, 'onOpenFeed' | 'keepWaiting'> & {
    readonly fs: Pick<Bridge['fs'], 'dropped' | 'onOpen'>;
  };
  /** While something stands before the window, everything waits. */
  readonly isCovered: Observable<boolean>;
  readonly openFiles: (paths: readonly string[], isForStudy: boolean) => Promise<unknown>;
  /** A file with a list of subscriptions. */
  readonly importOpml: (path: string) => void;
  readonly addSubscription: (link: string) => void;
}

const CARRIED = ['Files', 'text/uri-list', 'text/plain'];

/**
 * Reads the first line of the link list, or the plain text if that line is blank. Anything that
 * does not look like a feed link gives null.
 */
function linkOf(carrier: DataTransfer): string | null {
  const [address = ''] = carrier.getData('text/uri-list').split(/\r?\n/, 1);
  const text = (address.trim() || carrier.getData('text/plain')).trim();
  return FEED_LINK.test(text) ? text : null;
}

/**
 * Takes the files and links that the system hands over, that are dropped anywhere on the window, or
 * pasted outside of fields. True while something is held over the window.
 */
export function takeHandOvers(deps: HandOverDeps): Observable<boolean> {
  const { page, bridge, isCovered, openFiles } = deps;

  let waiting: { readonly things: readonly string[]; readonly run: () => unknown }[] = [];
  // Sends the whole list each time, not just what is new: two paths and one link waiting make
  // three strings, and an empty array clears them.
  const keepWaiting = () => bridge.keepWaiting(waiting.flatMap(({ things }) => things));

  /** `things` are given again after the restart that a sign-in may bring. */
  function inSight(things: readonly string[], run: () => unknown) {
    if (!isCovered.get()) {
      run();
      return;
    }
    waiting.push({ things, run });
    keepWaiting();
  }
  isCovered.subscribe(() => {
    if (isCovered.get() || waiting.length === 0) return;
    // The list is emptied before the actions run, so whatever one of them puts back in line lands
    // in the new list and not in the one being walked.
    const due = waiting;
    waiting = [];
    keepWaiting();
    for (const { run } of due) run();
  });
  // The stored form carries a feed: prefix, so https: at the start becomes feed:https: and the
  // rest stays. The action itself uses the link as it came.
  const openLink = (link: string) =>
    inSight([link.replace(/^https?:/i, 'feed:$&')], () => deps.addSubscription(link));
  bridge.fs.onOpen((paths) => inSight(paths, () => openFiles(paths, true)));
  bridge.onOpenFeed(openLink);

  const isDragging = createObservable(false);
  /** A field takes texts, and no files. */
  function isOurs({ dataTransfer, target }: DragEvent): boolean {
    // During a drag the browser reveals only the types and not the contents, so text counts as
    // ours here and is checked as a link at the drop.
    const types = dataTransfer?.types ?? [];
    if (isEditableTarget(target)) return types.includes('Files');
    return types.some((type) => CARRIED.includes(type));
  }

  page.addEventListener('dragover', (event) => {
    if (!isOurs(event)) return;
    // Without this the browser would not allow a drop here.
    event.preventDefault();
    isDragging.set(true);
  });
  page.addEventListener('dragleave', (event) => {
    // The event also fires between elements inside the page; only a null `relatedTarget` means
    // that the pointer has left the window.
    if (event.relatedTarget === null) isDragging.set(false);
  });
  page.addEventListener('drop', async (event) => {
    isDragging.set(false);
    const { dataTransfer } = event;
    if (!dataTransfer || !isOurs(event)) return;
    event.preventDefault();
    // Copied before the first await, since the browser empties the transfer once the event is
    // over.
    const files = [...dataTransfer.files];
    if (files.length === 0) {
      const link = linkOf(dataTransfer);
      if (link) openLink(link);
      return;
    }
    try {
      const paths = await bridge.fs.dropped(files);
      // One subscription list decides the whole drop: of a recording and an OPML file, only the
      // latter is taken. It waits with no things named, so it is not given again after a restart.
      const list = paths.find(isOpmlFile);
      if (list === undefined) inSight(paths, () => openFiles(paths, false));
      else inSight([], () => deps.importOpml(list));
    } catch (error) {
      console.error('[Tessaline] 拖进来的文件没打开：', error);
    }
  });
  page.addEventListener('paste', (event) => {
    const text = event.clipboardData?.getData('text').trim() ?? '';
    // Other text, fields and open dialogs keep their ordinary paste, which is why `preventDefault`
    // comes after.
    if (!FEED_LINK.test(text) || isEditableTarget(event.target) || isModalOpen()) return;
    event.preventDefault();
    openLink(text);
  });
  return isDragging;
}
