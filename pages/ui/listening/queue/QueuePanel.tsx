/*
 * Shows the open queue as a side panel: a head with totals and switches, then what plays, what
 * comes and what was played. The record comes from the store and the player's own entry from
 * `queue.current`; the two can differ, and the panel reconciles them before it draws. Changes go
 * back through the store, and playing goes through the queue control. The panel closes by setting
 * the shared `isOpen` to false, on Escape, on a press beside it, or on the × of a panel beneath.
 */
import {
  type CSSProperties,
  type ReactNode,
  useEffect,
  useEffectEvent,
  useLayoutEffect,
  useRef,
  useState,
} from 'react';
import { UNFOLDED_AT_FIRST } from '../../../../src/settings/allDefaults';
import { ROW_HEIGHTS } from '../../items';
import {
  Button,
  ConfirmDialog,
  NARROWS_VIEWS,
  type PlayedMedia,
  PlayingMark,
  Switch,
  useEscape,
  useObservable,
  usePausedState,
} from '../../kit';
import { useSavedItems, useSavedLinesByItem } from '../../stores/saved';
import { ComingList } from './ComingList';
import styles from './QueuePanel.module.css';
import { QueueRow } from './QueueRow';
import type { QueueControl } from './queueControl';
import { clearedText } from './queueEdits';
import type { PlayQueueEntry, PlayQueueRecord } from './queueRecord';
import { queueDurationLabel, queueTotals } from './queueTotals';
import type { QueueItems } from './useQueueItem';

/** A press there leaves the queue open: on the players' bars, on menus, on what adds to it. */
const KEEPS_OPEN = '[data-keeps-queue], [popover], dialog';

/** The × of a panel that the queue lies on. It stands over the queue, as if it were the queue's own. */
const CLOSES_PANEL = '[data-closes-panel]';

/**
 * Listens on the document in the capture phase, so it hears a press before the elements below can
 * stop it.
 */
function usePressBeside(panel: React.RefObject<HTMLElement | null>, onPress: () => void) {
  const press = useEffectEvent((event: PointerEvent) => {
    const target = event.target as Element;
    const isOurs =
      panel.current?.contains(target) || target.closest(`${KEEPS_OPEN}, ${CLOSES_PANEL}`);
    // Other buttons leave the queue open, so a context menu can be used beside it.
    if (event.button === 0 && !isOurs) onPress();
  });
  // The × is spared on pointerdown and handled here instead. Stopping the click at the document
  // keeps it from reaching the × itself, so one click closes the queue and leaves the panel
  // beneath open. Closing on pointerdown would remove these listeners before the click came, and
  // both would close.
  const click = useEffectEvent((event: MouseEvent) => {
    if (!(event.target as Element).closest(CLOSES_PANEL)) return;
    event.stopPropagation();
    onPress();
  });
  // The listeners are added once; as effect events they still call the `onPress` of the latest
  // render.
  useEffect(() => {
    document.addEventListener('pointerdown', press, true);
    document.addEventListener('click', click, true);
    return () => {
      // Removal has to name the capture phase too, or the listener would stay.
      document.removeEventListener('pointerdown', press, true);
      document.removeEventListener('click', click, true);
    };
  }, []);
}

interface QueuePanelProps extends QueueItems {
  readonly queue: QueueControl;
}

/** The queue while it is open. */
export function QueueDrawer(props: QueuePanelProps) {
  // The panel is mounted only while open. Its focus handling therefore runs at each opening and
  // closing, and its local state, such as the unfolded history, starts afresh.
  const isOpen = useObservable(props.queue.isOpen);
  return isOpen && <QueuePanel {...props} />;
}

