/*
 * Keeps the open word card in the study store, where a card of null means closed. Later findings,
 * such as phrases or a saved mark, are merged into the card that is open, and its voice reads and
 * changes the card through the same store.
 */
import type { StudyStore, WordCardData } from '../../stores/study';
import type { CreateWordSpeaker } from '../givenParts';
import type { WordCard, WordCardEvents } from '../screens/studyHost';
import { createCardVoice } from './cardVoice';

export function createCardOnScreen(
  store: StudyStore,
  createWordSpeaker: CreateWordSpeaker,
  events: WordCardEvents,
): WordCard {
  // An answer that arrives after the card has closed is dropped and does not open it again.
  function patch(change: Partial<WordCardData>) {
    const { card } = store.get();
    if (card) store.patch({ card: { ...card, ...change } });
  }

  const voice = createCardVoice(createWordSpeaker(events), {
    get: () => store.get().card,
    patch,
    beforeSpeak: events.beforeSpeak,
  });

  return {
    open(card, rect) {
      // Stopping first keeps the end of the old word's speech from changing the new card.
      voice.stop();
      // Block and origin are carried over from what the store already holds; only the rectangle is
      // new.
      const { block = -1, from = 'app' } = store.get().cardAt ?? {};
      store.patch({ card, cardAt: { block, rect, from } });
    },
    close() {
      voice.stop();
      store.patch({ card: null, cardAt: null });
      events.onClose();
    },
    isOpen: () => store.get().card !== null,
    setSaved: (saved) => patch({ saved, sayNote: '' }),
    setProblem: (sayNote) => patch({ sayNote }),
    setPhrases: (phrases) => patch({ phrases: phrases ?? [] }),
    setFallback: (text, source) => patch({ fallback: { text, ...(source && { source }) } }),
    setUntranslated: (untranslated) => patch({ untranslated }),
    say: voice.say,
  };
}
