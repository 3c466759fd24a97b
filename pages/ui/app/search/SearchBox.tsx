import { useEffect, useRef, useState } from 'react';
import { keysOf } from '../../../../src/keys/appKeys';
import type { SearchField } from '../../frame';
import { TextField, useObservable } from '../../kit';
import styles from './SearchBox.module.css';

interface SearchBoxProps {
  readonly search: SearchField;
  /** It is there only until the learner has written. */
  readonly isFloating?: boolean;
}

/** Finds contents, expressions and shows, and takes links to subscribe to. */
export function SearchBox({ search, isFloating }: SearchBoxProps) {
  const { text, asked } = useObservable(search);
  const input = useRef<HTMLInputElement>(null);
  /** The floating box goes with the first letter, which would end the input method's work. */
  const [isComposing, setIsComposing] = useState(false);
  useEffect(() => {
    const box = input.current;
    if (!asked || !box) return;
    if (asked === 'anew') box.select();
    else if (document.activeElement !== box) {
      box.focus();
      box.setSelectionRange(box.value.length, box.value.length);
    }
    if (!isFloating) search.settle();
  }, [asked, isFloating, search]);
  return (
    <TextField
      ref={input}
      icon="search"
      label="搜索内容、说法和节目"
      placeholder="搜索，或粘贴链接订阅"
      shortcut={keysOf('search')}
      className={styles.box}
      canClear
      value={text}
      onChange={isComposing ? search.compose : search.type}
      onCompositionStart={() => setIsComposing(isFloating === true)}
      onCompositionEnd={({ currentTarget }) => {
        setIsComposing(false);
        if (isFloating) search.type(currentTarget.value);
      }}
      onKeyDown={(event) => {
        if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
        if (search.enter()) event.preventDefault();
      }}
    />
  );
}
