// no-i18n: lines of the log
import type { WebContents } from 'electron';
import type { HotUi } from './hotUi';

const CONFIRM_MS = 15_000;
/** A load that another load replaced. */
const ABORTED = -3;

/** An interface that crashed still shows a button to load it anew. */
const SHOWS_MORE_THAN_AN_ERROR = `
  [...(document.getElementById('root')?.children ?? [])]
    .some((child) => !child.matches('[data-error-screen]'))`;

/** Follows the application page, and goes back to the interface before when a new one fails. */
export function confirmInterface(
  page: WebContents,
  deps: {
    readonly hotUi: Pick<HotUi, 'label' | 'confirm' | 'fail'>;
    readonly restartServicePage: () => void;
  },
): void {
  const { hotUi } = deps;
  let timer: NodeJS.Timeout | undefined;

  function reloadIfFailed(reason: string) {
    if (!hotUi.fail(reason)) return;
    deps.restartServicePage();
    page.reloadIgnoringCache();
  }

  page.on('did-start-navigation', ({ isMainFrame, isSameDocument }) => {
    if (isMainFrame && !isSameDocument) clearTimeout(timer);
  });
  page.on('did-finish-load', () => {
    clearTimeout(timer);
    const loaded = hotUi.label();
    if (loaded === null) return;
    timer = setTimeout(async () => {
      if (page.isDestroyed()) return;
      const isUp = await page.executeJavaScript(SHOWS_MORE_THAN_AN_ERROR).catch(() => undefined);
      // What this page shows says nothing about an interface that was swapped in meanwhile.
      if (isUp === undefined || hotUi.label() !== loaded) return;
      if (isUp) hotUi.confirm();
      else reloadIfFailed('页面是空的');
    }, CONFIRM_MS);
  });
  page.on('did-fail-load', (_event, code, description, _address, isMainFrame) => {
    if (isMainFrame && code !== ABORTED) reloadIfFailed(`加载失败：${description}`);
  });
  page.on('render-process-gone', (_event, { reason }) => {
    clearTimeout(timer);
    // The window loads its page again by itself.
    if (reason !== 'clean-exit' && hotUi.fail(`渲染进程没了：${reason}`)) deps.restartServicePage();
  });
}
