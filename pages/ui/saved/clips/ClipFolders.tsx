/*
 * Lists the folders as chips that filter the clips, take dropped clips and can be renamed, deleted
 * or added to. The filter belongs to the parent, while this component keeps only which name is
 * being edited and which chip a drag is over. Changes to folders go through attempt with a text
 * for failure, and the new lists come back as props. A search suspends the filter: no chip is on
 * and no folder can be edited.
 */
import { type DragEvent, useState } from 'react';
import {
  CLIP_DRAG_TYPE,
  type Clip,
  type ClipFilter,
  type ClipFolder,
  createClipFolder,
  deleteClipFolder,
  dropFolderOf,
  filterClips,
  LONGEST_FOLDER_NAME,
  renameClipFolder,
} from '../../../../src/clips';
import { localizeWith } from '../../../../src/i18n';
import { IconButton, NameInput } from '../../kit';
import { Chip } from '../Chip';
import styles from './ClipFolders.module.css';
import { useClipActions } from './clipActions';

interface ClipFoldersProps {
  readonly clips: readonly Clip[];
  readonly folders: readonly ClipFolder[];
  /**
   * Passed on to both the counting and the drop rules, so they work from the same set of folders.
   */
  readonly folderIds: ReadonlySet<string>;
  readonly filter: ClipFilter;
  /** No folder narrows the list down meanwhile. */
  readonly isSearching: boolean;
  readonly onFilter: (filter: ClipFilter) => void;
}

/** The folders: to choose one, to drop a clip on, and to change. */
export function ClipFolders(props: ClipFoldersProps) {
  const { clips, folders, folderIds, filter, isSearching, onFilter } = props;
  const { move, attempt } = useClipActions();
  // One value for both fields, so a new folder and a rename cannot be open at once.
  const [naming, setNaming] = useState<'chosen' | 'new' | null>(null);
  /** The folder that a clip is being dragged over. */
  const [target, setTarget] = useState<ClipFilter | null>(null);
  // With the filter on all or none no folder matches, so the buttons for renaming and deleting are
  // absent.
  const chosen = isSearching ? undefined : folders.find(({ id }) => id === filter);

  function dropsOn(onto: ClipFilter) {
    // Only undefined means that nothing can be dropped here, and such a chip gets no drag
    // handlers. The check is strict so that null would still count as a destination.
    const folderId = dropFolderOf(onto, folderIds);
    if (folderId === undefined) return {};
    // During a drag the browser reveals only the types of the data, not the data itself, so this
    // is all that can be checked before the drop.
    const isClip = ({ dataTransfer }: DragEvent) => dataTransfer.types.includes(CLIP_DRAG_TYPE);
    return {
      'data-target': target === onto || undefined,
      onDragOver(event: DragEvent) {
        if (!isClip(event)) return;
        // Browsers refuse a drop unless dragover is cancelled. Returning before this for other
        // data keeps files or text from being accepted.
        event.preventDefault();
        event.dataTransfer.dropEffect = 'move';
        setTarget(onto);
      },
      onDragLeave: () => setTarget(null),
      onDrop(event: DragEvent) {
        // A drop ends the drag without a dragleave, so the highlight has to be cleared here as
        // well.
        setTarget(null);
        if (!isClip(event)) return;
        event.preventDefault();
        // The clip's id can be read only now, in the drop event.
        void move(event.dataTransfer.getData(CLIP_DRAG_TYPE), folderId);
      },
    };
  }

  // Counts come from all clips passed in, whichever filter is on, so choosing one folder does not
  // change the numbers on the others.
  const chip = (id: ClipFilter) => ({
    isOn: !isSearching && filter === id,
    count: filterClips(clips, id, folderIds).length,
    onClick: () => onFilter(id),
    ...dropsOn(id),
  });

  async function create(name: string | null) {
    // The field closes before anything is stored, and null then means that naming was given up.
    setNaming(null);
    if (name === null) return;
    const folder = await attempt('文件夹没建成', () => createClipFolder(name));
    // The new folder becomes the filter only if it was created; after a failure the old filter
    // stays.
    if (folder) onFilter(folder.id);
  }

  function rename(id: string, name: string | null) {
    setNaming(null);
    if (name !== null) void attempt('文件夹没改名', () => renameClipFolder(id, name));
  }

  return (
    // biome-ignore lint/a11y/useSemanticElements: no fields
    <div role="group" aria-label="按文件夹筛选" className={styles.folders}>
      <Chip {...chip('all')}>全部</Chip>
      <Chip {...chip('none')}>未归类</Chip>
      {folders.map(({ id, name }) =>
        naming === 'chosen' && chosen?.id === id ? (
          <span key={id} className={styles.naming}>
            <NameInput
              name={name}
              label="文件夹的新名字"
              maxLength={LONGEST_FOLDER_NAME}
              onDone={(next) => rename(id, next)}
            />
          </span>
        ) : (
          <Chip
            key={id}
            {...chip(id)}
            icon={chosen?.id === id || target === id ? 'folderOpen' : 'folder'}
            onDoubleClick={() => setNaming('chosen')}
          >
            <span data-no-i18n="">{name}</span>
          </Chip>
        ),
      )}
      {naming === 'new' ? (
        <span className={styles.naming}>
          <NameInput
            name=""
            label="新文件夹的名字"
            maxLength={LONGEST_FOLDER_NAME}
            onDone={create}
          />
        </span>
      ) : (
        <IconButton icon="plus" label="新建文件夹" size="small" onClick={() => setNaming('new')} />
      )}
      {chosen && naming === null && (
        <span className={styles.tools}>
          <IconButton
            icon="edit"
            label={localizeWith('给「{s}」改名', { s: chosen.name })}
            title="改名"
            size="small"
            onClick={() => setNaming('chosen')}
          />
          <IconButton
            icon="delete"
            label={localizeWith('删除文件夹「{s}」，里面的句子回到未归类', { s: chosen.name })}
            title="删除文件夹（里面的句子回到未归类）"
            size="small"
            onClick={() => void attempt('文件夹没删掉', () => deleteClipFolder(chosen.id))}
          />
        </span>
      )}
    </div>
  );
}
