/*
 * Builds the card's bar from plain DOM elements and hands them to the caller, without listening to
 * a click itself. Each button is made by `toolButton`, which leaves icon and title to `lookLike`.
 */
import { type IconName, iconSvg } from '../../kit';
import { createTypingHead } from '../typing';

export interface ToolLook {
  readonly icon: IconName;
  readonly title: string;
}

/**
 * Replaces all that the button holds, so it can also give an existing button another look.
 */
export function lookLike(button: HTMLButtonElement, { icon, title }: ToolLook): void {
  button.innerHTML = iconSvg(icon);
  button.title = title;
  button.ariaLabel = title;
}

export function toolButton(document: Document, look: ToolLook): HTMLButtonElement {
  const button = document.createElement('button');
  button.type = 'button';
  button.className = 'tool';
  lookLike(button, look);
  return button;
}

export const setPressed = (button: HTMLButtonElement, isPressed: boolean): void => {
  // The text "false" still marks a toggle that is off; without the attribute it would be a plain
  // button.
  button.ariaPressed = String(isPressed);
};

/** The card's tools, in their order. Whoever needs one answers its clicks. */
export function createCardBar(document: Document) {
  const el = document.createElement('div');
  el.className = 'bar';
  const head = createTypingHead(document);
  const handle = document.createElement('span');
  handle.className = 'handle';
  const tool = (icon: IconName, title: string) => toolButton(document, { icon, title });
  const tools = {
    keep: tool('pageEdit', '永久转换到页面（下次打开这个网页还在）'),
    translate: tool('translate', '机翻'),
    type: tool('keyboard', '练习打字'),
    pin: tool('pin', '固定卡片（点别处、按 Esc 都不关；点 × 才关）'),
    speak: tool('style', '朗读'),
    close: tool('close', '关闭'),
  };
  const { keep, translate, type, pin, speak, close } = tools;
  // `keep` and `close` are left out: they act once and have no state to show.
  for (const toggle of [translate, type, pin, speak]) setPressed(toggle, false);
  el.append(head, keep, translate, type, handle, pin, speak, close);
  return { el, head, handle, ...tools };
}
