import type { Bridge } from '../../../../src/bridge/channels';
import { createObservable, type Observable } from '../../../../src/state/observable';
import { createSerialQueue } from '../../../../src/state/serialQueue';
import { DEFAULT_SIDEBAR_LAYOUT, readSidebarLayout, type SidebarLayout } from './sidebarLayout';

export type EditLayout = (layout: SidebarLayout) => SidebarLayout;

export interface SidebarLayoutStore extends Observable<SidebarLayout> {
  /** Shows a change at once, and makes it in what is stored then: other devices arrange it too. */
  change(edit: EditLayout): void;
}

const SETTING = 'sidebar';
const RETRY_MS = 10_000;

/** The subscriptions' arrangement, as this device and the others leave it. */
export function createSidebarLayoutStore(
  reader: Pick<Bridge['reader'], 'setting' | 'saveSetting' | 'onChanged'>,
): SidebarLayoutStore {
  const shown = createObservable(DEFAULT_SIDEBAR_LAYOUT);
  const inTurn = createSerialQueue();
  /** Made here, and not stored yet. */
  let edits: readonly EditLayout[] = [];
  let retry: ReturnType<typeof setTimeout> | undefined;

  /** Reads what is stored, with the changes that are still to come over it. */
  async function read() {
    const stored = readSidebarLayout((await reader.setting(SETTING))?.subs);
    const made = edits;
    const layout = made.reduce((before, edit) => edit(before), stored ?? DEFAULT_SIDEBAR_LAYOUT);
    if (JSON.stringify(layout) !== JSON.stringify(shown.get())) shown.set(layout);
    return { layout, made };
  }

  async function store() {
    clearTimeout(retry);
    try {
      const { layout, made } = await read();
      if (made.length === 0) return;
      await reader.saveSetting(SETTING, { subs: layout });
      edits = edits.slice(made.length);
    } catch (error) {
      retry = setTimeout(follow, RETRY_MS);
      console.error('[Tessaline] 订阅的文件夹没读到或没存上：', error);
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

  reader.onChanged(follow);
  follow();

  return {
    get: shown.get,
    subscribe: shown.subscribe,
    change(edit) {
      edits = [...edits, edit];
      shown.set(edit(shown.get()));
      follow();
    },
  };
}
