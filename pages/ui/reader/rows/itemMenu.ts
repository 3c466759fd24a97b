import { createContext, type MouseEvent, useContext } from 'react';
import type { ReaderItem } from '../../../../src/reader/records';

type OpenMenu = (item: ReaderItem, point: { readonly x: number; readonly y: number }) => void;

/** Null where nothing can be queued. */
export const ItemMenuContext = createContext<OpenMenu | null>(null);

/** For a right click on an item; articles have no menu. */
export function useItemMenu(item: ReaderItem): ((event: MouseEvent) => void) | undefined {
  const open = useContext(ItemMenuContext);
  if (!open || item.kind === 'article') return undefined;
  return (event) => {
    event.preventDefault();
    open(item, { x: event.clientX, y: event.clientY });
  };
}
