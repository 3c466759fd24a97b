import { FEED_LINK } from '../../../src/reader/feedSchemes';
import { createObservable, type Observable } from '../../../src/state/observable';
import type { Navigation } from './navigation';

interface FieldState {
  readonly text: string;
  /**
   * The learner wants to write in it, anew or further on. Pages without the box show one meanwhile.
   */
  readonly asked: 'anew' | 'on' | null;
}

/** The text in the window's search box. Every page that has the box shows the same one. */
export interface SearchField extends Observable<FieldState> {
  /** Looks for what was written, at every letter. */
  type(text: string): void;
  /** Takes what an input method has not finished yet. */
  compose(text: string): void;
  ask(): void;
  /** The learner is there, or thought better of it. */
  settle(): void;
  /** Subscribes, where a link stands in it. Answers whether one did. */
  enter(): boolean;
  /** Empties it, and leaves the page with the results. */
  cancel(): void;
}

export function createSearchField({
  navigation,
  onLink,
}: {
  readonly navigation: Pick<Navigation, 'get' | 'subscribe' | 'go' | 'back' | 'forget'>;
  readonly onLink: (link: string) => void;
}): SearchField {
  const field = createObservable<FieldState>({ text: '', asked: null });
  const isOpen = () => navigation.get().page.name === 'search';
  let wasOpen = false;
  /** For who comes back to the results. */
  let last = '';

  navigation.subscribe(() => {
    const { text } = field.get();
    if (wasOpen && !isOpen()) {
      last = text;
      field.set({ text: '', asked: null });
    } else field.set({ text: isOpen() ? text || last : text, asked: null });
    wasOpen = isOpen();
  });

  function cancel() {
    field.patch({ text: '' });
    if (!isOpen()) return;
    navigation.back();
    navigation.forget((key) => key === 'search');
  }

  return {
    get: field.get,
    subscribe: field.subscribe,
    type(text) {
      if (!text) {
        cancel();
        return;
      }
      field.patch({ text });
      if (!text.trim() || isOpen()) return;
      navigation.go('search');
      field.patch({ asked: 'on' });
    },
    compose: (text) => field.patch({ text }),
    ask: () => field.patch({ asked: 'anew' }),
    settle: () => field.patch({ asked: null }),
    enter() {
      const text = field.get().text.trim();
      if (!FEED_LINK.test(text)) return false;
      cancel();
      onLink(text);
      return true;
    },
    cancel,
  };
}
