/*
 * Draws the button that shows or hides the sidebar. It keeps no state: its label changes only when
 * whoever renders it passes another `on` after `onToggle`.
 */
import { keysOf } from '../../../../src/keys/appKeys';
import { IconButton } from '../controls/IconButton';

interface SidebarToggleProps {
  readonly onToggle: () => void;
  /** The sidebar is shown. */
  readonly on?: boolean;
  readonly iconSize?: number;
}

export function SidebarToggle({ onToggle, on = false, iconSize = 18 }: SidebarToggleProps) {
  return (
    <IconButton
      label={on ? '收起侧栏' : '显示侧栏'}
      shortcut={keysOf('toggle-sidebar')}
      data-sidebar-toggle=""
      icon="sidebarLeft"
      iconSize={iconSize}
      onClick={onToggle}
    />
  );
}
