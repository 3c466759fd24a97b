/*
 * Lists the saved clips beside the sheet of the selected one, and lets the learner filter, search,
 * move and remove them. The folder filter and the query decide which clips are shown, and the
 * selection is looked up among those at each render. A removal goes through useRemovedClips, whose
 * list of removed clips opens the toast that can undo it.
 */
import { type RefObject, useMemo, useState } from 'react';
import { type Clip, type ClipFilter, filterClips, searchClips } from '../../../../src/clips';
import { SAVED_AT_FIRST } from '../../../../src/settings/allDefaults';
import { Empty, TextField, Toast, VirtualRows } from '../../kit';
import { LensTypeBox } from '../../lens';
import { useClips } from '../../stores/saved';
import { ListAndSheet } from '../ListAndSheet';
import { ClipFolders } from './ClipFolders';
import { ClipRow } from './ClipRow';
import { ClipSheet } from './ClipSheet';
import styles from './ClipsView.module.css';
import { HowToClip } from './HowToClip';
import { useRemovedClips } from './undoRemoval';

const ROW_HEIGHT = 60;

/** Texts from other applications, in folders. */
export function ClipsView({ scroller }: { readonly scroller: RefObject<HTMLDivElement | null> }) {
  const { clips, folders, isRead } = useClips();
  const { removed, remove, bringBack, forget } = useRemovedClips();
  const [chosenFilter, setFilter] = useState<ClipFilter>(SAVED_AT_FIRST.clips);
  const [query, setQuery] = useState('');
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const folderIds = useMemo(() => new Set(folders.map(({ id }) => id)), [folders]);
  const isFolder = chosenFilter !== 'all' && chosenFilter !== 'none';
  // A chosen folder that is no longer in the list counts as 'all'. The choice itself stays in the
  // state, so it applies again if the folder comes back.
  const filter = isFolder && !folderIds.has(chosenFilter) ? 'all' : chosenFilter;
  const isSearching = query.trim() !== '';
  // A search runs over all clips and leaves the filter aside; a query of blanks only is no search.
  const shown = useMemo(
    () => (isSearching ? searchClips(clips, query) : filterClips(clips, filter, folderIds)),
    [clips, query, isSearching, filter, folderIds],
  );
  // Before a choice, or when the chosen clip is not among those shown, the first one stands in.
  // The selected id is kept, so a clip hidden by a search is selected again once the search is
  // cleared. With nothing shown this is undefined, which leads to the empty texts below.
  const clip = shown.find(({ id }) => id === selectedId) ?? shown[0];

  function removeShown(gone: Clip) {
    // Found before the removal, in the list as it was drawn. Of a, b and c, removing b selects c,
    // removing c selects b, and removing an only clip selects nothing.
    const at = shown.findIndex(({ id }) => id === gone.id);
    // The next one, or whoever tidies up would remove the first one by mistake.
    return remove(gone, () => setSelectedId((shown[at + 1] ?? shown[at - 1])?.id ?? null));
  }

  // Until the clips are read, an empty list would look like having none and the instructions would
  // show. The hooks must all stand above this return.
  if (!isRead) return null;
  const head = (
    <div className={styles.head}>
      <LensTypeBox />
      {clips.length > 0 && (
        <TextField
          type="search"
          icon="search"
          label="搜索句子、网页"
          placeholder="搜索句子、网页"
          value={query}
          canClear
          onChange={setQuery}
        />
      )}
      <ClipFolders
        clips={clips}
        folders={folders}
        folderIds={folderIds}
        filter={filter}
        isSearching={isSearching}
        onFilter={(next) => {
          // A query left in place would go on hiding the effect of the new filter.
          setQuery('');
          setFilter(next);
        }}
      />
    </div>
  );
  return (
    <div className={styles.view}>
      <ListAndSheet
        scroller={scroller}
        head={head}
        list={
          clip ? (
            <VirtualRows
              rows={shown}
              label="摘录列表"
              scroller={scroller}
              keyOf={({ id }) => id}
              heightOf={() => ROW_HEIGHT}
              render={(each) => (
                <ClipRow
                  clip={each}
                  isOn={each.id === clip.id}
                  onPick={() => setSelectedId(each.id)}
                />
              )}
            />
          ) : clips.length === 0 ? (
            <HowToClip />
          ) : (
            <Empty
              icon={isSearching ? 'search' : 'folderOpen'}
              text={isSearching ? '没有找到' : '这个文件夹是空的'}
            />
          )
        }
      >
        {clip && <ClipSheet clip={clip} folders={folders} onRemove={() => removeShown(clip)} />}
      </ListAndSheet>
      {removed.length > 0 && (
        <Toast
          text="已删除"
          action={{
            label: '撤销',
            // If the restored clip does not fit the filter or search of the moment, the first
            // shown one is selected in its place.
            run: () => bringBack((first) => setSelectedId(first?.id ?? null)),
          }}
          onClose={forget}
        />
      )}
    </div>
  );
}
