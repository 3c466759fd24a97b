import { createObservable, type Observable } from '../../../../src/state/observable';

/** The text in the window's search box. Every page that has the box shows the same one. */
export interface SearchField
  extends Observable<{
    readonly text: string;
    /** The learner wants to write in it. Pages without the box show one meanwhile. */
    readonly isAsked: boolean;
  }> {
  type(text: string): void;
  ask(): void;
  /** The learner is there, or thought better of it. */
  settle(): void;
  /** Looks up what stands in it. */
  enter(): void;
}

export function createSearchField(onEnter: (text: string) => void): SearchField {
  const field = createObservable({ text: '', isAsked: false });
  return {
    get: field.get,
    subscribe: field.subscribe,
    type: (text) => field.patch({ text }),
    ask: () => field.patch({ isAsked: true }),
    settle: () => field.patch({ isAsked: false }),
    enter() {
      const text = field.get().text.trim();
      field.set({ text: '', isAsked: false });
      onEnter(text);
    },
  };
}
