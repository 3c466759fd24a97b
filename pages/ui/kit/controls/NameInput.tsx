import { useLayoutEffect, useRef } from 'react';
import { useEscape } from '../keys/useEscape';
import styles from './NameInput.module.css';

interface NameInputProps {
  readonly name: string;
  readonly label: string;
  readonly maxLength?: number;
  /** Once: with the new name, or null where the old one stays. */
  readonly onDone: (name: string | null) => void;
}

/** Takes the place of a name while it is changed. */
export function NameInput({ name, label, maxLength, onDone }: NameInputProps) {
  const input = useRef<HTMLInputElement>(null);
  const isDone = useRef(false);
  useLayoutEffect(() => {
    input.current?.focus();
    input.current?.select();
  }, []);
  function end(text: string | null) {
    if (isDone.current) return;
    isDone.current = true;
    onDone(text);
  }
  useEscape(true, () => end(null));
  return (
    <input
      ref={input}
      type="text"
      aria-label={label}
      defaultValue={name}
      maxLength={maxLength}
      autoComplete="off"
      spellCheck={false}
      className={styles.name}
      onBlur={(event) => end(event.currentTarget.value)}
      onKeyDown={(event) => {
        event.stopPropagation();
        if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
        // Or the same press would act on what stands there next, and gets the focus.
        event.preventDefault();
        end(event.currentTarget.value);
      }}
    />
  );
}
