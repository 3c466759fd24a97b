import type { Bridge } from '../../../src/bridge/channels';
import { createObservable, type Observable } from '../../../src/state/observable';

/** The colloquial expressions that the learner knows by now, by their group keys. */
export interface KnownPhrases extends Observable<ReadonlySet<string>> {
  load(): Promise<void>;
  set(phrase: string, isKnown: boolean): void;
}

export function createKnownPhrases(
  reader: Pick<Bridge['reader'], 'known' | 'setKnown'>,
  /** Shows the learner a message. */
  tell: (text: string) => void = () => {},
): KnownPhrases {
  const phrases = createObservable<ReadonlySet<string>>(new Set());
  /** Marked since the start; what is read meanwhile may be older. */
  const marked = new Map<string, boolean>();

  const show = (known: Iterable<string>) => {
    const all = new Set([...known, ...marked.keys()]);
    phrases.set(new Set([...all].filter((phrase) => marked.get(phrase) ?? true)));
  };

  return {
    get: phrases.get,
    subscribe: phrases.subscribe,
    load: async () => show(await reader.known()),
    set(phrase, isKnown) {
      const mark = (isMarked: boolean) => {
        marked.set(phrase, isMarked);
        show(phrases.get());
      };
      const wasKnown = phrases.get().has(phrase);
      mark(isKnown);
      reader.setKnown(phrase, isKnown).catch((error: unknown) => {
        console.error('[Tessaline] 熟了的说法没记上：', error);
        mark(wasKnown);
        tell('没记上，请重试');
      });
    },
  };
}
