import type { ReactNode } from 'react';
import styles from './Gallery.module.css';

interface PieceProps {
  readonly name: string;
  readonly children: ReactNode;
}

/** The names of pieces are for developers and stay as they are. */
export function Piece({ name, children }: PieceProps) {
  return (
    <section className={styles.piece}>
      <h2 className={styles.name} data-no-i18n="">
        {name}
      </h2>
      <div className={styles.states}>{children}</div>
    </section>
  );
}
