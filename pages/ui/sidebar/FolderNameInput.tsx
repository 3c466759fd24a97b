import { useLayoutEffect, useRef } from 'react';
import { useEscape } from '../kit';
import styles from './Subscriptions.module.css';

interface FolderNameInputProps {
  readonly name: string;
  /** Once: with the new name, or null where the old one stays. */
  readonly onDone: (name: string | null) => void;
}

export function FolderNameInput({ name, onDone }: FolderNameInputProps) {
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
      aria-label="文件夹名"
      defaultValue={name}
      autoComplete="off"
      spellCheck={false}
      className={styles.naming}
      onBlur={(event) => end(event.currentTarget.value)}
      onKeyDown={(event) => {
        event.stopPropagation();
        if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
        // Or the same press would open or close the folder, which gets the focus.
        event.preventDefault();
        end(event.currentTarget.value);
      }}
    />
  );
}
