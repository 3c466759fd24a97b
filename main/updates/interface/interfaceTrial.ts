// no-i18n: lines of the log
import type { WebContents } from 'electron';
import type { BackgroundPageHost } from '../../windows/backgroundPage';
import type { HotUi } from './downloadedInterface';

const CONFIRM_MS = 15_000;
/** A sound interface shows something long before. */
const GLANCE_MS = 3_000;
/** A load that another load replaced. */
const ABORTED = -3;

/** An interface that crashed still shows a button to load it anew. */
const SHOWS_MORE_THAN_AN_ERROR = `
  [...(document.getElementById('root')?.children ?? [])]
    .some((child) => !child.matches('[data-error-screen]'))`;

/** Finds out whether a new interface came up, and goes back to the one before when it did not. */
export interface InterfaceTrial {
  /** Watches an application page from its first load on. */
  follow(page: WebContents): void;
  /** The application ends as it should. */
  quit(): void;
}

export function createInterfaceTrial(deps: {
  readonly hotUi: Pick<HotUi, 'label' | 'confirm' | 'fail' | 'withdrawTry'>;
  readonly backgroundPage: Pick<BackgroundPageHost, 'ask' | 'restart'>;
}): InterfaceTrial {
  const { hotUi, backgroundPage } = deps;
  /** The interface that had its time to come up. */
  let judged: string | null = null;
  /** It shows nothing yet: who quits now has most likely seen enough. */
  let isBlank = false;

  /** Whether the background page runs: without it films have no readings and notes. */
  const doesServiceAnswer = () =>
    backgroundPage.ask({ type: 'PING' }).then(
      (answer) => answer !== undefined,
      () => false,
    );

  function follow(page: WebContents) {
    let timer: NodeJS.Timeout | undefined;

    function reloadIfFailed(reason: string) {
      if (!hotUi.fail(reason)) return;
      backgroundPage.restart();
      page.reloadIgnoringCache();
    }

    /** Undefined while the page can't tell. */
    const look = (): Promise<boolean | undefined> =>
      page.executeJavaScript(SHOWS_MORE_THAN_AN_ERROR).catch(() => undefined);

    /** Looks again and again: a slow machine takes longer. */
    async function glance(loaded: string, shownMs: number) {
      if (page.isDestroyed()) return;
      const nextMs = shownMs + GLANCE_MS;
      timer = setTimeout(nextMs < CONFIRM_MS ? glance : judge, GLANCE_MS, loaded, nextMs);
      isBlank = (await look()) === false;
    }

    async function judge(loaded: string) {
      if (page.isDestroyed()) return;
      judged = loaded;
      const isUp = await look();
      const isServed = isUp && (await doesServiceAnswer());
      // What this page shows says nothing about an interface that was swapped in meanwhile.
      if (isUp === undefined || hotUi.label() !== loaded) return;
      if (!isUp) reloadIfFailed('页面是空的');
      else if (isServed) hotUi.confirm();
    }

    // Not as soon as it starts: a link that is refused starts, too, and nothing loads after it.
    page.on('did-navigate', () => clearTimeout(timer));
    page.on('did-finish-load', () => {
      clearTimeout(timer);
      isBlank = false;
      const loaded = hotUi.label();
      if (loaded !== null) timer = setTimeout(glance, GLANCE_MS, loaded, GLANCE_MS);
    });
    page.on('did-fail-load', (_event, code, description, _address, isMainFrame) => {
      if (isMainFrame && code !== ABORTED) reloadIfFailed(`加载失败：${description}`);
    });
    page.on('render-process-gone', (_event, { reason }) => {
      clearTimeout(timer);
      // The window loads its page again by itself.
      if (reason !== 'clean-exit' && hotUi.fail(`渲染进程没了：${reason}`))
        backgroundPage.restart();
    });
  }

  return {
    follow,
    quit() {
      if (!isBlank && hotUi.label() !== judged) hotUi.withdrawTry();
    },
  };
}
