/*
 * Draws a button that shows only a picture. `toolAttributes` turns the label, shortcut and on/off
 * state into attributes, so what is spread here already holds the tooltip and, while `isOff`, the
 * click handler that does nothing.
 */
import { Icon, type IconName } from '../icons/Icon';
import { useUiLang } from '../languages/useUiLang';
import styles from './IconButton.module.css';
import { type ToolProps, toolAttributes } from './toolAttributes';

interface IconButtonProps extends ToolProps {
  readonly icon?: IconName;
  /** A path of the caller's own. */
  readonly d?: string;
  /** `small` in panels and lists. */
  readonly size?: 'small' | 'medium';
  /** Pixels. */
  readonly iconSize?: number;
}

export function IconButton({
  icon,
  d,
  size = 'medium',
  iconSize = size === 'small' ? 16 : 18,
  className = '',
  ...tool
}: IconButtonProps) {
  // The tooltip is localized during render, in `titleWithKey`.
  useUiLang();
  return (
    <button {...toolAttributes(tool)} className={`${styles.button} ${styles[size]} ${className}`}>
      <Icon name={icon} d={d} size={iconSize} />
    </button>
  );
}
