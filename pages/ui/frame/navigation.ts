import { createObservable, type Observable } from '../../../src/state/observable';
import type { Page, PageName, Routes } from './page';
import { forget, NO_HISTORY, type PageHistory, stepBack, stepForward, visit } from './pageHistory';

/** The page that the window shows, and what it was opened with. */
export interface Shown {
  readonly page: Page;
  readonly route: Routes[PageName];
}

type RouteOf<Name extends PageName> = Routes[Name] extends undefined ? [] : [route: Routes[Name]];

/** Moves between the pages, and leaves each as it should be left. */
export interface Navigation extends Observable<Shown> {
  go<Name extends PageName>(name: Name, ...route: RouteOf<Name>): void;
  /** Back inside the page, else to the page before. */
  back(): void;
  forward(): void;
  /** Takes pages out of the history whose subject is gone, by the keys that they have there. */
  forget(isGone: (key: string) => boolean): void;
}

interface Visited extends Shown {
  readonly key: string;
}

function keyOf({ page, route }: Shown): string | null {
  if (page.media) return null;
  return page.keyOf ? page.keyOf(route) : page.name;
}

const BLANK: Page = { name: 'blank', render: () => null };

/** Pages are added before the first one is opened. */
export function createNavigation(): Navigation & { add(page: Page): void } {
  const pages = new Map<PageName, Page>();
  const shown = createObservable<Shown>({ page: BLANK, route: undefined });
  let history: PageHistory<Visited> = NO_HISTORY;

  function show(next: Shown) {
    shown.get().page.leave?.();
    next.page.open?.(next.route);
    shown.set(next);
  }

  function turn(step: typeof stepBack) {
    const next = step(history);
    if (next === history || !next.now) return;
    history = next;
    show(next.now);
  }

  return {
    get: shown.get,
    subscribe: shown.subscribe,
    add: (page) => void pages.set(page.name, page),
    go(name, ...[route]) {
      const page = pages.get(name);
      if (!page) throw new Error(`There is no page "${name}"`);
      const next: Shown = { page, route };
      show(next);
      const key = keyOf(next);
      if (key !== null) history = visit(history, { ...next, key });
    },
    back() {
      if (shown.get().page.back?.()) return;
      // A page that the history doesn't know leads back to the one before it.
      if (history.now && keyOf(shown.get()) === null) show(history.now);
      else turn(stepBack);
    },
    forward: () => turn(stepForward),
    forget(isGone) {
      history = forget(history, ({ key }) => isGone(key));
    },
  };
}
