import { createNewest } from '../../../../src/state/newest';
import { addTranslated, translationChunks } from '../../../../src/translation';
import type { CardText } from './linesOnCard';

export type Translate = (text: string) => Promise<string | undefined>;

/** Fills in the translations of a text; whatever begins later stops what is still under way. */
export function createCardTranslations(translate: Translate) {
  const runs = createNewest();

  /** Shows what has come so far. Answers whether it got to the end. */
  async function fill(el: HTMLElement, text: string, isNewest: () => boolean): Promise<boolean> {
    let translated = '';
    for (const chunk of translationChunks(text)) {
      translated = addTranslated(translated, (await translate(chunk)) ?? '');
      if (!isNewest()) return false;
      el.textContent = translated;
    }
    return true;
  }

  const place = (document: Document, tag = 'div') => {
    const el = document.createElement(tag);
    el.dataset.i18nContent = '';
    return el;
  };

  return {
    stop() {
      runs.drop();
    },
    /** One text in an element that the caller has. */
    into(el: HTMLElement, text: string): Promise<boolean> {
      return fill(el, text, runs.begin());
    },
    /** The whole text: each row's translation below it, or all of them below the text. */
    async below(body: HTMLElement, { rows }: CardText, bySentence: boolean): Promise<boolean> {
      const isNewest = runs.begin();
      const places = rows.map(({ el, text }) => {
        const translation = place(el.ownerDocument);
        if (bySentence) {
          translation.className = 'mt';
          el.after(translation);
        }
        return { translation, text };
      });
      if (!bySentence) {
        const all = place(body.ownerDocument);
        all.className = 'mt';
        all.append(...places.map(({ translation }) => translation));
        body.append(all);
      }
      for (const { translation, text } of places) {
        if (text && !(await fill(translation, text, isNewest))) return false;
      }
      return isNewest();
    },
  };
}
