import type { ComponentProps } from 'react';
import { Icon, type IconName } from '../icons/Icon';
import styles from './Button.module.css';

interface ButtonProps extends ComponentProps<'button'> {
  /**
   * `primary` once per view; `danger` only in confirmations; `link` inside running text.
   */
  readonly kind?: 'primary' | 'plain' | 'quiet' | 'danger' | 'link';
  readonly size?: 'small' | 'medium' | 'large';
  readonly icon?: IconName;
}

export function Button({
  kind = 'plain',
  size = 'medium',
  icon,
  className = '',
  children,
  ...rest
}: ButtonProps) {
  const look = kind === 'link' ? styles.link : `${styles.button} ${styles[kind]} ${styles[size]}`;
  return (
    <button type="button" {...rest} className={`${look} ${className}`}>
      {icon && <Icon name={icon} size={size === 'small' ? 14 : 16} />}
      {children}
    </button>
  );
}
