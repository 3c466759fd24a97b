import type { ComponentProps } from 'react';
import styles from './Switch.module.css';

interface SwitchProps extends Omit<ComponentProps<'button'>, 'children' | 'onClick'> {
  readonly label: string;
  readonly isOn: boolean;
  readonly onFlip: () => void;
}

export function Switch({ label, isOn, onFlip, className = '', ...rest }: SwitchProps) {
  return (
    <button
      type="button"
      role="switch"
      aria-label={label}
      aria-checked={isOn}
      {...rest}
      onClick={onFlip}
      className={`${styles.switch} ${className}`}
    />
  );
}
