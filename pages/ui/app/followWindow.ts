import type { Bridge } from '../../../src/bridge/channels';

/**
 * Our pages work on while their window is away, so the browser never calls them hidden. The host
 * knows, and whoever asks the document hears the truth.
 */
export function followWindow({ onShown }: Pick<Bridge, 'onShown'>, page: Document): void {
  let isShown = true;
  const correct = (fact: 'hidden' | 'visibilityState', away: unknown) =>
    Object.defineProperty(page, fact, {
      configurable: true,
      // The browser still knows when the page closes.
      get: () => (isShown ? Reflect.get(Document.prototype, fact, page) : away),
    });
  correct('hidden', true);
  correct('visibilityState', 'hidden');
  onShown((isShownNow) => {
    isShown = isShownNow;
    page.dispatchEvent(new Event('visibilitychange'));
  });
}
