import { useEffect, useEffectEvent, useRef } from 'react';
import type { Bridge } from '../../../../src/bridge/channels';
import { titleWithKey, useUiLang } from '../../kit';
import { createAltTap } from './altTap';
import styles from './MenuButton.module.css';

interface MenuButtonProps {
  readonly popupMenu: Bridge['popupMenu'];
  /** Something covers the window: the keyboard stays there. */
  readonly covered: boolean;
}

/** Pixels between the button and the menu. */
const GAP = 4;

/** Opens the application menu where the window has no bar for it, also by Alt alone. */
export function MenuButton({ popupMenu, covered }: MenuButtonProps) {
  useUiLang();
  const button = useRef<HTMLButtonElement>(null);

  function open() {
    const box = button.current?.getBoundingClientRect();
    if (box) popupMenu({ x: box.left, y: box.bottom + GAP });
  }
  const onTap = useEffectEvent(open);

  useEffect(() => {
    const tap = createAltTap(() => onTap());
    function keydown(event: KeyboardEvent) {
      // While a shortcut is recorded, Alt may be its beginning.
      if (!document.querySelector('[data-takes-keys]')) tap.keydown(event);
    }
    function keyup(event: KeyboardEvent) {
      // Else the window's own menu would take the keyboard.
      if (event.key === 'Alt') event.preventDefault();
      tap.keyup(event);
    }
    window.addEventListener('keydown', keydown, true);
    window.addEventListener('keyup', keyup, true);
    window.addEventListener('pointerdown', tap.cancel, true);
    window.addEventListener('blur', tap.cancel);
    return () => {
      window.removeEventListener('keydown', keydown, true);
      window.removeEventListener('keyup', keyup, true);
      window.removeEventListener('pointerdown', tap.cancel, true);
      window.removeEventListener('blur', tap.cancel);
    };
  }, []);

  return (
    <button
      ref={button}
      type="button"
      className={styles.button}
      aria-label="Tessaline 菜单"
      aria-haspopup="menu"
      title={titleWithKey('菜单', 'Alt')}
      tabIndex={covered ? -1 : undefined}
      onClick={open}
    >
      <span data-no-i18n="">t</span>
    </button>
  );
}
