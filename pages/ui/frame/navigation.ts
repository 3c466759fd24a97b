import { createObservable, type Observable } from '../../../src/state/observable';
import type { Page, PageName, Routes } from './page';
import { forget, NO_HISTORY, type PageHistory, stepBack, stepForward, visit } from './pageHistory';

/** The page that the window shows, and what it was opened with. */
export interface Shown {
  readonly page: Page;
  readonly route: Routes[PageName];
}

export interface NavigationState extends Shown {
  /** There is a page to go back to, besides the steps inside the shown one. */
  readonly canBack: boolean;
  readonly canForward: boolean;
}

type RouteOf<Name extends PageName> = Routes[Name] extends undefined ? [] : [route: Routes[Name]];

/** Moves between the pages, and leaves each as it should be left. */
export interface Navigation extends Observable<NavigationState> {
  /** Whether a room has this page: what leads to others isn't offered. */
  has(name: PageName): boolean;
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
  const state = createObservable<NavigationState>({
    page: BLANK,
    route: undefined,
    canBack: false,
    canForward: false,
  });
  let history: PageHistory<Visited> = NO_HISTORY;

  /** A page that the history doesn't know leads back to the one before it. */
  const isAside = (shown: Shown) => history.now !== null && keyOf(shown) === null;
  const ways = (shown: Shown) => ({
    canBack: isAside(shown) || history.back.length > 0,
    canForward: history.forward.length > 0,
  });

  function show({ page, route }: Shown, next: PageHistory<Visited>) {
    state.get().page.leave?.();
    page.open?.(route);
    history = next;
    state.set({ page, route, ...ways({ page, route }) });
  }

  function turn(step: typeof stepBack) {
    const next = step(history);
    if (next !== history && next.now) show(next.now, next);
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    add: (page) => void pages.set(page.name, page),
    has: (name) => pages.has(name),
    go(name, ...[route]) {
      const page = pages.get(name);
      if (!page) throw new Error(`There is no page "${name}"`);
      const next: Shown = { page, route };
      const key = keyOf(next);
      show(next, key === null ? history : visit(history, { ...next, key }));
    },
    back() {
      const shown = state.get();
      if (shown.page.back?.()) return;
      if (history.now && isAside(shown)) show(history.now, history);
      else turn(stepBack);
    },
    forward: () => turn(stepForward),
    forget(isGone) {
      history = forget(history, ({ key }) => isGone(key));
      state.patch(ways(state.get()));
    },
  };
}
