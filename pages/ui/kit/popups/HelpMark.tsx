import { startTransition, useRef, useState } from 'react';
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
        // Soon: the focus would be called back while it is on its way.
        onBlur={() => startTransition(() => setIsOpen(false))}
      />
      {isOpen && (
        <Popover opener={mark} label={label} onClose={() => setIsOpen(false)}>
          <p className={styles.help}>{text}</p>
        </Popover>
      )}
    </>
  );
}
