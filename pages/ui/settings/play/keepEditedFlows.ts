import type { FlowsEdit, StudyFlows } from '../../../../src/flows';
import { createObservable, type Observable } from '../../../../src/state/observable';

export interface FlowsStore {
  load(): Promise<StudyFlows>;
  /** Answers the flows as they are stored. */
  save(flows: StudyFlows): Promise<StudyFlows>;
  setActive(id: string): Promise<StudyFlows>;
  watch(listener: (flows: StudyFlows) => void): () => void;
}

interface EditedFlows {
  /** Null until they were read. */
  readonly flows: StudyFlows | null;
  /** The last change could not be stored and was taken back. */
  readonly hasFailed: boolean;
}

export interface FlowsEditor extends Observable<EditedFlows> {
  /** Shows a change at once and stores it. False where it makes no sense. */
  edit(change: FlowsEdit): boolean;
  choose(id: string): void;
  /** Follows changes from elsewhere until the undo that it returns. */
  follow(): () => void;
}

export function createFlowsEditor(store: FlowsStore): FlowsEditor {
  const state = createObservable<EditedFlows>({ flows: null, hasFailed: false });
  const show = (flows: StudyFlows) => state.patch({ flows });
  /** What comes from the store while something is on its way there is older than what is shown. */
  let saving = 0;

  async function commit(flows: StudyFlows, save: Promise<StudyFlows>) {
    state.set({ flows, hasFailed: false });
    saving += 1;
    try {
      const stored = await save;
      if (saving === 1) show(stored);
    } catch (error) {
      console.error('[Tessaline] 学习流没存上：', error);
      state.patch({ hasFailed: true });
      await store.load().then(show, () => undefined);
    } finally {
      saving -= 1;
    }
  }

  return {
    get: state.get,
    subscribe: state.subscribe,
    edit(change) {
      const { flows } = state.get();
      const edited = flows && change(flows);
      if (edited) void commit(edited, store.save(edited));
      return Boolean(edited);
    },
    choose(activeId) {
      const { flows } = state.get();
      if (!flows || flows.activeId === activeId) return;
      void commit({ ...flows, activeId }, store.setActive(activeId));
    },
    follow() {
      const unwatch = store.watch((flows) => {
        if (saving === 0) show(flows);
      });
      store.load().then(
        (flows) => state.get().flows ?? show(flows),
        (error) => console.error('[Tessaline] 学习流读不到：', error),
      );
      return unwatch;
    },
  };
}
