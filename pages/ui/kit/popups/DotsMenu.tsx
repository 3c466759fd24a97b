/*
 * Keeps the open state of a menu and draws the button that opens it. The menu is mounted only
 * while open, is placed below the button with right edges aligned, and gets the same `close` that
 * its items receive.
 */
import { type ReactNode, useRef, useState } from 'react';
import iconButton from '../controls/IconButton.module.css';
import { Icon } from '../icons/Icon';
import { DOTS_PATH } from '../icons/icons.generated';
import { Menu } from './Menu';
import styles from './Menu.module.css';
import { placeBeside } from './placePopup';

interface DotsMenuProps {
  readonly label: string;
  /**
   * Falls back to `label` when left out.
   */
  readonly title?: string;
  /** `small` in panels and lists. */
  readonly size?: 'small' | 'medium';
  /** In place of the three dots. */
  readonly trigger?: ReactNode;
  /**
   * A `MenuItem` does not close the menu by itself, so an item that should do so has to call
   * `close`.
   */
  readonly items: (close: () => void) => ReactNode;
}

/** A "…" button with a menu of further actions. */
export function DotsMenu({ label, title = label, size = 'medium', trigger, items }: DotsMenuProps) {
  // Measured each time the menu is placed, so the menu follows the button's current position.
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  const close = () => setIsOpen(false);
  return (
    <>
      <button
        ref={button}
        type="button"
        aria-label={label}
        aria-haspopup="menu"
        aria-expanded={isOpen}
        title={title}
        onClick={() => setIsOpen(!isOpen)}
        className={trigger ? styles.trigger : `${iconButton.button} ${iconButton[size]}`}
      >
        {trigger ?? <Icon d={DOTS_PATH} />}
      </button>
      {isOpen && (
        <Menu
          label={label}
          onClose={close}
          place={(size, window) =>
            placeBeside(button.current?.getBoundingClientRect() ?? new DOMRect(), size, window, {
              side: 'below',
              align: 'right',
            })
          }
        >
          {items(close)}
        </Menu>
      )}
    </>
  );
}
