import type { Bridge } from '../../../../src/bridge/channels';
import type { ShelfBook } from '../../../../src/reader/records';
import { TYPING_PAUSE_MS } from '../../../../src/reader/searchLimitsAndPauses';
import { createObservable, type Observable } from '../../../../src/state/observable';

/** The pages of one language's shelf, or of a search on it, as far as they were loaded. */
interface LoadedShelf {
  readonly books: readonly ShelfBook[];
  /** There are further pages. */
  readonly more: boolean;
  readonly page: number;
  /** One of its libraries didn't answer. */
  readonly isPartial: boolean;
}

export interface ShelfState {
  /** Null while it is loading, and where it failed. */
  readonly shelf: LoadedShelf | null;
  readonly failed: boolean;
  readonly isLoadingMore: boolean;
}

/** The public-domain books. What was loaded is there again at once for as long as the page lives. */
export interface FreeBooks extends Observable<ShelfState> {
  /** `words` as they are typed; a moment's rest sends them. */
  show(lang: string, words: string): void;
  loadMore(): Promise<void>;
  /** Whatever is still to come is kept, and not shown. */
  leave(): void;
}

const MOST_SHELVES = 40;
/** A library that didn't answer is left alone for two minutes. */
const RETRY_MS = 125_000;

/** A work's text and its recording can come on different pages. */
const workOf = ({ id, text }: ShelfBook) => (text ? JSON.stringify(text) : id);

export function createFreeBooks(reader: Pick<Bridge['reader'], 'bookShelf'>): FreeBooks {
  const state = createObservable<ShelfState>({ shelf: null, failed: false, isLoadingMore: false });
  const kept = new Map<string, LoadedShelf>();
  let timer: ReturnType<typeof setTimeout> | undefined;
  let shown: { readonly key: string; readonly lang: string; readonly words: string } | null = null;

  function keep(key: string, shelf: LoadedShelf) {
    // Half a shelf is asked for again.
    if (shelf.isPartial) return;
    kept.delete(key);
    kept.set(key, shelf);
    const [oldest] = kept.keys();
    if (kept.size > MOST_SHELVES && oldest !== undefined) kept.delete(oldest);
  }

  const ask = (lang: string, page: number, words: string) =>
    reader.bookShelf(lang, page, words || undefined).catch((error) => {
      console.warn('[Tessaline] 书架没取到：', error);
      return null;
    });

  async function load(asked: NonNullable<typeof shown>) {
    const reply = await ask(asked.lang, 1, asked.words);
    const { books, more, partial } = reply ?? { books: [], more: false };
    const shelf = reply && { books, more, page: 1, isPartial: partial === true };
    if (shelf) keep(asked.key, shelf);
    if (shown !== asked) return;
    state.patch({ shelf, failed: shelf === null });
    const isMissing = !shelf || (shelf.isPartial && books.length === 0);
    if (isMissing) timer = setTimeout(() => void load(asked), RETRY_MS);
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    show(lang, typed) {
      clearTimeout(timer);
      const words = typed.trim();
      const asked = { lang, words, key: `${lang}\n${words.toLowerCase()}` };
      shown = asked;
      const shelf = kept.get(asked.key) ?? null;
      state.set({ shelf, failed: false, isLoadingMore: false });
      if (!shelf) timer = setTimeout(() => void load(asked), words ? TYPING_PAUSE_MS.books : 0);
    },
    async loadMore() {
      const { shelf, isLoadingMore } = state.get();
      const asked = shown;
      if (!shelf?.more || !asked || isLoadingMore) return;
      state.patch({ isLoadingMore: true });
      const page = shelf.page + 1;
      const reply = await ask(asked.lang, page, asked.words);
      if (reply) {
        const known = new Set(shelf.books.map(workOf));
        const longer: LoadedShelf = {
          books: [...shelf.books, ...reply.books.filter((book) => !known.has(workOf(book)))],
          more: reply.more,
          page,
          isPartial: shelf.isPartial || reply.partial === true,
        };
        keep(asked.key, longer);
        if (shown === asked) state.patch({ shelf: longer });
      }
      if (shown === asked) state.patch({ isLoadingMore: false });
    },
    leave() {
      clearTimeout(timer);
      shown = null;
    },
  };
}
