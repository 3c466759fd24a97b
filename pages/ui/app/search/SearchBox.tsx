import { useEffect, useRef } from 'react';
import { desktopPlatform } from '../../../../src/platform/desktopPlatform';
import { formatShortcut } from '../../../../src/platform/shortcuts';
import { TextField, useObservable } from '../../kit';
import styles from './SearchBox.module.css';
import type { SearchField } from './searchField';

interface SearchBoxProps {
  readonly search: SearchField;
  /** It is there only until the learner has written. */
  readonly isFloating?: boolean;
}

/** Takes links to subscribe to. */
export function SearchBox({ search, isFloating }: SearchBoxProps) {
  const { text, isAsked } = useObservable(search);
  const input = useRef<HTMLInputElement>(null);
  useEffect(() => {
    if (!isAsked) return;
    input.current?.select();
    if (!isFloating) search.settle();
  }, [isAsked, isFloating, search]);
  return (
    <TextField
      ref={input}
      icon="search"
      label="搜索，或粘贴链接订阅"
      placeholder="搜索，或粘贴链接订阅"
      shortcut={formatShortcut('Mod+K', desktopPlatform())}
      className={styles.box ?? ''}
      canClear
      value={text}
      onChange={search.type}
      onKeyDown={(event) => {
        if (event.key !== 'Enter' || event.nativeEvent.isComposing || !text.trim()) return;
        event.preventDefault();
        search.enter();
      }}
    />
  );
}
