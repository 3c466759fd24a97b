import type { ReactNode } from 'react';
import { Menu } from './Menu';
import { placeAtPoint } from './placePopup';

interface ContextMenuProps {
  /** Where its corner is wanted, in window pixels. */
  readonly pointX: number;
  readonly pointY: number;
  readonly label: string;
  readonly onClose: () => void;
  readonly items: (close: () => void) => ReactNode;
}

/** The menu of a right click, for as long as it is rendered. */
export function ContextMenu({ pointX, pointY, label, onClose, items }: ContextMenuProps) {
  return (
    <Menu
      label={label}
      onClose={onClose}
      place={(size, window) => placeAtPoint(pointX, pointY, size, window)}
    >
      {items(onClose)}
    </Menu>
  );
}
