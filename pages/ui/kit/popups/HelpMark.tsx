import { useEffect, useRef, useState } from 'react';
import { IconButton } from '../controls/IconButton';
import { Popover } from './Popover';
import styles from './popups.module.css';

interface HelpMarkProps {
  /** What it explains, as a question. */
  readonly label: string;
  readonly text: string;
}

/** A "?" that keeps an explanation. The pointer finds it as a tooltip, a press opens it. */
export function HelpMark({ label, text }: HelpMarkProps) {
  const mark = useRef<HTMLButtonElement>(null);
  const [isOpen, setIsOpen] = useState(false);
  useEffect(() => {
    const page = mark.current?.ownerDocument;
    if (!isOpen || !page) return;
    // Opened with the mouse, the mark has no focus that it could lose.
    const leave = ({ target }: Event) => target !== mark.current && setIsOpen(false);
    page.addEventListener('focusin', leave);
    return () => page.removeEventListener('focusin', leave);
  }, [isOpen]);
  return (
    <>
      <IconButton
        ref={mark}
        label={label}
        title={text}
        icon="help"
        size="small"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <Popover opener={mark} label={label} onClose={() => setIsOpen(false)}>
          <p className={styles.help}>{text}</p>
        </Popover>
      )}
    </>
  );
}
