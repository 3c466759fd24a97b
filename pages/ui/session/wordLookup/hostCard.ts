/*
 * Keeps the word card in the study store and reads its word aloud. The store holds at most one
 * card, and opening or closing stops any reading first. Later changes are merged into whatever
 * card is there, and do nothing once it is closed.
 */
import { friendlyError } from '../../../../src/background/friendlyError';
import type { StudyStore, WordCardData } from '../../stores/study';
import type { WordCard, WordCardEvents } from '../host/studyHost';
import type { CreateWordSpeaker } from '../parts';
import { spokenWordOf } from './spokenWord';

export interface HostCard extends WordCard {
  /** Reads the card's word aloud, or stops. */
  say(): Promise<void>;
}

export function createHostCard(
  store: StudyStore,
  createWordSpeaker: CreateWordSpeaker,
  events: WordCardEvents,
): HostCard {
  const speaker = createWordSpeaker(events);

  function patch(change: Partial<WordCardData>) {
    const { card } = store.get();
    if (card) store.patch({ card: { ...card, ...change } });
  }

  // Compares lemma and reading, not the object, since each patch puts a new copy into the store.
  // Speech that ends late then leaves the card of another word alone.
  const isShown = ({ lemma, reading }: WordCardData) => {
    const { card } = store.get();
    return card?.lemma === lemma && card.reading === reading;
  };

  return {
    open(card, rect) {
      speaker.stop();
      // A card opened over another takes on that one's block and origin; with none open they are
      // -1 and 'app'.
      const { block = -1, from = 'app' } = store.get().cardAt ?? {};
      store.patch({ card, cardAt: { block, rect, from } });
    },
    close() {
      speaker.stop();
      store.patch({ card: null, cardAt: null });
      events.onClose();
    },
    isOpen: () => store.get().card !== null,
    setSaved: (saved) => patch({ saved }),
    setPhrases: (phrases) => patch({ phrases: phrases ?? [] }),
    setFallback: (text, source) => patch({ fallback: { text, ...(source && { source }) } }),

    async say() {
      const { card } = store.get();
      const word = card && spokenWordOf(card);
      if (!card || !word) return;
      // A call while the flag is set stops the reading instead of starting it again.
      if (card.saying) {
        speaker.stop();
        patch({ saying: false });
        return;
      }
      events.beforeSpeak();
      patch({ saying: true, sayNote: '' });
      try {
        await speaker.speak(word, (progress) => {
          if (progress < 0 && isShown(card)) patch({ saying: false });
        });
      } catch (error) {
        console.warn('[Tessaline] 查词卡读单词失败：', error);
        if (isShown(card)) patch({ saying: false, sayNote: friendlyError(error) });
      }
    },
  };
}
