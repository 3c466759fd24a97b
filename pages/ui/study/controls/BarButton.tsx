import type { ComponentProps, ReactNode } from 'react';
import { Icon, type IconName, titleWithKey, useUiLang } from '../../kit';
import styles from './BarButton.module.css';

interface BarButtonProps extends Omit<ComponentProps<'button'>, 'children'> {
  readonly label: string;
  readonly icon?: IconName;
  /** Beside the icon; without it the button is the icon alone. */
  readonly text?: ReactNode;
  readonly title?: string;
  /** Shown in the tooltip, as the system writes it. */
  readonly shortcut?: string;
  /** Only for a button that stays pressed. */
  readonly isOn?: boolean;
  /** Cannot act now. The button stays in reach, so that its tooltip can say why. */
  readonly isOff?: boolean;
  /** Its value is not the usual one. */
  readonly isLit?: boolean;
}

/** A tool of the control bar. */
export function BarButton({
  label,
  icon,
  text,
  title = label,
  shortcut,
  isOn,
  isOff,
  isLit,
  className = '',
  onClick,
  ...rest
}: BarButtonProps) {
  useUiLang();
  return (
    <button
      type="button"
      aria-label={label}
      title={titleWithKey(title, shortcut)}
      aria-pressed={isOn}
      aria-disabled={isOff || undefined}
      data-lit={isLit || undefined}
      {...rest}
      onClick={isOff ? undefined : onClick}
      className={`${styles.button} ${text ? '' : styles.bare} ${className}`}
    >
      {icon && <Icon name={icon} size={15} />}
      {text}
    </button>
  );
}
