import type { ReaderStore } from '../../readerStore';

/** Everything that the learner's subscriptions hold, in a form that other programs can read. */
export async function libraryData(store: Pick<ReaderStore, 'sources' | 'allItems'>) {
  const items = await store.allItems();
  return {
    subscriptions: store
      .sources()
      .map(({ title, url, kind, addedAt }) => ({ title, url, kind, addedAt })),
    progress: items
      .filter(({ readAt, positionSec }) => readAt !== null || positionSec > 0)
      .map(({ sourceTitle, title, positionSec, finishedAt, readAt }) => ({
        source: sourceTitle,
        title,
        positionSec,
        finishedAt,
        readAt,
      })),
  };
}
