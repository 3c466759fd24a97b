/*
 * Shows one subscription from its header down to a virtual list of its items. The items pass
 * through `shownInList` for the filter and then `showRows`, which mixes headings with item rows.
 * The same filtered list goes to the header, so adding all to the queue matches what is on screen.
 * The filter lives in state for drawing and in `memory` for the next time the list is mounted.
 */
import { type RefObject, useMemo, useState } from 'react';
import { miniPlayerLabel } from '../../../../src/platform/systemWords';
import type { ReaderItem, ReaderSource } from '../../../../src/reader/records';
import { langPackOf } from '../../../../src/settings/languagesToStudy';
import { HEADING_HEIGHTS, ROW_HEIGHTS, showRows } from '../../items';
import {
  Empty,
  HelpMark,
  PillTabs,
  useObservable,
  useStudyLang,
  useToday,
  VirtualRows,
} from '../../kit';
import { KIND_TEXTS } from '../../shows';
import { useSavedItems, useSavedLinesByItem } from '../../stores/saved';
import type { HomeMemory } from '../home/homeMemory';
import { LayoutSwitch } from '../home/LayoutSwitch';
import { useReaderTools } from '../readerTools';
import { ColumnHead, ItemRow } from '../rows/ItemRow';
import { EpisodeRow } from './EpisodeRow';
import { type EpisodeFilter, FILTER_NAMES, shownInList } from './filtersAndOrder';
import styles from './Subscription.module.css';
import { SubscriptionHeader } from './SubscriptionHeader';
import { VideoRow } from './VideoRow';

/**
 * `memory` is a mutable holder owned outside, so the filter outlives this component. `scroller` is
 * the element that scrolls around the list; the virtual rows work with it rather than with a
 * scroll area of their own.
 */
interface SubscriptionListProps {
  readonly source: ReaderSource;
  readonly memory: HomeMemory;
  readonly scroller: RefObject<HTMLElement | null>;
}

/** One subscription with everything that is in it. */
export function SubscriptionList({ source, memory, scroller }: SubscriptionListProps) {
  const { subscriptions, attempt } = useReaderTools();
  const items = useObservable(subscriptions, (state) => state.items);
  // Maps an item key to its saved lines. It serves both the 有收藏 filter and the counts on the rows,
  // so the two cannot disagree.
  const savedLines = useSavedLinesByItem(useSavedItems().lines);
  // Memory is read only as the initial value; a later change to it from elsewhere does not redraw
  // this list.
  const [filter, setFilter] = useState(memory.current.filter);
  const { kind, total } = source;
  const { noun } = KIND_TEXTS[kind];
  // Saved lines are a dependency because saving or removing a line can move an item in or out of
  // the saved filter. With the filter at all, the result is the very array of `items`.
  const shown = useMemo(
    () => shownInList(items, filter, ({ key }) => savedLines.has(key)),
    [items, filter, savedLines],
  );
  const today = useToday();
  // The day is a dependency as well, so the rows are built anew when it changes even if no item
  // did.
  const rows = useMemo(() => showRows(kind, shown, today), [shown, kind, today]);

  // The item's own kind picks the row, not the kind of the source. Videos are given no count of
  // saved lines, and an item without any counts as 0.
  function renderItem(item: ReaderItem) {
    if (item.kind === 'video') return <VideoRow item={item} />;
    const saved = savedLines.get(item.key)?.length ?? 0;
    return item.kind === 'episode' ? (
      <EpisodeRow item={item} saved={saved} />
    ) : (
      <ItemRow item={item} saved={saved} />
    );
  }
  return (
    <>
      <SubscriptionHeader source={source} items={items} shown={shown} />
      <div className={styles.bar}>
        {kind === 'youtube' ? (
          <VideoCount total={total} />
        ) : (
          <PillTabs<EpisodeFilter>
            role="group"
            label="筛选单集"
            items={[
              {
                id: 'all',
                label: (
                  <>
                    <span>{FILTER_NAMES.all}</span> {total}
                  </>
                ),
              },
              { id: 'fresh', label: FILTER_NAMES.fresh },
              { id: 'saved', label: FILTER_NAMES.saved },
            ]}
            value={filter}
            onSelect={(next) => {
              // Writing to memory does not cause a render; the state set next does. Both are
              // needed, one for now and one for the next mount.
              memory.current.filter = next;
              setFilter(next);
            }}
          />
        )}
        <LayoutSwitch layout="list" onPick={(layout) => attempt(subscriptions.setLayout(layout))} />
      </div>
      {kind === 'site' && (
        <ColumnHead label={noun}>{` ${filter === 'all' ? total : shown.length}`}</ColumnHead>
      )}
      {shown.length === 0 && filter !== 'all' && (
        <Empty
          icon={filter === 'fresh' ? 'done' : 'unsaved'}
          text={filter === 'fresh' ? '都学过了' : `还没有收过句子的${noun}`}
        />
      )}
      <VirtualRows
        rows={rows}
        label={noun}
        scroller={scroller}
        keyOf={(row) => ('item' in row ? row.item.key : `g:${row.heading}`)}
        heightOf={(row) =>
          'item' in row ? ROW_HEIGHTS.subscription[kind] : HEADING_HEIGHTS.subscription
        }
        render={(row) =>
          'item' in row ? renderItem(row.item) : <h2 className={styles.group}>{row.heading}</h2>
        }
      />
    </>
  );
}

/**
 * Takes the place of the filter tabs for a channel. The help text names the language being studied
 * and the platform's word for the mini player, so both are looked up at render time.
 */
function VideoCount({ total }: { readonly total: number }) {
  const { label } = langPackOf(useStudyLang());
  const mini = miniPlayerLabel();
  return (
    <p className={styles.videos}>
      <span>视频</span> {total}
      <HelpMark
        label="视频为什么不能下载"
        text={`有没有${label}字幕，打开视频才知道：打开时才拿字幕，不提前准备。只能在窗口里看，收起窗口或换到${mini}时会暂停，也不能下载。`}
      />
    </p>
  );
}
