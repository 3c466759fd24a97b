import { prefersReducedMotion, preventButtonFocus } from '../../kit';
import { createCardVoice, type Speaker, spokenWordOf } from '../../session';
import type { CardRect, WordCardData } from '../../stores/study';
import { followSystemTheme } from '../islandCss';
import { elementsOf } from '../makeElement';
import { viewportSize } from '../viewportSize';
import { type CardControl, cardContent } from './cardContent';
import { LOOKUP_CARD_CSS } from './lookupCardCss';
import { placeLookupCard } from './placeLookupCard';

export interface LookupCardOptions {
  /** `auto` follows the system's colours. */
  readonly theme: 'auto' | 'dark';
  /** Keeps the page around it out of the card's elements. */
  readonly closed: boolean;
  readonly speech: { readonly speaker: Speaker; readonly beforeSpeak?: () => void };
  readonly onRoot: (root: ShadowRoot) => void;
}

export interface LookupCard {
  host(): HTMLElement;
  /** `anchor` is the place of the word in the window. */
  open(card: WordCardData, anchor: CardRect): void;
  close(): void;
  isOpen(): boolean;
  setSaved(saved: boolean): void;
  /** Says what the learner wanted of the card and didn't get. */
  setProblem(text: string): void;
  setPhrases(phrases: NonNullable<WordCardData['phrases']>): void;
  /** A machine's translation, and who made it. Only a word without an entry shows it. */
  setFallback(text: string, source: string): void;
  /** Hears whether the learner wants the word saved. */
  onSave(listener: (isWanted: boolean) => void): void;
  onSeen(listener: () => void): void;
  onClose(listener: () => void): void;
  destroy(): void;
}

/** Styles of the page that reach the host itself would win against any but these. */
const HOST_STYLE = `
  all: initial !important;
  position: fixed !important;
  z-index: 2147483600 !important;
  direction: ltr !important;
`;

const ENTRANCE = [{ opacity: 0, transform: 'translateY(6px) scale(0.97)' }, {}];
const ENTRANCE_MS = 180;

/** The card of a word in a shadow root of its own: the page around it neither styles it nor is styled. */
export function createLookupCard(document: Document, options: LookupCardOptions): LookupCard {
  const window = document.defaultView ?? globalThis.window;
  const make = elementsOf(document);
  const host = document.createElement('kiv-lookup');
  host.style.cssText = HOST_STYLE;
  const root = host.attachShadow({ mode: options.closed ? 'closed' : 'open' });
  const card = make('div', {
    class: 'island card',
    role: 'dialog',
    'aria-label': '查词',
    lang: 'zh-Hans',
  });
  root.append(make('style', {}, LOOKUP_CARD_CSS), card);
  if (options.theme === 'auto') followSystemTheme(card);
  else card.classList.add('dark');
  setHostStyle('display', 'none');
  options.onRoot(root);

  const listeners = {
    save: new Set<(isWanted: boolean) => void>(),
    seen: new Set<() => void>(),
    close: new Set<() => void>(),
  };
  let shown: { readonly card: WordCardData; readonly anchor: CardRect } | null = null;
  let whileOpen = new AbortController();

  function setHostStyle(name: string, value: string) {
    host.style.setProperty(name, value, 'important');
  }

  function place() {
    if (!shown) return;
    const viewport = viewportSize(document, window);
    // What the card would need, also while it is cut short.
    const height = Math.min(card.scrollHeight, viewport.height * 0.6);
    const { left, top, maxHeight } = placeLookupCard(shown.anchor, height, viewport);
    card.style.maxHeight = maxHeight === undefined ? '' : `${maxHeight}px`;
    setHostStyle('left', `${left}px`);
    setHostStyle('top', `${top}px`);
    // An element around the host can have a coordinate system of its own.
    const real = host.getBoundingClientRect();
    if (Math.abs(real.left - left) > 1) setHostStyle('left', `${2 * left - real.left}px`);
    if (Math.abs(real.top - top) > 1) setHostStyle('top', `${2 * top - real.top}px`);
  }

  function render() {
    if (!shown) return;
    const focused = (root.activeElement as HTMLElement | null)?.dataset.control;
    const canSay = voice !== undefined && spokenWordOf(shown.card) !== null;
    card.replaceChildren(...cardContent(make, shown.card, canSay));
    if (focused) card.querySelector<HTMLElement>(`[data-control="${focused}"]`)?.focus();
  }

  function patch(change: Partial<WordCardData>) {
    if (!shown) return;
    shown = { ...shown, card: { ...shown.card, ...change } };
    render();
  }

  function close() {
    if (!shown) return;
    shown = null;
    whileOpen.abort();
    voice.stop();
    setHostStyle('display', 'none');
    for (const listener of listeners.close) listener();
  }

  const voice = createCardVoice(options.speech.speaker, {
    get: () => shown?.card ?? null,
    patch,
    beforeSpeak: options.speech.beforeSpeak,
  });

  const actions: Readonly<Record<CardControl, () => void>> = {
    say: () => void voice.say(),
    close,
    seen: () => {
      for (const listener of listeners.seen) listener();
    },
    save: () => {
      const isWanted = !shown?.card.saved;
      for (const listener of listeners.save) listener(isWanted);
    },
  };
  card.addEventListener('mousedown', preventButtonFocus);
  card.addEventListener('click', ({ target }) => {
    const button = (target as Element).closest<HTMLElement>('[data-control]');
    if (button) actions[button.dataset.control as CardControl]();
  });

  function listenWhileOpen() {
    whileOpen = new AbortController();
    const { signal } = whileOpen;
    // Before the card that the word stands in, which Escape is to leave open.
    window.addEventListener(
      'keydown',
      (event) => {
        if (event.key !== 'Escape' || event.isComposing) return;
        event.preventDefault();
        event.stopImmediatePropagation();
        close();
      },
      { capture: true, signal },
    );
    document.addEventListener(
      'pointerdown',
      (event) => {
        if (!event.composedPath().includes(host)) close();
      },
      { capture: true, signal },
    );
    document.addEventListener('fullscreenchange', close, { signal });
    const sizes = new window.ResizeObserver(place);
    sizes.observe(card);
    signal.addEventListener('abort', () => sizes.disconnect());
  }

  return {
    host: () => host,
    open(data, anchor) {
      voice.stop();
      whileOpen.abort();
      shown = { card: data, anchor };
      (document.fullscreenElement ?? document.body).append(host);
      setHostStyle('display', 'block');
      render();
      card.scrollTop = 0;
      place();
      listenWhileOpen();
      if (!prefersReducedMotion()) {
        card.animate(ENTRANCE, { duration: ENTRANCE_MS, easing: 'cubic-bezier(0.33, 1, 0.68, 1)' });
      }
    },
    close,
    isOpen: () => shown !== null,
    setSaved: (saved) => patch({ saved, sayNote: '' }),
    setProblem: (sayNote) => patch({ sayNote }),
    setPhrases: (phrases) => patch({ phrases }),
    setFallback: (text, source) => patch({ fallback: { text, source } }),
    onSave: (listener) => void listeners.save.add(listener),
    onSeen: (listener) => void listeners.seen.add(listener),
    onClose: (listener) => void listeners.close.add(listener),
    destroy() {
      close();
      host.remove();
    },
  };
}
