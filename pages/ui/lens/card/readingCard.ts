/*
 * Builds a floating dialog in a shadow root that shows converted Japanese lines, reads them aloud,
 * translates them and lets the learner type them. `open` stores the lines, `render` turns them
 * into the current `text`, and speech, translation and word presses then work on that. A message
 * or a typing pane can take the body's place, so `lines`, `text` and `typing` together decide
 * which buttons work. Changes of content end in a call to `place`, because the card's size and
 * position depend on what it holds.
 */
import type { PracticeSamples } from '../../../../src/practice/practiceSamples';
import type { Settings } from '../../../../src/settings/allDefaults';
import { iconSvg, isEditableTarget, preventButtonFocus } from '../../kit';
import type { SpeechPlayer, SpeechSource } from '../../session';
import type { CvLine } from '../convertedLine';
import { followSystemTheme, ISLAND_CSS } from '../islandCss';
import { readingTextCss } from '../textWithKana';
import { createTypingPane, sentencesToType, TYPING_CSS, type TypingPane } from '../typing';
import { createCardBar, setPressed } from './cardBar';
import type { CardSize } from './cardSize';
import { createCardSpeech } from './cardSpeech';
import { CARD_CSS } from './cardStyle';
import { createCardTranslations, type Translate } from './cardTranslations';
import { type CardText, renderCardText, type WordInText } from './linesOnCard';
import { createMovableCard } from './movableCard';
import type { Anchor } from './placeCard';

export interface ReadingCardOptions {
  onWord(word: WordInText): void;
  /** What reads these lines aloud. */
  onSpeak(lines: readonly CvLine[]): SpeechSource;
  /** With it the card has a button that keeps the text. */
  readonly onKeep?: () => void;
  readonly player: SpeechPlayer;
  /** A press here does not close the card, though it is outside. */
  keepsOpen(path: readonly EventTarget[]): boolean;
  /**
   * Without it the translate button is hidden and `isTranslated` stays false, whatever the
   * settings say.
   */
  readonly translate?: Translate;
  readonly typingSamples: () => Promise<PracticeSamples>;
  onTranslateToggle(isOn: boolean): void;
  /** Null when the learner wants the automatic size again. */
  onResize(size: CardSize | null): void;
  onClose(): void;
}

/** Japanese text with readings, translations and speech, in a card beside where it was found. */
export interface ReadingCard {
  /**
   * Handed out so that the owner can mark the text as kept; the card itself changes whether the
   * button is hidden or disabled, not whether it looks pressed.
   */
  readonly keepButton: HTMLButtonElement;
  /** Stands below the text, whatever is scrolled. */
  addBelow(el: HTMLElement): void;
  open(lines: readonly CvLine[], anchor: Anchor, note?: string): void;
  message(text: string, anchor: Anchor): void;
  /** Whether the text can be kept. */
  setKeepable(isKeepable: boolean): void;
  setSettings(settings: Settings): void;
  setSavedLemmas(lemmas: ReadonlySet<string>): void;
  setSize(size: CardSize | null): void;
  /** After a change of what was added. */
  update(): void;
  /**
   * Does nothing on a card that is already hidden, so `onClose` is not called a second time.
   */
  close(): void;
  isOpen(): boolean;
  /** It stays open whatever happens outside. */
  isHeld(): boolean;
}

/**
 * The elements join the root at once, but hidden. `readingStyle` is empty until `setSettings`
 * fills it, so that call belongs before the first `open`.
 */
