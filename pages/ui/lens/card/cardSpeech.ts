import { friendlyError } from '../../../../src/background/friendlyError';
import { createNewest } from '../../../../src/state/newest';
import type { SpeechPlayer, SpeechSource } from '../../session';
import type { CardText } from './linesOnCard';

/** Pixels that stay free above and below the spoken word. */
const MARGIN = 4;

/** Scrolls the text alone, not what is around the card. */
function scrollTo(body: HTMLElement, word: HTMLElement): void {
  const seen = body.getBoundingClientRect();
  const { top, bottom } = word.getBoundingClientRect();
  if (top < seen.top + MARGIN) body.scrollTop += top - seen.top - MARGIN;
  else if (bottom > seen.bottom - MARGIN) body.scrollTop += bottom - seen.bottom + MARGIN;
}

/** Reads a card's text aloud and lights what is spoken. */
export function createCardSpeech(deps: {
  readonly player: SpeechPlayer;
  readonly body: HTMLElement;
  onChange(isSpeaking: boolean): void;
  /** Told with a text for the learner. */
  onFailure(reason: string): void;
}) {
  const { player, body } = deps;
  const runs = createNewest();
  let spoken: CardText | undefined;

  function end() {
    spoken?.light(-1);
    spoken = undefined;
    deps.onChange(false);
  }

  function stop() {
    runs.drop();
    if (!spoken) return;
    player.stop();
    end();
  }

  return {
    stop,
    isSpeaking: () => spoken !== undefined,
    async speak(text: CardText, source: SpeechSource) {
      stop();
      const isNewest = runs.join();
      spoken = text;
      deps.onChange(true);
      try {
        await player.play(source, text.weights, (word) => {
          if (!isNewest()) return;
          // What fails ends first, and gives its reason afterwards.
          if (word < 0) return end();
          const lit = text.light(word);
          if (lit) scrollTo(body, lit);
        });
      } catch (error) {
        if (!isNewest()) return;
        end();
        console.error('[Tessaline] 朗读失败：', error);
        deps.onFailure(friendlyError(error));
      }
    },
  };
}
