import { TYPED_TEXT_KEY_TEXTS } from '../../../../src/keys/appKeys';
import { elementsOf, iconButton } from '../makeElement';

export interface TypingTools {
  readonly el: HTMLElement;
  readonly count: HTMLElement;
  readonly previous: HTMLButtonElement;
  readonly next: HTMLButtonElement;
  readonly sound: HTMLButtonElement;
}

export function createTypingTools(document: Document): TypingTools {
  const make = elementsOf(document);
  const tool = { class: 'tool' };
  const count = make('span', { class: 'count', 'data-no-i18n': true }, '–');
  const previous = iconButton(make, 'chev', TYPED_TEXT_KEY_TEXTS.previous, {
    class: 'tool previous',
  });
  const next = iconButton(make, 'chev', TYPED_TEXT_KEY_TEXTS.next, tool);
  const sound = iconButton(make, 'volume', '打字音效', { ...tool, 'aria-pressed': 'false' });
  const el = make('div', { class: 'typing-head' }, count, previous, next, sound);
  return { el, count, previous, next, sound };
}

/** Keeps the tools' place in the bar while nothing is typed. */
export function createTypingHead(document: Document): HTMLElement {
  const { el, previous, next, sound } = createTypingTools(document);
  for (const button of [previous, next, sound]) button.disabled = true;
  return el;
}
