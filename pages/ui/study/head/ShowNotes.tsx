/*
 * Shows a button that opens and closes a popover with the notes; the popover's content exists only
 * while it is open.
 */
import { useRef, useState } from 'react';
import { Button, Popover, StudyText } from '../../kit';
import styles from './ShowNotes.module.css';

/** What the makers write about an episode. */
export function ShowNotes({ notes }: { readonly notes: string }) {
  const [isOpen, setIsOpen] = useState(false);
  // Tells the popover which button it belongs to.
  const button = useRef<HTMLButtonElement>(null);
  return (
    <>
      <Button
        ref={button}
        kind="quiet"
        size="small"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      >
        节目介绍
      </Button>
      {isOpen && (
        <Popover opener={button} label="节目介绍" onClose={() => setIsOpen(false)}>
          <StudyText className={styles.notes}>{notes}</StudyText>
        </Popover>
      )}
    </>
  );
}
