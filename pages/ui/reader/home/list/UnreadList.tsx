/*
 * Renders the unread items under headings, with begun items above them. The data comes from the
 * `subscriptions` store, and `homeRows` turns the items into the flat rows that `VirtualRows`
 * draws. Nothing appears until the store is listed. After that there is a start page if both items
 * and sources are missing, a done message if only the items are, or else the list.
 */
import { type RefObject, useMemo } from 'react';
import { keysOf } from '../../../../../src/keys/appKeys';
import { HEADING_HEIGHTS, homeRows, ROW_HEIGHTS } from '../../../items';
import { Button, Empty, useObservable, useToday, VirtualRows } from '../../../kit';
import type { RecSubscribe } from '../../../shows';
import { countUnread } from '../../../stores/reader';
import { useSavedItems, useSavedLinesByItem } from '../../../stores/saved';
import { useReaderTools } from '../../readerTools';
import { ColumnHead, ItemRow } from '../../rows/ItemRow';
import { HomeEmpty } from '../HomeEmpty';
import { NewLinesBanner } from '../NewLinesBanner';
import { ContinueCard } from './ContinueCard';
import styles from './UnreadList.module.css';

interface UnreadListProps {
  readonly scroller: RefObject<HTMLElement | null>;
  readonly recSubscribe: RecSubscribe;
}

/** What nobody has read yet of all subscriptions, and what was begun. */
export function UnreadList({ scroller, recSubscribe }: UnreadListProps) {
  const { subscriptions, attempt } = useReaderTools();
  const isLoaded = useObservable(subscriptions, ({ listed }) => listed);
  const sources = useObservable(subscriptions, (state) => state.sources);
  const items = useObservable(subscriptions, (state) => state.items);
  const continuing = useObservable(subscriptions, (state) => state.continuing);
  const savedLines = useSavedLinesByItem(useSavedItems().lines);
  const today = useToday();
  // The day is a dependency too, so the rows are built again when it changes though the items are
  // the same. A row is either an item or a heading, told apart by `'item' in row`; the prefix `g:`
  // marks the keys of headings.
  const rows = useMemo(() => homeRows(items, today), [items, today]);
  // Must stay below the hooks, since React needs the same hooks in the same order on each render.
  if (!isLoaded) return null;

  // `false` renders nothing, so no empty labelled list is left when nothing was begun.
  const begun = continuing.length > 0 && (
    <ul aria-label="接着听" className={styles.continuing}>
      {continuing.map((item) => (
        <ContinueCard key={item.key} item={item} />
      ))}
    </ul>
  );
  // Both must be empty: with sources but no items everything has been read, which the done message
  // below says instead.
  if (items.length === 0 && sources.length === 0) {
    return (
      <>
        {begun}
        <NewLinesBanner />
        <HomeEmpty
          recSubscribe={recSubscribe}
          onRecs={() => attempt(subscriptions.setLayout('grid'))}
        />
      </>
    );
  }
  const shortcut = keysOf('mark-all-read');
  // Counted from the sources and not from `items`, so it needn't equal the number of rows.
  const unread = countUnread(sources);
  return (
    <>
      {begun}
      <NewLinesBanner />
      {items.length === 0 ? (
        <Empty icon="done" text="都读完了" />
      ) : (
        <>
          <div className={styles.unread}>
            <h2>未读</h2>
            <span className={styles.count}>{unread}</span>
            <Button
              kind="link"
              title={`全部标为已读（${shortcut}）`}
              onClick={() => attempt(subscriptions.markAllRead())}
            >
              全部标为已读
            </Button>
          </div>
          <ColumnHead label="内容" />
          <VirtualRows
            rows={rows}
            label="未读"
            scroller={scroller}
            keyOf={(row) => ('item' in row ? row.item.key : `g:${row.heading}`)}
            heightOf={(row) => ('item' in row ? ROW_HEIGHTS.home : HEADING_HEIGHTS.home)}
            render={(row) =>
              'item' in row ? (
                <ItemRow isHome item={row.item} saved={savedLines.get(row.item.key)?.length ?? 0} />
              ) : (
                <h3 className={styles.group}>{row.heading}</h3>
              )
            }
          />
        </>
      )}
    </>
  );
}
