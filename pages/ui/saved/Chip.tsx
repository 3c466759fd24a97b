import type { ComponentProps, ReactNode } from 'react';
import { Icon, type IconName } from '../kit';
import styles from './Chip.module.css';

interface ChipProps extends Omit<ComponentProps<'button'>, 'color'> {
  readonly children: ReactNode;
  readonly isOn: boolean;
  /** A dot of this colour stands before the name. */
  readonly color?: string;
  readonly icon?: IconName;
  readonly count: number;
}

/** Narrows a list down, and tells how long it then is. */
export const Chip = ({ children, isOn, color, icon, count, ...rest }: ChipProps) => (
  <button type="button" aria-pressed={isOn} {...rest} className={styles.chip}>
    {color && <span className={styles.dot} style={{ background: color }} />}
    {icon && <Icon name={icon} size={14} />}
    <span className={styles.name}>{children}</span> <span>{count}</span>
  </button>
);
