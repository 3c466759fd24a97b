/*
 * Draws a folder's head in one of two shapes: a draggable button that opens or closes the folder,
 * or, while `isNaming` is set, a plain box with a name field. The naming state belongs to the
 * parent, which hears of its start by `onRename` and of its end by `onNamed`. The box gets none of
 * the row's handlers, so keys typed in the field move nothing.
 */
import { useEffect, useRef } from 'react';
import { Icon, NameInput } from '../kit';
import type { SidebarFolder } from '../stores/folders';
import type { RowEvents } from './rowEvents';
import styles from './Subscriptions.module.css';
import { UnreadCount } from './UnreadCount';

interface FolderRowProps extends RowEvents {
  readonly folder: SidebarFolder;
  readonly unread: number;
  readonly isNaming: boolean;
  /**
   * Comes twice before `onRename` on a double click, as the browser sends both clicks first.
   */
  readonly onFlip: () => void;
  readonly onRename: () => void;
  readonly onNamed: (name: string | null) => void;
}

/**
 * The tree names a folder's inner list by this id, so both sides build it here.
 */
export const folderNameId = (folderId: string): string => `folder-name-${folderId}`;

/** The head of a folder. */
export function FolderRow(props: FolderRowProps) {
  const { folder, unread, isNaming, isTarget, onFlip, onRename, onNamed, ...events } = props;
  const { id, name, open } = folder;
  const button = useRef<HTMLButtonElement>(null);
  const wasNaming = useRef(isNaming);
  // When the field goes, the focus it had falls to the body. If another element has it by now, the
  // user went there and is left alone.
  useEffect(() => {
    // Who named it by keys goes on from there.
    if (wasNaming.current && document.activeElement === document.body) button.current?.focus();
    wasNaming.current = isNaming;
  }, [isNaming]);
  const signs = (
    <>
      <span className={styles.turn} data-open={open || undefined}>
        <Icon name="chev" />
      </span>
      <Icon name={open ? 'folderOpen' : 'folder'} size={17} />
    </>
  );
  if (isNaming) {
    return (
      <div className={styles.folder}>
        {signs}
        <NameInput name={name} label="文件夹名" onDone={onNamed} />
      </div>
    );
  }
  return (
    <button
      ref={button}
      type="button"
      draggable
      aria-expanded={open}
      aria-keyshortcuts="Alt+ArrowUp Alt+ArrowDown"
      data-target={isTarget || undefined}
      className={styles.folder}
      {...events}
      onClick={onFlip}
      onDoubleClick={onRename}
    >
      {signs}
      <span id={folderNameId(id)} data-no-i18n="" className={styles.name}>
        {name}
      </span>
      <UnreadCount count={unread} />
    </button>
  );
}
