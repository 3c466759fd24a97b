import type { ComponentProps } from 'react';
import { Icon, type IconName } from '../icons/Icon';
import styles from './Button.module.css';
import { OFF } from './toolAttributes';

interface ButtonProps extends ComponentProps<'button'> {
  /**
   * `primary` once per view; `danger` only in confirmations; `link` inside running text.
   */
  readonly kind?: 'primary' | 'plain' | 'quiet' | 'danger' | 'link';
  readonly size?: 'small' | 'medium' | 'large';
  readonly icon?: IconName;
  /** Cannot act now, or is busy. The button stays in reach. */
  readonly isOff?: boolean;
}

export function Button({
  kind = 'plain',
  size = 'medium',
  icon,
  isOff,
  className = '',
  children,
  ...rest
}: ButtonProps) {
  const look = kind === 'link' ? styles.link : `${styles.button} ${styles[kind]} ${styles[size]}`;
  return (
    <button
      type="button"
      {...rest}
      {...(isOff && OFF)}
      className={`${look} ${isOff ? styles.off : ''} ${className}`}
    >
      {icon && <Icon name={icon} size={size === 'small' ? 14 : 16} />}
      {children}
    </button>
  );
}
