/*
 * Draws a two-state button that holds no state itself: `onFlip` only asks, and `isOn` shows the
 * answer.
 */
import type { ComponentProps } from 'react';
import styles from './Switch.module.css';
import { OFF } from './toolAttributes';

interface SwitchProps extends Omit<ComponentProps<'button'>, 'children' | 'onClick'> {
  readonly label: string;
  readonly isOn: boolean;
  /** Cannot be flipped for a moment. The switch stays in reach. */
  readonly isOff?: boolean;
  readonly onFlip: () => void;
}

export function Switch({ label, isOn, isOff, onFlip, className = '', ...rest }: SwitchProps) {
  // The order of the spreads matters: `OFF` comes after `onFlip` and replaces it as click handler
  // while `isOff`.
  return (
    <button
      type="button"
      role="switch"
      aria-label={label}
      aria-checked={isOn}
      {...rest}
      onClick={onFlip}
      {...(isOff && OFF)}
      className={`${styles.switch} ${className}`}
    />
  );
}
