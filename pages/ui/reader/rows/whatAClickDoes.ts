import type { MouseEvent } from 'react';
import type { ReaderItem } from '../../../../src/reader/records';
import { useReaderTools } from '../readerTools';

/**
 * `one` acts at the first click, `two` at the second one of a double click. That one counts
 * wherever it lands: the first may have moved the page under the pointer.
 */
const onOneOrTwoClicks =
  (one: () => void, two: () => void) =>
  ({ currentTarget, detail }: MouseEvent): void => {
    if (detail > 1) return;
    const view = currentTarget.ownerDocument.defaultView;
    const hear = (next: globalThis.MouseEvent) => {
      if (next.detail !== 2) return;
      next.preventDefault();
      next.stopPropagation();
      two();
    };
    view?.addEventListener('click', hear, { capture: true, once: true });
    one();
  };

/**
 * On an episode, a video or an article in a list: a click shows it beside the list, or hides it again. A
 * double click plays it, or shows what can't be played.
 */
export function useRowClicks(item: ReaderItem): (event: MouseEvent) => void {
  const { pick, watch, toggle, subscriptions, attempt } = useReaderTools();
  function play() {
    if (item.kind === 'video') watch(item);
    else if (item.kind === 'article') attempt(subscriptions.select(item.key));
    else toggle(item);
  }
  return onOneOrTwoClicks(() => pick(item.key), play);
}
