import { type RefObject, useEffect, useMemo, useState } from 'react';
import {
  type Clip,
  type ClipFilter,
  filterClips,
  removeClips,
  restoreClips,
  searchClips,
} from '../../../../src/clips';
import { Empty, TextField, Toast, VirtualRows } from '../../kit';
import { LensTypeBox } from '../../lens';
import { useClips } from '../../stores/saved';
import { ListAndSheet } from '../ListAndSheet';
import { useSavedTools } from '../savedTools';
import { ClipFolders } from './ClipFolders';
import { ClipRow } from './ClipRow';
import { ClipSheet } from './ClipSheet';
import styles from './ClipsView.module.css';
import { HowToClip } from './HowToClip';

/** So long can a removed clip be brought back. */
const UNDO_MS = 6000;
const ROW_HEIGHT = 60;

/** Texts from other applications, in folders. */
export function ClipsView({ scroller }: { readonly scroller: RefObject<HTMLDivElement | null> }) {
  const { clips, folders, isRead } = useClips();
  const { tell } = useSavedTools();
  const [chosenFilter, setFilter] = useState<ClipFilter>('all');
  const [query, setQuery] = useState('');
  const [selectedId, setSelectedId] = useState<string | null>(null);
  const [removed, setRemoved] = useState<readonly Clip[]>([]);
  const folderIds = useMemo(() => new Set(folders.map(({ id }) => id)), [folders]);
  const isFolder = chosenFilter !== 'all' && chosenFilter !== 'none';
  const filter = isFolder && !folderIds.has(chosenFilter) ? 'all' : chosenFilter;
  const isSearching = query.trim() !== '';
  const shown = useMemo(
    () => (isSearching ? searchClips(clips, query) : filterClips(clips, filter, folderIds)),
    [clips, query, isSearching, filter, folderIds],
  );
  const clip = shown.find(({ id }) => id === selectedId) ?? shown[0];

  useEffect(() => {
    if (removed.length === 0) return;
    const timer = setTimeout(() => setRemoved([]), UNDO_MS);
    return () => clearTimeout(timer);
  }, [removed]);

  async function remove({ id }: Clip) {
    const at = shown.findIndex((each) => each.id === id);
    try {
      const gone = await removeClips([id]);
      // The second press of a double click: the first one's clip can still be brought back.
      if (gone.length === 0) return;
      // The next one, or whoever tidies up would remove the first one by mistake.
      setSelectedId((shown[at + 1] ?? shown[at - 1])?.id ?? null);
      setRemoved(gone);
    } catch (error) {
      console.warn('[Tessaline] 摘录没删掉：', error);
      tell('摘录没删掉');
    }
  }

  async function bringBack() {
    setRemoved([]);
    try {
      await restoreClips(removed);
      setSelectedId(removed[0]?.id ?? null);
    } catch (error) {
      console.warn('[Tessaline] 摘录没恢复：', error);
      tell('没恢复成功，再试一次');
      setRemoved(removed);
    }
  }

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
        {clip && <ClipSheet clip={clip} folders={folders} onRemove={() => remove(clip)} />}
      </ListAndSheet>
      {removed.length > 0 && (
        <Toast
          text="已删除"
          action={{ label: '撤销', run: bringBack }}
          onClose={() => setRemoved([])}
        />
      )}
    </div>
  );
}
