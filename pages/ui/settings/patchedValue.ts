import { createObservable, type Observable } from '../../../src/state/observable';
import { createThrottledWriter } from '../stores/appearance';

/** A stored record whose fields are changed one by one. Null until it was read. */
export interface PatchedValue<T> extends Observable<T | null> {
  /** Shows a change at once and stores these fields soon after, and no others. */
  save(change: Partial<T>): void;
  /** Settles once the change is stored, and fails where it can't be. */
  saveNow(change: Partial<T>): Promise<void>;
  /** Stores what waits: the page may be about to close. */
  flush(): void;
}

export function createPatchedValue<T extends object>(deps: {
  /** As it is stored. */
  readonly stored: Observable<T | null>;
  /** Settles once `stored` has the change. */
  readonly store: (change: Partial<T>) => Promise<unknown>;
  /** Hears why a change could not be stored. The value is the old one again. */
  readonly onFailed: (error: unknown) => void;
}): PatchedValue<T> {
  const { stored } = deps;
  /** Made here and not stored yet. */
  let changes: Partial<T> = {};
  /** What was sent last. It has all that was sent before it and isn't stored yet. */
  let latest = changes;
  const withChanges = () => {
    const value = stored.get();
    return value && { ...value, ...changes };
  };
  const shown = createObservable<T | null>(withChanges());
  const show = () => shown.set(withChanges());
  stored.subscribe(show);

  async function store() {
    const sent = changes;
    latest = sent;
    try {
      await deps.store(sent);
    } finally {
      // Stored by now, or taken back. What came since then still waits.
      const isNewer = ([name, value]: [string, unknown]) => sent[name as keyof T] !== value;
      if (sent === latest) {
        changes = Object.fromEntries(Object.entries(changes).filter(isNewer)) as Partial<T>;
      }
      show();
    }
  }
  const writer = createThrottledWriter(() => void store().catch(deps.onFailed));

  function add(change: Partial<T>) {
    changes = { ...changes, ...change };
    show();
  }

  return {
    get: shown.get,
    subscribe: shown.subscribe,
    save(change) {
      add(change);
      writer.write();
    },
    saveNow(change) {
      add(change);
      return store();
    },
    flush: writer.flush,
  };
}
