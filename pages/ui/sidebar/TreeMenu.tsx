/*
 * Fills the context menu of a row: a source can be moved into, between or out of folders, a folder
 * renamed or removed. Choices close the menu first and then either update the layout by `change`
 * or ask the parent to start naming. The row's type decides which set of items is drawn. The
 * default folder name is shared with the organize menu.
 */
import { localize, localizeWith } from '../../../src/i18n';
import type { ReaderSource } from '../../../src/reader/records';
import { ContextMenu, MenuItem } from '../kit';
import {
  addFolder,
  folderOf,
  moveSource,
  newFolderId,
  removeFolder,
  type SidebarLayout,
  type SidebarLayoutStore,
} from '../stores/folders';

/** Kept as it is: from then on it is the learner's own name. */
export const newFolderName = () => localize('新文件夹');

/** A row of the tree: a source's key, or a folder's id. */
export interface TreeItem {
  readonly type: 'source' | 'folder';
  /**
   * Unique only together with `type`, as keys and folder ids come from different sets.
   */
  readonly id: string;
}

interface TreeMenuProps {
  readonly item: TreeItem;
  /** Where it was asked for, in window pixels. */
  readonly x: number;
  readonly y: number;
  readonly sources: readonly ReaderSource[];
  readonly layout: SidebarLayout;
  readonly change: SidebarLayoutStore['change'];
  readonly onNaming: (folder: string) => void;
  readonly onClose: () => void;
}

/** What can be done with a row, without dragging it. */
export function TreeMenu({ item, x, y, onClose, ...props }: TreeMenuProps) {
  const { sources, layout, change, onNaming } = props;
  const { type, id } = item;
  // Wraps an action into a click handler, so that no item can forget to close the menu.
  const run = (act: () => void) => () => {
    onClose();
    act();
  };
  // Null as the folder means outside of all folders. The last null names no row to stand before,
  // the same as a drop on a folder's head.
  const moveTo = (folder: string | null) =>
    run(() => change((now) => moveSource(now, sources, id, folder, null)));
  // Null for a source outside of folders, which hides the item for moving out. Otherwise the
  // source's own folder is left out of the list of targets: with folders a, b and c and the source
  // in b, a and c are offered.
  const own = folderOf(layout, id);

  function moveToNew() {
    // One id for three uses: adding the folder, moving the source into it, and naming it.
    const folder = newFolderId();
    // Adding and moving are one update, so no layout is stored in which the new folder is still
    // without its source. Naming comes after it, when the folder has a row to show the field in.
    change((now) => moveSource(addFolder(now, newFolderName(), folder), sources, id, folder, null));
    onNaming(folder);
  }

  return (
    <ContextMenu
      pointX={x}
      pointY={y}
      label={type === 'source' ? '订阅' : '文件夹'}
      onClose={onClose}
      items={() =>
        type === 'source' ? (
          <>
            {layout.folders.map(
              (folder) =>
                folder.id !== own && (
                  <MenuItem key={folder.id} icon="folder" onClick={moveTo(folder.id)}>
                    {localizeWith('移到「{s}」', { s: folder.name })}
                  </MenuItem>
                ),
            )}
            {own !== null && (
              <MenuItem icon="up" onClick={moveTo(null)}>
                移出文件夹
              </MenuItem>
            )}
            <MenuItem icon="folderNew" onClick={run(moveToNew)}>
              新建文件夹并移入
            </MenuItem>
          </>
        ) : (
          <>
            <MenuItem icon="pageEdit" onClick={run(() => onNaming(id))}>
              重命名
            </MenuItem>
            <MenuItem
              icon="delete"
              title="里面的订阅放回外面，不会退订"
              onClick={run(() => change((now) => removeFolder(now, id)))}
            >
              删除文件夹（订阅保留）
            </MenuItem>
          </>
        )
      }
    />
  );
}
