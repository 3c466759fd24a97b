import type { ReactNode } from 'react';
import { TooltipLayer } from '../kit';
import { Content } from './Content';
import { Controls } from './Controls';
import styles from './Gallery.module.css';
import { Popups } from './Popups';

export function Gallery() {
  return (
    <main className={styles.page}>
      <Controls />
      <Popups />
      <Content />
      <TooltipLayer />
    </main>
  );
}

interface PieceProps {
  readonly name: string;
  readonly isWide?: boolean;
  readonly children: ReactNode;
}

/** The names of pieces are for developers and stay as they are. */
export function Piece({ name, isWide, children }: PieceProps) {
  return (
    <section className={`${styles.piece} ${isWide ? styles.fullWidth : ''}`}>
      <h2 className={styles.name} data-no-i18n="">
        {name}
      </h2>
      <div className={styles.states}>{children}</div>
    </section>
  );
}
