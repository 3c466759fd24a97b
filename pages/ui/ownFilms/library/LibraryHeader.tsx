/*
 * Draws the head of the library: the search field, a menu that opens a folder or files, and a menu
 * of the library's folders. It keeps no state of its own. Typed text goes up through `onSearch`
 * and comes back as `text`, while adding and removing folders goes to the store, whose next state
 * brings the new list.
 */
import type { Bridge } from '../../../../src/bridge/channels';
import { localizeWith } from '../../../../src/i18n';
import { revealInFolderLabel } from '../../../../src/platform/systemWords';
import { DotsMenu, Icon, IconButton, MenuDivider, MenuItem, TextField } from '../../kit';
import type { LocalSession } from '../player/localSession';
import type { LibraryState, LibraryStore } from './libraryStore';
import styles from './MediaLibrary.module.css';

interface LibraryHeaderProps {
  readonly store: LibraryStore;
  readonly state: LibraryState;
  /** There was a result before the scan that runs. */
  readonly isRenewing: boolean;
  /**
   * Opens something to play without adding it to the library; the library's own folders are
   * changed through `store`.
   */
  readonly session: Pick<LocalSession, 'pickFiles' | 'pickFolder'>;
  readonly reveal: Bridge['fs']['reveal'];
  /**
   * Has to be what `onSearch` was last given, or the field won't show what is typed.
   */
  readonly text: string;
  readonly onSearch: (text: string) => void;
}

const MenuLabel = ({ children }: { readonly children: string }) => (
  <span className={styles.menuLabel}>
    {children}
    <Icon name="chev" size={16} />
  </span>
);

export function LibraryHeader(props: LibraryHeaderProps) {
  const { store, state, session, reveal } = props;
  // Until there is a scan the list is empty, and the second menu then has neither folders nor
  // divider, just the item that adds one.
  const roots = state.scan?.roots ?? [];
  return (
    <header className={styles.header}>
      <h1>本地</h1>
      {props.isRenewing && (
        <span role="status" title="正在更新媒体库" className={styles.turning}>
          <Icon name="reload" size={16} />
        </span>
      )}
      <TextField
        type="search"
        label="搜片名"
        placeholder="搜片名"
        icon="search"
        canClear
        className={styles.search}
        value={props.text}
        onChange={props.onSearch}
      />
      <DotsMenu
        label="打开文件夹或文件"
        trigger={<MenuLabel>打开文件夹或文件</MenuLabel>}
        items={(close) => {
          // Closes the menu first and doesn't wait for the result. `pickFolder` and `pickFiles`
          // are handed over detached from their session, so they must not rely on `this`.
          const pick = (run: () => Promise<unknown>) => () => {
            close();
            void run();
          };
          return (
            <>
              <MenuItem icon="folder" onClick={pick(session.pickFolder)}>
                打开文件夹
              </MenuItem>
              <MenuItem icon="video" onClick={pick(session.pickFiles)}>
                打开文件
              </MenuItem>
            </>
          );
        }}
      />
      <DotsMenu
        label="媒体库文件夹"
        trigger={<MenuLabel>媒体库文件夹</MenuLabel>}
        items={(close) => (
          <>
            {roots.map(({ path, name, ok }) => (
              <div key={path} className={styles.root} data-gone={!ok || undefined}>
                <span
                  className={styles.rootName}
                  title={ok ? path : localizeWith('{s}（现在读不到，硬盘没插？）', { s: path })}
                >
                  <span data-no-i18n="">{name}</span>
                </span>
                <IconButton
                  size="small"
                  role="menuitem"
                  icon="folderOpen"
                  label={revealInFolderLabel()}
                  onClick={() => void reveal(path)}
                />
                <IconButton
                  size="small"
                  role="menuitem"
                  icon="close"
                  label="移出媒体库（不删文件）"
                  onClick={() => {
                    // The menu goes before the folder does, so it isn't open while its rows
                    // change. Revealing a folder, by contrast, leaves it open. A folder is removed
                    // by its path, which is also the key of its row.
                    close();
                    void store.remove(path);
                  }}
                />
              </div>
            ))}
            {roots.length > 0 && <MenuDivider />}
            <MenuItem
              icon="plus"
              onClick={() => {
                // Closed at once, whether or not a folder gets added in the end.
                close();
                void store.add();
              }}
            >
              添加媒体库文件夹
            </MenuItem>
          </>
        )}
      />
    </header>
  );
}
