import { createObservable, type Observable } from '../../../../src/state/observable';
import type { CueAnalysis } from '../../../../src/text/cueAnalysis';
import { loadFullTitle } from '../begunBooks';
import { translationOfLine } from '../translateIntoOwnLanguage';
import { type CardLine, type ShareCard, shareCardOf } from './shareCard';

export interface ShareView {
  /** The card that is shown, or whose texts are changed. */
  readonly card: ShareCard | null;
  readonly isWriting: boolean;
}

/** The sheets that make a picture of a line. Any page can open them. */
export interface ShareScreens extends Observable<ShareView> {
  show(card: ShareCard): void;
  /** The card of a line. Where that has no translation yet, it follows as soon as there is one. */
  showLine(
    line: CardLine,
    analysis: CueAnalysis | null,
    translation?: string | null,
  ): Promise<void>;
  /** A card of the learner's own words, or other texts for the one that is shown. */
  write(): void;
  /** Back to the card, where there is one. */
  leaveWriting(): void;
  close(): void;
}

const NOTHING: ShareView = { card: null, isWriting: false };

export function createShareScreens(): ShareScreens {
  const view = createObservable(NOTHING);
  return {
    get: view.get,
    subscribe: view.subscribe,
    show: (card) => view.set({ card, isWriting: false }),
    async showLine(line, analysis, translation) {
      const title = await loadFullTitle(line);
      const card = shareCardOf({ ...line, title }, analysis, translation ?? '');
      view.set({ card, isWriting: false });
      if (card.translation || !card.text) return;
      const found = await translationOfLine(line);
      if (found && view.get().card === card) {
        view.patch({ card: { ...card, translation: found } });
      }
    },
    write: () => view.patch({ isWriting: true }),
    leaveWriting: () => view.patch({ isWriting: false }),
    close: () => view.set(NOTHING),
  };
}
