import { isRecord } from '../../outsideData/checks';
import { loadOnce } from '../../state/loadOnce';

/** The page runtime answers with an address like this once the page has lost the application. */
const LOST_PAGE = /^chrome-extension:\/\/invalid\b/;

/** Reads a JSON file that is shipped with the application. */
export async function fetchAppJson(path: string): Promise<unknown> {
  const { browser } = globalThis as {
    browser?: { runtime?: { id?: string; getURL(path: string): string } };
  };
  const address = browser?.runtime?.id ? browser.runtime.getURL(path) : undefined;
  if (!address || LOST_PAGE.test(address)) throw new Error('Extension context invalidated');
  // From the page's own origin, whatever the browser calls that.
  const response = await fetch(path);
  if (!response.ok) throw new Error(`HTTP ${response.status}`);
  return response.json();
}

/**
 * A shipped table that is read when first asked for. Answers null when it cannot be read: the
 * warning is logged, and the next call tries again.
 */
export function lazyDictionary<Entry>(
  path: string,
  warning: string,
  fetchFile: (path: string) => Promise<unknown>,
  onLoaded?: (file: unknown) => void,
): () => Promise<ReadonlyMap<string, Entry> | null> {
  const load = loadOnce(async () => {
    try {
      const file = await fetchFile(path);
      if (!isRecord(file) || !isRecord(file.entries)) throw new Error('文件里没有 entries');
      onLoaded?.(file);
      return new Map(Object.entries(file.entries as Record<string, Entry>));
    } catch (error) {
      console.warn(`[Tessaline] ${warning}：`, error);
      throw error;
    }
  });

  return () => load().catch(() => null);
}
