/*
 * Draws a script as a virtual list, so that only the rows in view and a few on either side are in
 * the document. Cues, analyses, the active line and the saved ones come from the study state; the
 * component itself holds just the open menu and the row focused last. Pointer, key and focus
 * events are handled on the container, which finds the row through data-index. Wheel, pointer and
 * key input also calls touch, which comes from useFollow.
 */
import { useVirtualizer } from '@tanstack/react-virtual';
import { type KeyboardEvent, type MouseEvent, useCallback, useMemo, useRef, useState } from 'react';
import type { Cue } from '../../../../../src/core/cue';
import { placeAtPoint, placeBeside } from '../../../kit';
import { useStudy, useStudyState } from '../../../session';
import { useFollow } from '../../line/followCurrentLine';
import { letterWidth } from '../../line/letterWidth';
import { TranscriptLine } from './TranscriptLine';
import styles from './TranscriptList.module.css';
import { type MenuPlace, TranscriptMenu, type TranscriptMenuProps } from './TranscriptMenu';

interface OpenMenu {
  /** The script that it was opened in: another one closes it. */
  readonly cues: readonly Cue[];
  readonly index: number;
  readonly place: MenuPlace;
}

/** Rows that stand ready on either side. */
const OVERSCAN = 10;
/**
 * The fixed part of a row, the height of one line of text and the size of a letter, in pixels. A
 * text of 40 letters at 18 a row takes 3 lines: 34 + 25 * 3 = 109. An empty text still counts as
 * one line, 59.
 */
const [PLACE_HEIGHT, TEXT_HEIGHT, TEXT_SIZE] = [34, 25, 17];

/** `letters` is how many a row has. */
const guessHeight = (text: string, letters: number) =>
  PLACE_HEIGHT + TEXT_HEIGHT * Math.max(1, Math.ceil(text.length / letters));

/** The whole script, to read and to jump in. */
export function TranscriptList(props: TranscriptMenuProps) {
  const { emit } = useStudy();
  const cues = useStudyState(({ list }) => list.cues);
  const analyses = useStudyState(({ list }) => list.analyses);
  const active = useStudyState(({ list }) => list.active);
  const savedCues = useStudyState(({ list }) => list.savedCues);
  const saved = useMemo(() => new Set(savedCues), [savedCues]);

  const list = useRef<HTMLDivElement>(null);
  const letter = useMemo(() => TEXT_SIZE * letterWidth(cues.map(({ text }) => text)), [cues]);
  const rows = useVirtualizer<HTMLDivElement, HTMLLIElement>({
    count: cues.length,
    getScrollElement: () => list.current,
    // Only a first guess, which measureElement replaces with the real height once a row is drawn.
    // Until the list is mounted 348 stands in for its width, which leaves 308 pixels for text.
    estimateSize: (index) =>
      guessHeight(cues[index]?.text ?? '', ((list.current?.clientWidth ?? 348) - 40) / letter),
    overscan: OVERSCAN,
  });

  const [opened, setOpened] = useState<OpenMenu | null>(null);
  // Derived, not cleared in an effect: with another cues array the menu is gone in the same
  // render, and its old index is never looked up in the new script.
  const menu = opened?.cues === cues ? opened : null;
  const menuCue = menu && cues[menu.index];
  const touch = useFollow(rows, { cues, active, isHeld: menu !== null });

  // Stays the same function for one script, since a new one on each render would redraw every
  // memoised row.
  const openMenu = useCallback(
    (index: number, opener: Element) => {
      const box = opener.getBoundingClientRect();
      const place: MenuPlace = (size, window) =>
        placeBeside(box, size, window, { side: 'below', align: 'right' });
      setOpened({ cues, index, place });
    },
    [cues],
  );

  // Answers -1 when the target is in no row. The attribute sits on the li, so both buttons of a
  // row give the same index, and the virtualizer reads it too when it measures.
  const indexAt = ({ target }: { readonly target: EventTarget }) => {
    const row = (target as Element).closest<HTMLElement>('[data-index]');
    return row ? Number(row.dataset.index) : -1;
  };

  function openAtPointer(event: MouseEvent) {
    const index = indexAt(event);
    // Outside the rows the browser's own menu is left to open.
    if (index < 0) return;
    event.preventDefault();
    const { clientX, clientY } = event;
    setOpened({
      cues,
      index,
      place: (size, window) => placeAtPoint(clientX, clientY, size, window),
    });
  }

  const [focused, setFocused] = useState(-1);
  function moveFocus(event: KeyboardEvent) {
    touch();
    const step = { ArrowDown: 1, ArrowUp: -1 }[event.key];
    if (!step) return;
    // Finds drawn rows only; the overscan keeps the neighbours of a visible row among them. Past
    // the first or last line nothing is found, and the key keeps its usual effect.
    const row = list.current?.querySelector(`[data-index="${indexAt(event) + step}"] [data-line]`);
    if (!row) return;
    event.preventDefault();
    (row as HTMLElement).focus();
  }

  const shown = rows.getVirtualItems();
  const [first, last] = [shown[0]?.index ?? 0, shown.at(-1)?.index ?? 0];
  // Tab can enter the list only if the tab stop is a drawn row, so it is held between the first
  // and the last. With rows 20 to 45 drawn and row 3 focused last, row 20 gets it. Before any
  // focus the active line is taken.
  const tabStop = Math.min(last, Math.max(first, focused >= 0 ? focused : active));
  return (
    <div
      ref={list}
      role="tabpanel"
      aria-label="文稿"
      className={styles.list}
      onWheel={touch}
      onPointerDown={touch}
      onPointerMove={touch}
      onKeyDown={moveFocus}
      onFocus={(event) => {
        // The menu belongs to no row: its own stays the one to return to.
        const index = indexAt(event);
        if (index >= 0) setFocused(index);
      }}
      onContextMenu={openAtPointer}
    >
      <ol style={{ height: rows.getTotalSize(), paddingBlockStart: shown[0]?.start }}>
        {shown.map(({ index }) => {
          const cue = cues[index];
          return (
            cue && (
              <li
                key={index}
                ref={rows.measureElement}
                data-index={index}
                aria-setsize={cues.length}
                aria-posinset={index + 1}
              >
                <TranscriptLine
                  cue={cue}
                  index={index}
                  analysis={analyses[index]}
                  isCurrent={index === active}
                  isPlayed={index < active}
                  isSaved={saved.has(index)}
                  isMenuOpen={menu?.index === index}
                  isTabStop={index === tabStop}
                  onPlay={emit.line}
                  onMenu={openMenu}
                />
              </li>
            )
          );
        })}
      </ol>
      {menu && menuCue && (
        <TranscriptMenu
          {...props}
          index={menu.index}
          cue={menuCue}
          isSaved={saved.has(menu.index)}
          place={menu.place}
          clipboard={list.current?.ownerDocument.defaultView?.navigator.clipboard}
          onClose={() => setOpened(null)}
        />
      )}
    </div>
  );
}
