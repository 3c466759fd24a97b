import type { ReactNode } from 'react';
import { TooltipLayer } from '../kit';
import { Controls } from './Controls';
import styles from './Gallery.module.css';
import { Popups } from './Popups';

export function Gallery() {
  return (
    <main className={styles.page}>
      <Controls />
      <Popups />
      <TooltipLayer />
    </main>
  );
}

/** The names of pieces are for developers and stay as they are. */
export function Piece({ name, children }: { readonly name: string; readonly children: ReactNode }) {
  return (
    <section className={styles.piece}>
      <h2 className={styles.name} data-no-i18n="">
        {name}
      </h2>
      <div className={styles.states}>{children}</div>
    </section>
  );
}
