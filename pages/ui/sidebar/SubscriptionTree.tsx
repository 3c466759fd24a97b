/*
 * Draws sources and folders in the order `layoutSources` gives, and turns drags, Alt with arrows
 * and menu choices into changes of the layout. The layout itself lives in the store: handlers pass
 * `change` a function of the latest layout, and the new order comes back by props. Kept here are
 * only the row being dragged, the row under the pointer and the open menu. Which folder is being
 * named is the parent's to hold, since a folder can also be made from outside the tree.
 */
import { type DragEvent, type KeyboardEvent, useState } from 'react';
import type { ReaderSource } from '../../../src/reader/records';
import {
  folderOf,
  layoutSources,
  moveFolder,
  moveSource,
  renameFolder,
  type SidebarFolder,
  type SidebarLayout,
  type SidebarLayoutStore,
  toggleFolder,
} from '../stores/folders';
import { FolderRow, folderNameId } from './FolderRow';
import { placeOneStep } from './placeOneStep';
import { SubscriptionRow } from './SubscriptionRow';
import styles from './Subscriptions.module.css';
import { type TreeItem, TreeMenu } from './TreeMenu';

interface SubscriptionTreeProps {
  readonly sources: readonly ReaderSource[];
  readonly layout: SidebarLayout;
  readonly change: SidebarLayoutStore['change'];
  /** The key of the source that is shown. */
  readonly current: string | null;
  readonly onSource: (key: string) => void;
  /** The folder whose name is being written. */
  readonly naming: string | null;
  readonly onNaming: (folder: string | null) => void;
}

interface OpenMenu {
  readonly item: TreeItem;
  readonly x: number;
  readonly y: number;
}

/**
 * Both parts are compared, so a source and a folder with equal ids stay apart. Null is never the
 * same as a row.
 */
const isSame = (a: TreeItem | null, b: TreeItem) => a?.type === b.type && a.id === b.id;

/** The subscriptions in their folders. Rows are moved with the pointer, the keys or their menus. */
export function SubscriptionTree(props: SubscriptionTreeProps) {
  const { sources, layout, change, current, naming, onNaming } = props;
  const [dragged, setDragged] = useState<TreeItem | null>(null);
  const [target, setTarget] = useState<TreeItem | null>(null);
  const [menu, setMenu] = useState<OpenMenu | null>(null);

  function endDrag() {
    setDragged(null);
    setTarget(null);
  }

  /** Puts what is dragged before a row, into a folder, or last outside of all folders. */
  function drop(onto: TreeItem | null) {
    // Clears the marks even where nothing is moved. `dragged` below is still the value of this
    // render, so it can be read after the reset.
    endDrag();
    if (!dragged || (onto && isSame(dragged, onto))) return;
    const { id } = dragged;
    if (dragged.type === 'folder') {
      // Folders stand only among folders: dropped on a source or on the free area, one stays where
      // it was.
      if (onto?.type === 'folder') change((now) => moveFolder(now, id, onto.id));
      return;
    }
    // Dropping a on b, which is in folder f, gives before b and folder f, so a joins b's folder.
    // Dropping it on the head of f gives folder f and no `before`; on the free area both are null.
    const before = onto?.type === 'source' ? onto.id : null;
    const folder = onto?.type === 'folder' ? onto.id : before && folderOf(layout, before);
    change((now) => moveSource(now, sources, id, folder, before));
  }

  // Null stands for the list itself, the area outside the rows. While nothing of this tree is
  // dragged, such as a file from the desktop, the event is left alone.
  const dropsOn = (item: TreeItem | null) => ({
    onDragOver(event: DragEvent) {
      if (!dragged) return;
      // Without this the browser refuses the drop, and `onDrop` does not come.
      event.preventDefault();
      // Otherwise the event would climb to the list, whose own handler would put null in place of
      // this row.
      event.stopPropagation();
      setTarget(item);
    },
    onDrop(event: DragEvent) {
      if (!dragged) return;
      event.preventDefault();
      event.stopPropagation();
      drop(item);
    },
  });

  /** Alt and an arrow move a row by one place. */
  function moveByKey(event: KeyboardEvent, item: TreeItem) {
    const isUp = event.key === 'ArrowUp';
    if (!event.altKey || (!isUp && event.key !== 'ArrowDown')) return;
    // Before the place is known, so that at the end of a list the browser does not act on the keys
    // either.
    event.preventDefault();
    const place = placeOneStep(sources, layout, item, isUp);
    if (!place) return;
    change((now) =>
      item.type === 'folder'
        ? moveFolder(now, item.id, place.before)
        : moveSource(now, sources, item.id, place.folder, place.before),
    );
  }

  // The row being dragged can be under the pointer too, but is not shown as a target, as a drop on
  // itself changes nothing.
  const rowProps = (item: TreeItem) => ({
    ...dropsOn(item),
    isTarget: dragged !== null && isSame(target, item) && !isSame(dragged, item),
    onDragStart(event: DragEvent) {
      event.dataTransfer.effectAllowed = 'move';
      setDragged(item);
    },
    onDragEnd: endDrag,
    onKeyDown: (event: KeyboardEvent) => moveByKey(event, item),
    onContextMenu(event: React.MouseEvent) {
      event.preventDefault();
      // Window pixels, as the menu expects them.
      setMenu({ item, x: event.clientX, y: event.clientY });
    },
  });

  const sourceRow = (source: ReaderSource, isInside: boolean) => (
    <SubscriptionRow
      key={source.key}
      {...rowProps({ type: 'source', id: source.key })}
      source={source}
      isInside={isInside}
      isCurrent={source.key === current}
      onOpen={() => props.onSource(source.key)}
    />
  );
  const folderRow = (folder: SidebarFolder, own: readonly ReaderSource[], unread: number) => (
    <li key={folder.id}>
      <FolderRow
        {...rowProps({ type: 'folder', id: folder.id })}
        folder={folder}
        unread={unread}
        isNaming={naming === folder.id}
        onFlip={() => change((now) => toggleFolder(now, folder.id))}
        onRename={() => onNaming(folder.id)}
        onNamed={(name) => {
          // Naming ends in either case; null keeps the old name.
          onNaming(null);
          if (name !== null) change((now) => renameFolder(now, folder.id, name));
        }}
      />
      {folder.open && own.length > 0 && (
        <ul aria-labelledby={folderNameId(folder.id)}>
          {own.map((source) => sourceRow(source, true))}
        </ul>
      )}
    </li>
  );

  return (
    <ul
      className={styles.tree}
      {...dropsOn(null)}
      onDragLeave={(event) => {
        // This event also bubbles up when the pointer passes from row to row. The mark goes only
        // when the element entered lies outside the list, or is null, as on leaving the window.
        if (!event.currentTarget.contains(event.relatedTarget as Node | null)) setTarget(null);
      }}
    >
      {layoutSources(sources, layout).map((entry) =>
        entry.type === 'folder'
          ? folderRow(entry.folder, entry.sources, entry.unread)
          : sourceRow(entry.source, false),
      )}
      {menu && (
        <TreeMenu
          {...menu}
          sources={sources}
          layout={layout}
          change={change}
          onNaming={onNaming}
          onClose={() => setMenu(null)}
        />
      )}
    </ul>
  );
}
