/*
 * Puts all sections on one page: three in columns and the overviews below them, with a single
 * tooltip layer for the whole page.
 */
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
