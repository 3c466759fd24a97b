import { type ReactNode, useEffect, useEffectEvent } from 'react';
import { formatShortcut } from '../../../../src/keys/howKeysAreWritten';
import { IconButton, isEditableTarget, isModalOpen } from '../../kit';
import { copyLabel } from '../../study';
import { useSavedTools } from '../savedTools';
import styles from './SheetFrame.module.css';

interface SheetFrameProps {
  /** The id of what it shows: another thing is read from its beginning. */
  readonly of: string;
  readonly actions: ReactNode;
  readonly children: ReactNode;
}

/** What the learner has chosen from a list, below what can be done with it. */
export const SheetFrame = ({ of, actions, children }: SheetFrameProps) => (
  <section aria-label="这一条" tabIndex={-1} className={styles.sheet}>
    <header className={styles.head}>
      <span className={styles.label}>这一条</span>
      {actions}
    </header>
    <div key={of} className={styles.body}>
      {children}
    </div>
  </section>
);

/** Copies the text of the sheet, also when the keys for copying are pressed. */
export function CopyButton({ text, lang }: { readonly text: string; readonly lang: string }) {
  const { tell } = useSavedTools();
  async function copy() {
    try {
      await navigator.clipboard.writeText(text);
      tell('已复制');
    } catch {
      tell('没复制成功');
    }
  }
  const copyByKey = useEffectEvent((event: KeyboardEvent) => {
    const isCopy = event.key.toLowerCase() === 'c' && (event.metaKey || event.ctrlKey);
    if (!isCopy || event.altKey || event.shiftKey || isModalOpen()) return;
    if (isEditableTarget(event.target) || getSelection()?.isCollapsed === false) return;
    event.preventDefault();
    void copy();
  });
  useEffect(() => {
    addEventListener('keydown', copyByKey);
    return () => removeEventListener('keydown', copyByKey);
  }, []);
  return (
    <IconButton
      icon="copy"
      label={copyLabel(lang)}
      shortcut={formatShortcut('Mod+C')}
      onClick={copy}
    />
  );
}
