/*
 * Puts a search button in the head of the study page and opens a popover in which typed text is
 * looked for in the cues. The button toggles the popover, while the shortcut, heard on the
 * document, only opens it. Search is mounted just while the popover is open, so each opening
 * starts with an empty query and focus in the field. Results are indexes into the cues, and
 * picking one by click or Enter sends that index through emit.line.
 */
import { useEffect, useEffectEvent, useRef, useState } from 'react';
import { keysOf } from '../../../../src/keys/appKeys';
import { acceleratorFromEvent, formatShortcut } from '../../../../src/keys/howKeysAreWritten';
import { IconButton, Popover, StudyText, TextField } from '../../kit';
import { useStudy, useStudyState } from '../../session';
import styles from './TranscriptSearch.module.css';

/** More than these nobody reads; the count tells about the others. */
const SHOWN = 50;

/** Finds a line by what is said in it. */
export function TranscriptSearch() {
  const [isOpen, setIsOpen] = useState(false);
  const button = useRef<HTMLButtonElement>(null);
  const press = useEffectEvent((event: KeyboardEvent) => {
    // Keys that acceleratorFromEvent has no value for are compared as an empty string. On a
    // mismatch the handler returns before preventDefault, so other keys keep their usual effect.
    if (formatShortcut(acceleratorFromEvent(event) ?? '') !== keysOf('find')) return;
    event.preventDefault();
    setIsOpen(true);
  });
  useEffect(() => {
    // What reaches the window is the menu's: there the same keys search everything.
    document.addEventListener('keydown', press);
    return () => document.removeEventListener('keydown', press);
  }, []);
  return (
    <>
      <IconButton
        ref={button}
        label="在文稿里搜索"
        shortcut={keysOf('find')}
        icon="search"
        aria-haspopup="dialog"
        aria-expanded={isOpen}
        onClick={() => setIsOpen(!isOpen)}
      />
      {isOpen && (
        <Popover
          opener={button}
          label="在文稿里搜索"
          align="right"
          onClose={() => setIsOpen(false)}
          className={styles.popover}
        >
          <Search />
        </Popover>
      )}
    </>
  );
}

function Search() {
  const { emit } = useStudy();
  const cues = useStudyState(({ list }) => list.cues);
  const active = useStudyState(({ list }) => list.active);
  const [query, setQuery] = useState('');
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => field.current?.focus(), []);
  // Holds positions, not texts, in ascending order, which the Enter key relies on. The match is
  // exact, upper and lower case included, and an empty query finds nothing instead of every line.
  const found = query ? cues.flatMap(({ text }, at) => (text.includes(query) ? [at] : [])) : [];
  return (
    <>
      <TextField
        ref={field}
        label="在文稿里搜索"
        placeholder="在文稿里搜索"
        icon="search"
        value={query}
        onChange={setQuery}
        onKeyDown={({ key, nativeEvent }) => {
          // Enter that confirms a word in an input method must not jump to a line.
          if (key !== 'Enter' || nativeEvent.isComposing) return;
          const next = found.find((at) => at > active) ?? found[0];
          if (next !== undefined) emit.line(next);
        }}
      />
      {query && <p role="status" className={styles.count}>{`${found.length} 句`}</p>}
      <ol>
        {found.slice(0, SHOWN).map((at) => (
          <li key={at}>
            <button type="button" className={styles.line} onClick={() => emit.line(at)}>
              <StudyText isCut>{cues[at]?.text}</StudyText>
            </button>
          </li>
        ))}
      </ol>
    </>
  );
}
