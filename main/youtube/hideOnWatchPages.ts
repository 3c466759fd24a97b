import type { WebContents } from 'electron';
import { watchIdOf } from './allowedAddresses';
import { WATCH_CSS } from './hiddenAroundVideo';

export interface WatchStyle {
  /** The page is another one, or has left the video. */
  update(): Promise<void>;
  /** Its document is gone, and the style with it. */
  documentGone(): void;
}

/** Has watch pages, and no others, show nothing but their player. */
export function createWatchStyle(
  currentPage: () => WebContents | undefined,
  onStyled: () => void,
): WatchStyle {
  /** Counts the documents: what was begun for one must not end in the next. */
  let document = 0;
  let style: 'none' | 'pending' | { readonly key: string } = 'none';

  async function update(): Promise<void> {
    const page = currentPage();
    if (!page) return;
    const isWatch = watchIdOf(page.getURL()) !== null;
    if (!isWatch && typeof style === 'object') {
      const { key } = style;
      style = 'none';
      await page.removeInsertedCSS(key).catch(() => {});
    }
    if (!isWatch || style !== 'none') return;
    style = 'pending';
    const styled = document;
    const key = await page.insertCSS(WATCH_CSS).catch(() => null);
    if (styled !== document) {
      if (key !== null) await page.removeInsertedCSS(key).catch(() => {});
      return;
    }
    style = key === null ? 'none' : { key };
    if (key === null) return;
    onStyled();
    // Meanwhile the page may have left the video.
    await update();
  }

  return {
    update,
    documentGone() {
      document += 1;
      style = 'none';
    },
  };
}
