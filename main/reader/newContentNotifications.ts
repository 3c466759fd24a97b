import { readFileSync } from 'node:fs';
import { Notification } from 'electron';
import { replaceFile } from '../data/durableFiles';
import type { FreshItem, ReaderStore } from '../readerStore';
import { mtWith } from '../uiLang';

/** When the last look for new content was; now, when there was none, so that the first is quiet. */
function lastLook(file: string, now: number): number {
  try {
    return Number(readFileSync(file, 'utf8')) || now;
  } catch {
    return now;
  }
}

function textOf([newest, ...others]: readonly [FreshItem, ...FreshItem[]]): string {
  if (others.length === 0) return newest.title;
  return mtWith('{s} 等 {n} 个新内容', { s: newest.title, n: others.length + 1 });
}

/** Tells the learner what refreshes have brought since the last look, once for each source. */
export function createNewContentNotifications(deps: {
  readonly file: string;
  readonly store: Pick<ReaderStore, 'freshItems'>;
  readonly open: (sourceKey: string) => void;
  readonly now?: () => number;
}): (sourceKeys: readonly string[]) => Promise<void> {
  const { file, store, open, now = Date.now } = deps;
  // A notification that nobody holds is gone before it is clicked.
  const shown = new Set<Notification>();

  function show(items: readonly [FreshItem, ...FreshItem[]]) {
    const [{ sourceKey, sourceTitle }] = items;
    const note = new Notification({ title: sourceTitle, body: textOf(items) });
    const drop = () => shown.delete(note);
    shown.add(note);
    note.on('close', drop);
    note.on('click', () => {
      drop();
      open(sourceKey);
    });
    note.show();
  }

  return async (sourceKeys) => {
    const since = lastLook(file, now());
    await replaceFile(file, String(now()));
    const items = store.freshItems(sourceKeys, since);
    if (!Notification.isSupported()) return;
    const bySource = Map.groupBy(items, ({ sourceKey }) => sourceKey);
    for (const [newest, ...others] of bySource.values()) if (newest) show([newest, ...others]);
  };
}
