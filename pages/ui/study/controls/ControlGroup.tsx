import type { ReactNode } from 'react';
import styles from './StudyControls.module.css';

interface ControlGroupProps {
  readonly label: string;
  readonly children: ReactNode;
}

/** Tools of the bar that belong together. */
export const ControlGroup = ({ label, children }: ControlGroupProps) => (
  // biome-ignore lint/a11y/useSemanticElements: no fields
  <div role="group" aria-label={label} className={styles.group}>
    {children}
  </div>
);
