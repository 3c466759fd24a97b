import type { StudyStore } from '../../stores/study';

/** Makes the sample a long film: its lines come again and again. */
export function lengthenScript(store: StudyStore, length: number): void {
  const { list } = store.get();
  const again = <Item>(items: readonly Item[]) =>
    Array.from({ length }, (_, index) => items[index % items.length] as Item);
  const cues = again(list.cues).map((cue, index) => ({
    ...cue,
    index,
    begin: 3000 * index,
    end: 3000 * index + 2900,
  }));
  store.patch({ list: { ...list, cues, analyses: again(list.analyses), tab: 'cues' } });
}
