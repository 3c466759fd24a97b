import type { ReactNode } from 'react';
import { Icon, type IconName, type ToolProps, toolAttributes, useUiLang } from '../../kit';
import styles from './BarButton.module.css';

interface BarButtonProps extends ToolProps {
  readonly icon?: IconName;
  /** Beside the icon; without it the button is the icon alone. */
  readonly text?: ReactNode;
  /** Its value is not the usual one. */
  readonly isLit?: boolean;
}

/** A tool of the control bar. */
export function BarButton({ icon, text, isLit, className = '', ...tool }: BarButtonProps) {
  useUiLang();
  return (
    <button
      data-lit={isLit || undefined}
      {...toolAttributes(tool)}
      className={`${styles.button} ${text ? '' : styles.bare} ${className}`}
    >
      {icon && <Icon name={icon} size={15} />}
      {text}
    </button>
  );
}
