import { type ReactNode, type SyntheticEvent, useEffect, useRef } from 'react';
import { moveFocus } from '../controls/moveFocus';
import { Icon, type IconName } from '../icons/Icon';
import { isEditableTarget } from '../keys/isEditableTarget';
import { useEscape } from '../keys/useEscape';
import styles from './Menu.module.css';
import { HIDES_VIEWS } from './overHostViews';
import type { Place, Size } from './placePopup';
import popups from './popups.module.css';
import { usePlace, useTopLayer } from './topLayer';

const ITEMS = '[role^="menuitem"]:not([aria-disabled="true"], :disabled)';

interface MenuProps {
  readonly label: string;
  readonly place: (size: Size, window: Size) => Place;
  readonly onClose: () => void;
  readonly children: ReactNode;
}

/** The box of a menu over a transparent layer that takes every press beside it. */
export function Menu({ label, place, onClose, children }: MenuProps) {
  const layer = useRef<HTMLDivElement>(null);
  const menu = useRef<HTMLDivElement>(null);
  useTopLayer(layer);
  usePlace(menu, place);
  useEscape(true, onClose);
  useEffect(() => {
    const first = menu.current?.querySelector<HTMLElement>(ITEMS);
    (first ?? menu.current)?.focus({ preventScroll: true });
  }, []);

  // What stands around the menu in the page does not hear what happens in it.
  const keep = (event: SyntheticEvent) => event.stopPropagation();
  const closeBeside = (event: SyntheticEvent) => {
    event.stopPropagation();
    if (event.target !== layer.current) return;
    event.preventDefault();
    onClose();
  };
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: the layer is no control: it only takes presses
    <div
      ref={layer}
      popover="manual"
      role="presentation"
      className={styles.layer}
      onClick={closeBeside}
      onContextMenu={closeBeside}
      onPointerDown={keep}
      onDoubleClick={keep}
    >
      <div
        ref={menu}
        {...HIDES_VIEWS}
        role="menu"
        aria-label={label}
        tabIndex={-1}
        className={`${popups.popup} ${popups.appearing} ${popups.surface} ${styles.menu}`}
        onKeyDown={(event) => {
          event.stopPropagation();
          if (event.key === 'Tab') {
            event.preventDefault();
            onClose();
          } else if (!isEditableTarget(event.target)) moveFocus(event, ITEMS);
        }}
      >
        {children}
      </div>
    </div>
  );
}

interface MenuItemProps {
  readonly icon?: IconName;
  readonly children: ReactNode;
  /** As the system writes it. */
  readonly shortcut?: string;
  /** Only for an item that is a choice or a switch. */
  readonly isOn?: boolean;
  /** One of several choices. */
  readonly isRadio?: boolean;
  readonly isOff?: boolean;
  readonly isDanger?: boolean;
  /** Why it cannot act, or what it does, where the item alone does not say. */
  readonly title?: string;
  readonly onClick: () => void;
}

export function MenuItem({
  icon,
  children,
  shortcut,
  isOn,
  isRadio,
  isOff,
  isDanger,
  title,
  onClick,
}: MenuItemProps) {
  const isChoice = isOn !== undefined;
  const kind = isChoice
    ? ({ role: isRadio ? 'menuitemradio' : 'menuitemcheckbox', 'aria-checked': isOn } as const)
    : ({ role: 'menuitem' } as const);
  return (
    <button
      type="button"
      {...kind}
      aria-disabled={isOff || undefined}
      title={title}
      tabIndex={-1}
      onClick={isOff ? undefined : onClick}
      className={`${styles.item} ${isDanger ? styles.danger : ''}`}
    >
      {(icon || isChoice) && (
        <span className={styles.itemIcon}>
          {isOn ? <Icon name="check" /> : icon && <Icon name={icon} />}
        </span>
      )}
      <span className={styles.itemText}>{children}</span>
      {shortcut && <kbd className={styles.itemKey}>{shortcut}</kbd>}
    </button>
  );
}

export const MenuDivider = () => <hr className={styles.divider} />;
