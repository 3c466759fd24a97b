/*
 * Offers a new folder and the choice of a sort order, both written through `change` as an update
 * of the latest layout. A new folder is added at once under a ready name, then handed to `onNew`
 * to be renamed in place.
 */
import { DotsMenu, MenuDivider, MenuItem } from '../kit';
import {
  addFolder,
  newFolderId,
  SIDEBAR_SORTS,
  type SidebarLayoutStore,
  type SidebarSort,
} from '../stores/folders';
import { newFolderName } from './TreeMenu';

interface OrganizeMenuProps {
  /**
   * Compared with the keys of `SIDEBAR_SORTS`; a value that is not among them leaves no item
   * marked.
   */
  readonly sort: string;
  readonly change: SidebarLayoutStore['change'];
  /** A new folder waits for its name. */
  readonly onNew: (folder: string) => void;
}

export const OrganizeMenu = ({ sort, change, onNew }: OrganizeMenuProps) => (
  <DotsMenu
    label="整理订阅"
    title="新建文件夹、排序"
    size="small"
    items={(close) => (
      <>
        <MenuItem
          icon="folderNew"
          onClick={() => {
            close();
            // Made outside the update, since `onNew` needs the same id.
            const id = newFolderId();
            change((layout) => addFolder(layout, newFolderName(), id));
            onNew(id);
          }}
        >
          新建文件夹
        </MenuItem>
        <MenuDivider />
        {(Object.keys(SIDEBAR_SORTS) as SidebarSort[]).map((each) => (
          <MenuItem
            key={each}
            isOn={each === sort}
            isRadio
            onClick={() => {
              close();
              change((layout) => ({ ...layout, sort: each }));
            }}
          >
            {SIDEBAR_SORTS[each]}
          </MenuItem>
        ))}
      </>
    )}
  />
);
