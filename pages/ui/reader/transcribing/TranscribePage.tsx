/*
 * Plays an episode while it is transcribed and hands over to studying once the stored item says it
 * is done. The item is polled from the reader, while progress arrives through a subscription, so
 * the two can disagree for a moment. The first item read starts playback, and a later one that is
 * done triggers the handover. Below that, the card, the mark chips, the side panel and the keys
 * share one way to add a mark and one way to seek.
 */
import { useEffect, useEffectEvent, useState } from 'react';
import type { PrepProgress, StoredItem } from '../../../../src/reader/records';
import type { PageView } from '../../frame';
import { episodeState, numberedTitle, useFeedLang } from '../../items';
import {
  IconButton,
  PANEL_WIDTHS_STYLE,
  PageBar,
  SidebarToggle,
  StudyText,
  useEscape,
  useObservable,
} from '../../kit';
import { useNowPlaying, usePlayerSecond } from '../../listening';
import { addTimeMark, isMarkedAt, useTimeMarks } from '../../stores/reader';
import { useReaderTools } from '../readerTools';
import { useKeysWhileTranscribing } from './keysWhileTranscribing';
import { MarkChips, PanelSketch } from './MarkedMoments';
import { TranscribeCard } from './TranscribeCard';
import styles from './TranscribePage.module.css';

interface TranscribePageProps extends Pick<PageView, 'lights' | 'sidebar'> {
  readonly itemKey: string;
  readonly onBack: () => void;
}

const POLL_MS = 2000;

/** The stored item, read again and again. What was read last stays when that fails. */
function useItem(itemKey: string): StoredItem | null {
  // A read that finds nothing leaves the item as it was, just as a failed one does, so the page
  // does not go blank between polls.
  const { reader } = useReaderTools();
  const [item, setItem] = useState<StoredItem | null>(null);
  useEffect(() => {
    const read = () =>
      reader.item(itemKey).then(
        (stored) => stored && setItem(stored),
        (error) => console.warn('[Tessaline] 转写的这一集读不到：', error),
      );
    // The interval first fires after a full period, so without this read the page would stay empty
    // for two seconds.
    void read();
    const timer = setInterval(read, POLL_MS);
    return () => clearInterval(timer);
  }, [reader, itemKey]);
  return item;
}

/** Lets an episode be heard, and moments be marked in it, while its lines are written down. */
export function TranscribePage({ itemKey, lights, sidebar, onBack }: TranscribePageProps) {
  const { player, subscriptions, study } = useReaderTools();
  const item = useItem(itemKey);
  const live = useObservable(subscriptions, ({ progress }) => progress.get(itemKey));
  useEscape(true, onBack);

  // As an effect event it sees the latest item without being a dependency of the effect that calls
  // it.
  const begin = useEffectEvent(() => {
    if (item) player.play(item);
  });
  // The effect depends on this boolean and not on the item, which a poll may replace every two
  // seconds. Otherwise each new object would call play again.
  const isThere = item !== null;
  useEffect(() => {
    if (isThere) begin();
  }, [isThere]);

  // This goes by the stored state alone, so the handover does not wait for the live progress to
  // clear. The boolean keeps later polls from repeating it.
  const isDone = item !== null && episodeState(item) === 'done';
  const hand = useEffectEvent(() => study(itemKey));
  useEffect(() => {
    if (isDone) hand();
  }, [isDone]);

  return (
    <div className={styles.page}>
      <PageBar
        even
        lights={lights}
        left={
          <>
            {sidebar && !sidebar.isOn && <SidebarToggle onToggle={sidebar.toggle} />}
            <IconButton label="回到列表" title="回到列表（Esc）" icon="back" onClick={onBack} />
          </>
        }
        centre={item && <Titles item={item} />}
        right={
          <>
            <IconButton isOff label="在文稿里搜索" title="转写完才能用" icon="search" />
            <IconButton isOff label="外观" title="转写完才能用" icon="letterCase" />
          </>
        }
      />
      {item && <Transcribing item={item} live={live} />}
    </div>
  );
}

function Titles({ item }: { readonly item: StoredItem }) {
  const { sourceTitle } = item;
  const lang = useFeedLang(item.language);
  return (
    <div className={styles.titles}>
      <StudyText isCut lang={lang} className={styles.title}>
        {numberedTitle(item)}
      </StudyText>
      <StudyText isCut lang={lang} className={styles.source}>
        {sourceTitle}
      </StudyText>
    </div>
  );
}

interface TranscribingProps {
  readonly item: StoredItem;
  readonly live: PrepProgress | undefined;
}

function Transcribing({ item, live }: TranscribingProps) {
  const { player, attempt } = useReaderTools();
  const { item: heard } = useNowPlaying(player);
  const isHeard = heard?.key === item.key;
  // While something else is playing, the item's stored position stands in for the player's.
  const second = usePlayerSecond(player, isHeard) ?? item.positionSec;
  const marks = useTimeMarks(item.key);
  const isMarked = isMarkedAt(marks, second * 1000);

  // The player's time is read at the moment of the press, not taken from the rendered second.
  // Marks are whole milliseconds: 12.3456 s becomes 12346.
  const addMark = () =>
    attempt(
      addTimeMark(item.key, Math.round((isHeard ? player.time.get() : item.positionSec) * 1000)),
    );
  useKeysWhileTranscribing({ player, addMark });

  function seek(ms: number) {
    // Something else may have followed it meanwhile.
    if (!isHeard) player.play(item);
    // Marks hold milliseconds and the player takes seconds, so 90500 becomes 90.5. This must come
    // after play, or the jump would hit whatever was on before.
    player.seek(ms / 1000);
  }
  return (
    <div className={styles.columns} style={PANEL_WIDTHS_STYLE}>
      <section aria-label="转写" className={styles.main}>
        <TranscribeCard item={item} live={live} />
        <MarkChips marks={marks} isMarked={isMarked} onMark={addMark} onSeek={seek} />
      </section>
      <PanelSketch item={item} live={live} marks={marks} onSeek={seek} />
    </div>
  );
}