export function createReadingCard(root: ShadowRoot, options: ReadingCardOptions): ReadingCard {
  const { ownerDocument: document } = root;
  const create = (className: string, tag = 'div') => {
    const el = document.createElement(tag);
    el.className = className;
    return el;
  };
  const readingStyle = create('', 'style');
  const style = create('', 'style');
  style.textContent = ISLAND_CSS + CARD_CSS + TYPING_CSS;

  const el = create('island card', 'section');
  el.hidden = true;
  el.lang = 'zh-CN';
  el.role = 'dialog';
  el.ariaLabel = '澄汐体';
  followSystemTheme(el);
  const bar = createCardBar(document);
  bar.keep.hidden = !options.onKeep;
  bar.translate.hidden = !options.translate;
  const notes = create('notes');
  notes.role = 'status';
  const body = create('body');
  const grip = create('grip');
  grip.role = 'separator';
  grip.ariaLabel = '调整卡片大小';
  grip.title = '拖动改大小，双击恢复自动';
  el.append(bar.el, notes, body, grip);
  root.append(readingStyle, style, el);

  let lines: readonly CvLine[] = [];
  /** None while a message stands in its place. */
  let text: CardText | undefined;
  let lemmas: ReadonlySet<string> = new Set();
  let isTranslating = true;
  let bySentence = false;
  /** The text stands in sentences, each with its translation. */
  let isSplit = false;
  /** Stands in the text's place while the learner types it. */
  let typing: TypingPane | undefined;
  let isPinned = false;
  let isKeepable = false;
  // One controller for each time the card is shown: aborting it removes both outside listeners
  // together.
  let whileOpen = new AbortController();

  const place = createMovableCard({
    card: el,
    body,
    handle: bar.handle,
    grip,
    onResize: options.onResize,
  });
  const translations = createCardTranslations(options.translate ?? (async () => undefined));
  const speech = createCardSpeech({
    player: options.player,
    body,
    onChange: (isSpeaking) => setPressed(bar.speak, isSpeaking),
    onFailure(reason) {
      showNotes({ reason });
      place.update();
    },
  });

  let openNote = '';
  // Called without a reason it removes an earlier failure but keeps the note given at opening,
  // such as the one about a text that was cut off.
  function showNotes({ reason = '' } = {}) {
    notes.replaceChildren();
    if (openNote) notes.appendChild(create('', 'p')).textContent = openNote;
    if (reason) {
      const failure = notes.appendChild(create('failed', 'p'));
      failure.innerHTML = iconSvg('failed');
      failure.appendChild(create('', 'span')).textContent = reason;
    }
    notes.hidden = !openNote && !reason;
  }

  function updateTools() {
    // False for a message, which has no `text`, and also for a text without blocks to speak.
    const hasText = text !== undefined && text.weights.length > 0;
    bar.speak.disabled = !hasText || typing !== undefined;
    bar.keep.disabled = !hasText || !isKeepable || typing !== undefined;
    bar.translate.disabled = !text;
    bar.type.disabled = sentencesToType(lines).length === 0;
    setPressed(bar.type, typing !== undefined);
    setPressed(bar.translate, isTranslating);
    setPressed(bar.pin, isPinned);
  }

  const isTranslated = () => isTranslating && options.translate !== undefined;

  function render() {
    // The elements that are being read from are about to be replaced, so speech has to end first.
    speech.stop();
    const column = create('cv');
    // Records how the text is drawn now. `showTranslations` needs this after the settings have
    // changed, to know whether the old layout has to be taken apart.
    isSplit = isTranslated() && bySentence;
    text = renderCardText(column, lines, { bySentence: isSplit });
    text.markSaved(lemmas);
    body.replaceChildren(column);
    translate(text);
    updateTools();
  }

  function translate(shown: CardText) {
    translations.stop();
    // Removes a translation that stands directly in the body. Those between sentences are part of
    // the column and go when `render` replaces it.
    body.querySelector(':scope > .mt')?.remove();
    if (!isTranslated()) return;
    void translations.below(body, shown, isSplit).then((isDone) => isDone && place.update());
  }

  /** After a change of whether, or where, they stand. */
  function showTranslations() {
    if (typing) typing.refreshTranslation();
    else if (text && (isSplit || (isTranslated() && bySentence))) render();
    // What is read aloud goes on.
    else if (text) translate(text);
    updateTools();
    place.update();
  }

  // Puts the usual head back before the pane is destroyed. It does not restore the body: callers
  // must render, show a message or empty it afterwards. Without a pane it does nothing.
  function stopTyping() {
    typing?.head.replaceWith(bar.head);
    typing?.destroy();
    typing = undefined;
  }

  function toggleTyping() {
    if (typing) {
      stopTyping();
      render();
    } else {
      speech.stop();
      translations.stop();
      typing = createTypingPane(document, lines, {
        samples: options.typingSamples,
        // Runs for the sentence being typed. The old translation is cleared and its request
        // stopped before the next one is asked for, so two sentences do not share one place.
        translation(sentence, to) {
          to.replaceChildren();
          translations.stop();
          if (isTranslating) {
            void translations.into(to, sentence).then((isDone) => isDone && place.update());
          }
        },
        onSentence: place.update,
        onExit: toggleTyping,
      });
      // The pane brings its own head, which takes the place of the bar's; `stopTyping` relies on
      // it still standing there to swap back.
      bar.head.replaceWith(typing.head);
      body.replaceChildren(typing.el);
      updateTools();
    }
    body.scrollTop = 0;
    place.update();
  }

  function close() {
    if (el.hidden) return;
    stopTyping();
    whileOpen.abort();
    speech.stop();
    translations.stop();
    // A pin lasts for one showing: the next text is placed at its own anchor again.
    isPinned = false;
    lines = [];
    text = undefined;
    body.replaceChildren();
    el.hidden = true;
    options.onClose();
  }

  // While this is true, a press outside does not close the card, and the owner can ask before
  // closing it or taking the keyboard.
  const isHeld = () => isPinned || typing !== undefined;

  function listenOutside() {
    // `open` may follow `open` without a close between them. Dropping the earlier pair keeps one
    // key press from being handled twice.
    whileOpen.abort();
    whileOpen = new AbortController();
    const listening = { capture: true, signal: whileOpen.signal };
    const hearKey = (event: KeyboardEvent) => {
      if (typing) {
        // At the document, `event.target` would be the shadow host, so the first entry of the path
        // is used to find the real field. Keys for an editable field, and keys the pane does not
        // use, go on untouched.
        if (isEditableTarget(event.composedPath()[0] ?? null) || !typing.key(event)) return;
        event.preventDefault();
        event.stopPropagation();
      } else if (event.key === 'Escape' && !event.isComposing && !isPinned) close();
    };
    const hearPress = (event: PointerEvent) => {
      const path = event.composedPath();
      // The host is in the path of every press within this shadow root, so such a press counts as
      // inside even when it misses the card.
      if (!path.includes(root.host) && !isHeld() && !options.keepsOpen(path)) close();
    };
    document.addEventListener('keydown', hearKey, listening);
    document.addEventListener('pointerdown', hearPress, listening);
  }

  function showAt(anchor: Anchor, note = '') {
    openNote = note;
    showNotes();
    body.scrollTop = 0;
    // Has to be read before `hidden` is cleared below. A pinned card that is already visible keeps
    // its position and gets new content; otherwise it moves to the anchor.
    const staysThere = !el.hidden && isPinned;
    el.hidden = false;
    listenOutside();
    if (staysThere) place.update();
    else place.showAt(anchor);
  }

  bar.close.addEventListener('click', close);
  bar.keep.addEventListener('click', () => options.onKeep?.());
  bar.speak.addEventListener('click', () => {
    // The player may also be busy with something this card did not start. The button then stops
    // that too, and a second press is needed to read the text.
    if (speech.isSpeaking() || options.player.playing()) {
      speech.stop();
      options.player.stop();
    } else if (text) {
      showNotes();
      void speech.speak(text, options.onSpeak(lines));
    }
  });
  bar.pin.addEventListener('click', () => {
    isPinned = !isPinned;
    if (isPinned) place.stay();
    updateTools();
  });
  bar.type.addEventListener('click', toggleTyping);
  // Keys are for the text then, not for the button that was pressed last.
  el.addEventListener('mousedown', (event) => {
    // A focused button would take Space or Enter as a press. The typing button is included because
    // its mousedown comes before the click that sets `typing`.
    if (typing || event.composedPath().includes(bar.type)) preventButtonFocus(event);
  });
  bar.translate.addEventListener('click', () => {
    isTranslating = !isTranslating;
    options.onTranslateToggle(isTranslating);
    showTranslations();
  });
  body.addEventListener('click', (event) => {
    const word = text?.find(event.composedPath());
    if (word) options.onWord(word);
  });

  return {
    keepButton: bar.keep,
    // The grip stays the last child, so what is added stands between the text and the lower edge.
    addBelow: (added) => grip.before(added),
    open(next, anchor, note) {
      // The order matters: the usual head returns first, then the new lines are rendered, and last
      // the card is placed, when its content is there to be measured.
      stopTyping();
      lines = next;
      render();
      showAt(anchor, note);
    },
    message(message, anchor) {
      stopTyping();
      speech.stop();
      translations.stop();
      // Emptying both `lines` and `text` makes `updateTools` disable speech, keeping and
      // translation while the message stands.
      lines = [];
      text = undefined;
      const paragraph = create('message', 'p');
      paragraph.textContent = message;
      body.replaceChildren(paragraph);
      updateTools();
      showAt(anchor);
    },
    setKeepable(next) {
      isKeepable = next;
      updateTools();
    },
    setSettings(settings) {
      readingStyle.textContent = readingTextCss(settings);
      // Compares both values as one string, for instance "true false" with "true true". If a press
      // on the button comes back here as a saved setting, nothing differs and the text is not
      // drawn again.
      const before = `${isTranslating} ${bySentence}`;
      isTranslating = settings.cvTranslate;
      bySentence = settings.cvTranslateLayout === 'sentence';
      if (before !== `${isTranslating} ${bySentence}`) showTranslations();
      else place.update();
    },
    setSavedLemmas(next) {
      // Kept as well as applied, because each `render` makes new elements that have to be marked
      // again.
      lemmas = next;
      text?.markSaved(lemmas);
    },
    setSize: place.setSize,
    update: place.update,
    close,
    isOpen: () => !el.hidden,
    isHeld,
  };
}
