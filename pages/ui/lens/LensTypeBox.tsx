/*
 * Keeps the typed text in state and, on submit, passes it trimmed to `readTypedText` with the
 * form's rectangle in the window. The text stays in the field afterwards.
 */
import { useState } from 'react';
import { TextField } from '../kit';
import { readTypedText } from './startLens';

/** Opens a word or a text that is typed or pasted here in the lens. */
export function LensTypeBox() {
  const [text, setText] = useState('');
  return (
    <search>
      <form
        onSubmit={(event) => {
          // Otherwise the browser would submit the form itself and leave the page.
          event.preventDefault();
          const { x, y, width, height } = event.currentTarget.getBoundingClientRect();
          if (!text.trim()) return;
          readTypedText(text.trim(), { x, y, width, height }).catch((error) =>
            console.error('[Tessaline] 手动输入没转出来：', error),
          );
        }}
      >
        <TextField
          icon="style"
          label="查词，或粘贴一段日文"
          placeholder="查词，或粘贴一段日文"
          value={text}
          canClear
          onChange={setText}
        />
      </form>
    </search>
  );
}
