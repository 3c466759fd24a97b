import type { ReactNode } from 'react';
import { TooltipLayer } from '../kit';
import { Content } from './Content';
import { Controls } from './Controls';
import styles from './Gallery.module.css';
import { Overviews } from './Overviews';
import { Popups } from './Popups';

export function Gallery() {
  return (
    <main className={styles.page}>
      <div className={styles.columns}>
        <Controls />
        <Popups />
        <Content />
      </div>
      <Overviews />
      <TooltipLayer />
    </main>
  );
}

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
