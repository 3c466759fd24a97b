import type { ComponentProps } from 'react';
import { Icon, type IconName } from '../icons/Icon';
import { titleWithKey } from '../keys/titleWithKey';
import { useUiLang } from '../languages/useUiLang';
import styles from './IconButton.module.css';

interface IconButtonProps extends Omit<ComponentProps<'button'>, 'children'> {
  /** What the button does, for assistive technology. */
  readonly label: string;
  readonly icon?: IconName;
  /** A path of the caller's own. */
  readonly d?: string;
  /** The tooltip, where it says more than the label. */
  readonly title?: string;
  /** Shown in the tooltip, as the system writes it. */
  readonly shortcut?: string;
  /** Only for a button that stays pressed. */
  readonly isOn?: boolean;
  /** Cannot act now. The button stays in reach, so that its tooltip can say why. */
  readonly isOff?: boolean;
  /** `small` in panels and lists. */
  readonly size?: 'small' | 'medium';
  /** Pixels. */
  readonly iconSize?: number;
}

export function IconButton({
  label,
  icon,
  d,
  title = label,
  shortcut,
  isOn,
  isOff,
  size = 'medium',
  iconSize = size === 'small' ? 16 : 18,
  className = '',
  onClick,
  ...rest
}: IconButtonProps) {
  useUiLang();
  return (
    <button
      type="button"
      aria-label={label}
      title={titleWithKey(title, shortcut)}
      aria-pressed={isOn}
      aria-disabled={isOff || undefined}
      {...rest}
      onClick={isOff ? undefined : onClick}
      className={`${styles.button} ${styles[size]} ${className}`}
    >
      <Icon name={icon} d={d} size={iconSize} />
    </button>
  );
}