/** What plays, what comes and what was played, to arrange and to jump in. */
function QueuePanel({ queue, ...items }: QueuePanelProps) {
  const { store } = queue;
  const record = useObservable(store);
  const current = useObservable(queue.current);
  const [isClearing, setIsClearing] = useState(false);
  const [hasPlayed, setHasPlayed] = useState(UNFOLDED_AT_FIRST.playedInQueue);
  const panel = useRef<HTMLElement>(null);
  const close = () => queue.isOpen.set(false);
  useEscape(true, close);
  usePressBeside(panel, close);

  // Before it goes: afterwards nobody knows where the focus was.
  useLayoutEffect(() => {
    const before = document.activeElement;
    const own = panel.current;
    // The panel can take focus because of its `tabIndex` of -1. Focusing it without scrolling
    // keeps the page where it was.
    own?.focus({ preventScroll: true });
    return () => {
      // Gives the focus back only if it is still inside. If a press beside the panel has already
      // moved it elsewhere, it stays there.
      if (own?.contains(document.activeElement)) (before as HTMLElement | null)?.focus?.();
    };
  }, []);

  const { now, next } = record;
  // True also when the player is empty: then the queue's own `now` is shown, without a playing
  // mark.
  const isOfQueue = !current || now?.key === current.entry.key;
  // If the player holds x while `now` is a, the row shows x, drawn faint because it isn't the
  // queue's.
  const playing = isOfQueue ? now : current.entry;
  // It may be in the player again.
  const played = record.played.filter(({ key }) => key !== playing?.key);
  function play(entry: PlayQueueEntry) {
    // The row of what is already in the player pauses or resumes it and doesn't start it again.
    if (entry.key === current?.entry.key) queue.toggleCurrent();
    else void queue.play(entry);
  }
  const savedLines = useSavedLinesByItem(useSavedItems().lines);
  // For the rows to come and those played. The playing row is given its props one by one, without
  // `onRemove`, so it has no remove button. Store methods are handed over bare here, so they
  // mustn't rely on `this`.
  const rowProps = { ...items, savedLines, onPlay: play, onRemove: store.remove };

  return (
    <aside
      ref={panel}
      {...NARROWS_VIEWS}
      aria-label="播放列表"
      tabIndex={-1}
      className={styles.panel}
      style={{ '--row': `${ROW_HEIGHTS.queue}px` } as CSSProperties}
    >
      <Head
        record={record}
        onClear={() => setIsClearing(true)}
        onAutoNext={() => store.setAutoNext(!record.autoNext)}
        onPrepAhead={() => store.setPrepAhead(!record.prepAhead)}
      />
      <div className={styles.lists} data-scroller="">
        {playing && (
          <Section title="正在播放">
            <ul>
              <QueueRow
                {...items}
                savedLines={savedLines}
                entry={playing}
                isCurrent
                isFaint={!isOfQueue}
                mark={current && <PlayingNow media={current.media} />}
                onPlay={play}
              />
            </ul>
          </Section>
        )}
        {next.length > 0 && (
          <Section title="接下来">
            <ComingList {...rowProps} entries={next} onMove={store.move} />
          </Section>
        )}
        {!now && next.length === 0 && <p className={styles.empty}>从单集右键或「＋」加进来</p>}
        {played.length > 0 && (
          <Section
            title="放过的"
            action={
              <Button
                kind="link"
                aria-expanded={hasPlayed}
                onClick={() => setHasPlayed(!hasPlayed)}
              >
                {hasPlayed ? '收起' : '展开'}
              </Button>
            }
          >
            {hasPlayed && (
              <ul>
                {played.map((entry) => (
                  <QueueRow key={entry.key} {...rowProps} entry={entry} isFaint />
                ))}
              </ul>
            )}
          </Section>
        )}
      </div>
      {isClearing && (
        <ConfirmDialog
          title="清空播放列表？"
          confirmLabel="清空"
          isDanger
          onCancel={() => setIsClearing(false)}
          onConfirm={() => {
            // Clears the history as well as what waits, which is why the head offers the button
            // even when only played entries are left.
            store.clear();
            setIsClearing(false);
          }}
        >
          {clearedText(record)}
        </ConfirmDialog>
      )}
    </aside>
  );
}

/**
 * A component of its own, so that the hook runs only when there is media, and a pause redraws just
 * the mark.
 */
function PlayingNow({ media }: { readonly media: PlayedMedia }) {
  const isPaused = usePausedState(media);
  return !isPaused && <PlayingMark />;
}

interface HeadProps {
  readonly record: PlayQueueRecord;
  readonly onClear: () => void;
  readonly onAutoNext: () => void;
  readonly onPrepAhead: () => void;
}

function Head({ record, onClear, onAutoNext, onPrepAhead }: HeadProps) {
  const { count, seconds } = queueTotals(record);
  // The duration is left out when no seconds are known. Three entries of 3660 seconds in all read
  // "3 集 · 约 1 小时 1 分"; with 0 seconds only "3 集" remains.
  const totals = [`${count} 集`, ...(seconds > 0 ? [queueDurationLabel(seconds)] : [])];
  return (
    <header className={styles.head}>
      <div className={styles.titles}>
        <h2>播放列表</h2>
        {count > 0 && <span>{totals.join(' · ')}</span>}
        {(count > 0 || record.played.length > 0) && (
          <Button kind="quiet" size="small" onClick={onClear}>
            清空
          </Button>
        )}
      </div>
      <div className={styles.switch}>
        放完自动下一集
        <Switch label="放完自动下一集" isOn={record.autoNext} onFlip={onAutoNext} />
      </div>
      <div className={styles.switch}>
        提前转写下一集
        <Switch label="提前转写下一集" isOn={record.prepAhead} onFlip={onPrepAhead} />
      </div>
    </header>
  );
}

interface SectionProps {
  readonly title: string;
  /**
   * Stands inside the heading, beside the title, as the fold button of the history does.
   */
  readonly action?: ReactNode;
  readonly children: ReactNode;
}

const Section = ({ title, action, children }: SectionProps) => (
  <section aria-label={title}>
    <h3 className={styles.heading}>
      {title}
      {action}
    </h3>
    {children}
  </section>
);
