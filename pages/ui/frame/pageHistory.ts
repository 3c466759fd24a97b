/** The pages that were looked at, as Back and Forward know them. */
export interface PageHistory<Page> {
  /** The oldest one comes first. */
  readonly back: readonly Page[];
  readonly now: Page | null;
  /** The next one comes first. */
  readonly forward: readonly Page[];
}

/** How many pages Back remembers. */
const MOST_PAGES = 50;

export const NO_HISTORY: PageHistory<never> = { back: [], now: null, forward: [] };

/** A page with a key is the same page whenever its key is. */
interface Keyed {
  readonly key: string;
}

export function visit<Page extends Keyed>(
  history: PageHistory<Page>,
  page: Page,
): PageHistory<Page> {
  const { back, now } = history;
  if (now?.key === page.key) return history;
  return { back: [...back, ...(now ? [now] : [])].slice(-MOST_PAGES), now: page, forward: [] };
}

export function stepBack<Page>(history: PageHistory<Page>): PageHistory<Page> {
  const { back, now, forward } = history;
  const page = back.at(-1);
  if (page === undefined) return history;
  return { back: back.slice(0, -1), now: page, forward: [...(now ? [now] : []), ...forward] };
}

export function stepForward<Page>(history: PageHistory<Page>): PageHistory<Page> {
  const { back, now, forward } = history;
  const [page, ...others] = forward;
  if (page === undefined) return history;
  return { back: [...back, ...(now ? [now] : [])], now: page, forward: others };
}

/** Leaves out pages that are gone; the one that is shown stays. No step leads to the same page. */
export function forget<Page extends Keyed>(
  { back, now, forward }: PageHistory<Page>,
  isGone: (page: Page) => boolean,
): PageHistory<Page> {
  const isOther = (page: Page, neighbour: Page | null | undefined) => page.key !== neighbour?.key;
  return {
    back: back
      .filter((page) => !isGone(page))
      .filter((page, at, pages) => isOther(page, pages[at + 1] ?? now)),
    now,
    forward: forward
      .filter((page) => !isGone(page))
      .filter((page, at, pages) => isOther(page, pages[at - 1] ?? now)),
  };
}
