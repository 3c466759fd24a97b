/*
 * Takes a text whose conversion is under way and decides what the learner sees: a message, the
 * word lookup or the reading card. `show` asks `isCurrent` after each wait, so a slow result does
 * not replace a newer text. Expressions are looked for after the card has opened and appear below
 * it when found. The parts are fetched through `shownLens`, since the window may be gone by then.
 */
import type { Observable } from '../../../src/state/observable';
import { CUT_OFF } from '../../../src/text/lensText';
import type { CardRect } from '../stores/study';
import { lookLike, setPressed } from './card/cardBar';
import { type CvLine, hasWords } from './convertedLine';
import { findExpressions, pointElement } from './expressionsOnCard';
import type { LensLookup } from './screen/lensLookup';
import type { LensParts } from './screen/lensParts';
import type { LensWindow } from './screen/lensWindow';
import { KEEP, KEPT } from './screen/overlay';
import { conversionFailure, type TextToShow } from './textServices';

const NOT_JAPANESE = '这段看起来不是日文';
export const NOTHING_TO_CONVERT = '没有可转换的日文';

/** What the lens consists of while its window is there. */
export type ShownLens = LensParts & { readonly window: LensWindow; readonly lookup: LensLookup };

export interface TextOnCard {
  /** A text for the learner in the place of a Japanese one. */
  tell(message: string, anchor: CardRect): void;
  /** Converts a text and shows it. `opensWord`: a single word is looked up at once. */
  show(
    text: TextToShow,
    anchor: CardRect,
    isCurrent: () => boolean,
    opensWord?: boolean,
  ): Promise<void>;
}

export function setKept(button: HTMLButtonElement, isKept: boolean) {
  lookLike(button, isKept ? KEPT : KEEP);
  setPressed(button, isKept);
}

/** Puts texts on the card of the lens. */
export function createTextOnCard(
  shownLens: () => ShownLens | undefined,
  isSignedIn: Observable<boolean>,
): TextOnCard {
  function tell(message: string, anchor: CardRect) {
    const shown = shownLens();
    if (!shown) return;
    // Expressions found for the previous text do not belong to a message.
    shown.points.hidden = true;
    shown.card.message(message, anchor);
  }

  async function showPoints({ points, card }: ShownLens, text: string, isCurrent: () => boolean) {
    points.hidden = true;
    try {
      const found = await findExpressions(text);
      // A newer text may have hidden or filled the list meanwhile, so an outdated result must not
      // touch it.
      if (!isCurrent() || found.length === 0) return;
      points.replaceChildren(...found.map((point) => pointElement(points.ownerDocument, point)));
      points.hidden = false;
      card.update();
    } catch (error) {
      // The card is usable without this list, so a failure is logged and the list stays hidden.
      console.error('[Tessaline] 口语点没算出来：', error);
    }
  }

  async function show(
    { text, truncated, lines: converting }: TextToShow,
    anchor: CardRect,
    isCurrent: () => boolean,
    opensWord = false,
  ) {
    const to = shownLens();
    if (!to) return;
    to.points.hidden = true;
    // No conversion was started for this text, so there is nothing to wait for.
    if (!converting) return tell(NOT_JAPANESE, anchor);
    let lines: readonly CvLine[];
    try {
      lines = await converting;
    } catch (error) {
      if (isCurrent()) tell(conversionFailure(error), anchor);
      return;
    }
    if (!isCurrent()) return;
    if (!lines.some(hasWords)) return tell(NOTHING_TO_CONVERT, anchor);
    // Collects the words of all lines without punctuation. One word followed by a full stop gives
    // `word` and no `others`, and so still counts as a single word.
    const [word, ...others] = lines.flatMap(({ blocks, words }) =>
      blocks.flatMap((block) => (block.kind === 'punct' ? [] : (words[block.word] ?? []))),
    );
    const [line] = lines;
    if (
      opensWord &&
      line &&
      lines.length === 1 &&
      word &&
      others.length === 0 &&
      isSignedIn.get()
    ) {
      // The lookup takes the card's place, so the two do not show the same word side by side.
      to.card.close();
      to.lookup.open(word, { ...line, text: '' }, anchor);
      return;
    }
    to.lookup.close();
    // The button may still be marked from the previous text.
    setKept(to.card.keepButton, false);
    to.card.setKeepable(true);
    to.card.open(lines, anchor, truncated ? CUT_OFF : undefined);
    // Not awaited: the text can be read while its expressions are being worked out.
    void showPoints(to, text, isCurrent);
  }

  return { tell, show };
}
