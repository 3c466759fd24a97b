import { createObservable, type Observable } from '../../../src/state/observable';
import { createSerialQueue } from '../../../src/state/serialQueue';

export interface EditedValue<T> extends Observable<T> {
  /** Shows a change at once, and makes it in what is stored by then. */
  change(edit: (value: T) => T): void;
  /** Reads again what is stored. */
  follow(): void;
}

const RETRY_MS = 10_000;

/**
 * A stored value that is changed here and elsewhere. Nothing is written before it was read: a
 * change is never made to anything but what was stored.
 */
export function createEditedValue<T>(deps: {
  readonly initial: T;
  readonly load: () => Promise<T>;
  readonly save: (value: T) => Promise<unknown>;
  /** For the log. */
  readonly problem: string;
}): EditedValue<T> {
  const shown = createObservable(deps.initial);
  const inTurn = createSerialQueue();
  /** Made here, and not stored yet. */
  let edits: readonly ((value: T) => T)[] = [];
  let retry: ReturnType<typeof setTimeout> | undefined;

  /** Reads what is stored, with the changes that are still to come over it. */
  async function read() {
    const stored = await deps.load();
    const made = edits;
    const value = made.reduce<T>((before, edit) => edit(before), stored);
    if (JSON.stringify(value) !== JSON.stringify(shown.get())) shown.set(value);
    return { value, made };
  }

  async function store() {
    clearTimeout(retry);
    try {
      const { value, made } = await read();
      if (made.length === 0) return;
      await deps.save(value);
      edits = edits.slice(made.length);
    } catch (error) {
      retry = setTimeout(follow, RETRY_MS);
      console.error(`[Tessaline] ${deps.problem}`, error);
    }
  }
  let isWaiting = false;
  function follow() {
    if (isWaiting) return;
    isWaiting = true;
    void inTurn(() => {
      isWaiting = false;
      return store();
    });
  }
  follow();

  return {
    get: shown.get,
    subscribe: shown.subscribe,
    follow,
    change(edit) {
      edits = [...edits, edit];
      shown.set(edit(shown.get()));
      follow();
    },
  };
}
