import type { Bridge } from '../../../src/bridge/channels';
import { createObservable, type Observable } from '../../../src/state/observable';

/** The colloquial expressions that the learner knows by now, by their group keys. */
export interface MasteredExpressions extends Observable<ReadonlySet<string>> {
  load(): Promise<void>;
  set(phrase: string, isKnown: boolean): void;
}

export function createMasteredExpressions(
  reader: Pick<Bridge['reader'], 'known' | 'setKnown'>,
  /** Shows the learner a message. */
  tell: (text: string) => void = () => {},
): MasteredExpressions {
  const phrases = createObservable<ReadonlySet<string>>(new Set());
  /** Not stored yet; what is read meanwhile may be older. */
  const marks = new Map<string, { isKnown: boolean }>();

  function show(known: Iterable<string>) {
    const all = new Set([...known, ...marks.keys()]);
    const shown = new Set([...all].filter((phrase) => marks.get(phrase)?.isKnown ?? true));
    if (shown.symmetricDifference(phrases.get()).size > 0) phrases.set(shown);
  }

  return {
    get: phrases.get,
    subscribe: phrases.subscribe,
    load: async () => show(await reader.known()),
    async set(phrase, isKnown) {
      const wasKnown = phrases.get().has(phrase);
      const mark = { isKnown };
      marks.set(phrase, mark);
      show(phrases.get());
      try {
        await reader.setKnown(phrase, isKnown);
      } catch (error) {
        console.error('[Tessaline] 熟了的说法没记上：', error);
        mark.isKnown = wasKnown;
        show(phrases.get());
        tell('没记上，请重试');
      }
      // From now on another machine may change it.
      if (marks.get(phrase) === mark) marks.delete(phrase);
    },
  };
}
