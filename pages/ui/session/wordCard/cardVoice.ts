import { friendlyError } from '../../../../src/background/friendlyError';
import { createNewest } from '../../../../src/state/newest';
import type { WordCardData } from '../../stores/study';
import type { Speaker, SpeechRequest } from '../speech';

/** What is read aloud of a card's word; null where there is nothing to say. */
export function spokenWordOf(card: WordCardData): SpeechRequest | null {
  // What stands beside other words than Japanese ones is in phonetic letters.
  const lang = card.lang ? card.langCode : undefined;
  const text = ((!lang && card.reading) || card.lemma).trim();
  return text ? { text, words: [{ start: 0, end: text.length }], lang } : null;
}

export interface CardVoice {
  /** Reads the card's word aloud, or stops. */
  say(): Promise<void>;
  /** For when the card closes, or has another word. */
  stop(): void;
}

/** Reads the word of an open card aloud, and has the card tell how that goes. */
export function createCardVoice(
  speaker: Speaker,
  card: {
    get(): WordCardData | null;
    patch(change: Partial<WordCardData>): void;
    beforeSpeak?(): void;
  },
): CardVoice {
  const words = createNewest();

  function stop() {
    words.drop();
    speaker.stop();
  }

  return {
    stop,
    async say() {
      const shown = card.get();
      const word = shown && spokenWordOf(shown);
      if (!word) return;
      if (shown.saying) {
        stop();
        card.patch({ saying: false });
        return;
      }
      const isWanted = words.begin();
      const end = (sayNote: string) => {
        if (isWanted()) card.patch({ saying: false, sayNote });
      };
      card.beforeSpeak?.();
      card.patch({ saying: true, sayNote: '' });
      try {
        await speaker.speak(word, (progress) => {
          if (progress < 0) end('');
        });
      } catch (error) {
        console.warn('[Tessaline] 查词卡读单词失败：', error);
        end(friendlyError(error));
      }
    },
  };
}
