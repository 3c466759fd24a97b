import type { DragEventHandler, KeyboardEventHandler, MouseEventHandler } from 'react';

/** What moves a row of the tree. */
export interface RowEvents {
  /** What is dragged would go here. */
  readonly isTarget: boolean;
  readonly onDragStart: DragEventHandler;
  readonly onDragOver: DragEventHandler;
  readonly onDrop: DragEventHandler;
  readonly onDragEnd: DragEventHandler;
  readonly onKeyDown: KeyboardEventHandler;
  readonly onContextMenu: MouseEventHandler;
}
