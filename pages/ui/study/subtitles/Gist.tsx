/*
 * Shows the gist it is given and, where the line's analysis has a subtext with a gist, a button
 * that opens the explanation above it. The text comes from the parent, the explanation from the
 * study state.
 */
import { useRef, useState } from 'react';
import { Popover } from '../../kit';
import { useStudyState } from '../../session';
import { PointSubtext } from '../line/PointSubtext';
import styles from './Gist.module.css';

interface GistProps {
  readonly text: string;
}

/** What the line really means, and how one hears it. */
export function Gist({ text }: GistProps) {
  const isMasked = useStudyState(({ view }) => view?.secondaryMasked === true);
  // The first hit with a gist that isn't empty counts. Without a view, an analysis or such a hit,
  // neither button nor popover is drawn.
  const hit = useStudyState(({ view }) =>
    view?.analysis?.subtext.find(({ subtext }) => subtext?.gist),
  );
  const button = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  return (
    <div className={styles.gist}>
      <b>其实</b>
      <span data-i18n-content="">{text}</span>
      {!isMasked && hit && (
        <button
          ref={button}
          type="button"
          aria-label="怎么听出来"
          title="怎么听出来"
          aria-expanded={isOpen}
          className={styles.how}
          onClick={() => setIsOpen(!isOpen)}
        >
          ?
        </button>
      )}
      {isOpen && hit && (
        <Popover opener={button} label="怎么听出来" side="above" onClose={() => setIsOpen(false)}>
          <div className={styles.explanation}>
            <PointSubtext hit={hit} />
          </div>
        </Popover>
      )}
    </div>
  );
}
