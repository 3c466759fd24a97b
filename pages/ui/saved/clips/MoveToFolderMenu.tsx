/*
 * Offers the folders as radio items, with one more for no folder, and a field that creates a
 * folder and moves the clip there. Each way closes the menu before it stores anything, and
 * failures are told through useClipActions. Nothing here sets state after closing, so the menu may
 * be gone by the time the storing ends.
 */
import { useState } from 'react';
import {
  type Clip,
  type ClipFolder,
  createClipFolder,
  LONGEST_FOLDER_NAME,
} from '../../../../src/clips';
import { MenuDivider, MenuItem, TextField } from '../../kit';
import { useClipActions } from './clipActions';

interface MoveToFolderMenuProps {
  readonly clip: Clip;
  readonly folders: readonly ClipFolder[];
  readonly close: () => void;
}

/** The folders that a clip can lie in, and a new one. */
export function MoveToFolderMenu({ clip, folders, close }: MoveToFolderMenuProps) {
  const { move, attempt } = useClipActions();
  // Null shows the menu item, and a string, even an empty one, shows the field in its place.
  const [name, setName] = useState<string | null>(null);
  // A clip whose folder is not in the list counts as lying in none.
  const current = folders.find(({ id }) => id === clip.folderId)?.id ?? null;
  const moveTo = (folderId: string | null) => () => {
    close();
    void move(clip.id, folderId);
  };
  async function moveToNew(typed: string) {
    // A blank name leaves the menu open for typing on.
    if (!typed.trim()) return;
    close();
    const folder = await attempt('文件夹没建成', () => createClipFolder(typed));
    // A folder that could not be created comes back as null, already reported, and the clip stays
    // where it was.
    if (folder) await move(clip.id, folder.id);
  }
  return (
    <>
      <MenuItem icon="minus" isRadio isOn={current === null} onClick={moveTo(null)}>
        未归类
      </MenuItem>
      {folders.map((folder) => (
        <MenuItem
          key={folder.id}
          icon="folder"
          isRadio
          isOn={current === folder.id}
          onClick={moveTo(folder.id)}
        >
          <span data-no-i18n="">{folder.name}</span>
        </MenuItem>
      ))}
      <MenuDivider />
      {name === null ? (
        <MenuItem icon="plus" onClick={() => setName('')}>
          新建文件夹…
        </MenuItem>
      ) : (
        <TextField
          autoFocus
          label="新文件夹名称"
          placeholder="文件夹名称，回车"
          maxLength={LONGEST_FOLDER_NAME}
          value={name}
          onChange={setName}
          onKeyDown={(event) => {
            // While an input method is composing, Enter confirms its candidate and must not create
            // a folder from a half-typed name.
            if (event.key !== 'Enter' || event.nativeEvent.isComposing) return;
            // Or the same press would open the menu again, whose button gets the focus.
            event.preventDefault();
            void moveToNew(name);
          }}
        />
      )}
    </>
  );
}
