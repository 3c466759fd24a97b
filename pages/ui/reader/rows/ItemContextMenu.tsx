/*
 * Builds the right-click menu of an item and the handler that asks for it. The hook takes its
 * opening function from the context and hands it the item with the pointer's place; the menu
 * component takes the same two as props. What is chosen there goes to the queue's store or to the
 * reader's tools. Which choices appear depends on the item's kind, its link and how far its
 * preparation is.
 */
import { createContext, type MouseEvent, useContext } from 'react';
import type { ReaderItem } from '../../../../src/reader/records';
import { canBeStudied, episodeState } from '../../items';
import { ContextMenu, MenuDivider, MenuItem } from '../../kit';
import { type QueueControl, queueEntryOf } from '../../listening';
import { useReaderTools } from '../readerTools';

type OpenMenu = (item: ReaderItem, point: { readonly x: number; readonly y: number }) => void;

/** Null where nothing can be queued. */
export const ItemMenuContext = createContext<OpenMenu | null>(null);

/** For a right click on an item; articles have no menu. */
export function useItemMenu(item: ReaderItem): ((event: MouseEvent) => void) | undefined {
  const open = useContext(ItemMenuContext);
  // Without a handler the row leaves the right click alone, so the browser's own menu comes up.
  if (!open || item.kind === 'article') return undefined;
  return (event) => {
    event.preventDefault();
    open(item, { x: event.clientX, y: event.clientY });
  };
}

interface ItemContextMenuProps {
  readonly item: ReaderItem;
  readonly point: { readonly x: number; readonly y: number };
  readonly queue: QueueControl;
  readonly onClose: () => void;
}

export function ItemContextMenu({ item, point, queue, onClose }: ItemContextMenuProps) {
  const { opener, study, watch, prepare } = useReaderTools();
  const entry = queueEntryOf(item);
  // The first two choices need an entry, so an item without one gets no menu at all. The hook has
  // to stay above this return, as React wants the same hooks at each render.
  if (!entry) return null;
  // Chooses between studying and preparing an episode; while its preparation is busy, neither is
  // offered.
  const isReady = canBeStudied(item);
  const { store } = queue;
  // Wraps a choice: the menu is told to close first, so it does so even if the work then throws.
  const act = (work: () => void) => () => {
    onClose();
    work();
  };
  return (
    <ContextMenu
      pointX={point.x}
      pointY={point.y}
      label={item.title}
      onClose={onClose}
      items={() => (
        <>
          <MenuItem icon="next" onClick={act(() => store.addNext(entry))}>
            下一个播放
          </MenuItem>
          <MenuItem icon="queueAdd" onClick={act(() => store.addLast(entry))}>
            加到播放列表末尾
          </MenuItem>
          {item.kind === 'video' && item.link && opener.canOpen('video') && (
            <>
              <MenuDivider />
              <MenuItem icon="video" onClick={act(() => watch(item))}>
                看这个视频
              </MenuItem>
            </>
          )}
          {item.kind === 'episode' && episodeState(item) !== 'busy' && (
            <>
              <MenuDivider />
              {isReady ? (
                <MenuItem icon="book" onClick={act(() => study(item.key))}>
                  学这一集
                </MenuItem>
              ) : (
                <MenuItem icon="cues" onClick={act(() => prepare(item))}>
                  下载并转写
                </MenuItem>
              )}
            </>
          )}
        </>
      )}
    />
  );
}
