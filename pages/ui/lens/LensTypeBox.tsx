import { useState } from 'react';
import { Icon } from '../kit';
import styles from './LensTypeBox.module.css';
import { readTypedText } from './startLens';

/** Opens a word or a text that is typed or pasted here in the lens. */
export function LensTypeBox() {
  const [text, setText] = useState('');
  return (
    <search>
      <form
        className={styles.box}
        onSubmit={(event) => {
          event.preventDefault();
          const { x, y, width, height } = event.currentTarget.getBoundingClientRect();
          if (!text.trim()) return;
          readTypedText(text.trim(), { x, y, width, height }).catch((error) =>
            console.error('[Tessaline] 手动输入没转出来：', error),
          );
        }}
      >
        <Icon name="style" />
        <input
          value={text}
          onChange={(event) => setText(event.target.value)}
          placeholder="查词，或粘贴一段日文"
          aria-label="查词，或粘贴一段日文"
          autoComplete="off"
          spellCheck={false}
        />
      </form>
    </search>
  );
}
