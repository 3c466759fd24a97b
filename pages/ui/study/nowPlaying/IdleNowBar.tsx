/*
 * Draws the bar at the foot of the page while nothing plays. It shows the queue's first waiting
 * item with its cover and titles, or an empty cover place when nothing waits. Play and next both
 * ask the queue for its next item, and previous stays off.
 */
import { CoverThumb, IconButton, PlayPauseButton, StudyText, useObservable } from '../../kit';
import { PlayQueueToggle, type QueueControl } from '../../listening';
import styles from './NowBar.module.css';
import { NowBarFrame, NowTitles } from './NowBarFrame';

/** Nothing plays: what comes first in the queue can begin. */
export function IdleNowBar({ queue }: { readonly queue: QueueControl }) {
  // For an empty queue next[0] is undefined; that one value picks the empty cover and turns off
  // both play and next.
  const next = useObservable(queue.store, (record) => record.next[0]);
  const play = () => void queue.next();
  return (
    <NowBarFrame
      label="播放器"
      track={<span className={styles.rail} />}
      left={
        next ? (
          <>
            <CoverThumb key={next.image} src={next.image} title={next.sourceTitle} size={48} />
            <NowTitles
              title={<StudyText isCut>{next.title}</StudyText>}
              source={<StudyText isCut>{next.sourceTitle}</StudyText>}
            />
          </>
        ) : (
          <span className={styles.noCover} />
        )
      }
      mid={
        <>
          <IconButton label="上一集" icon="prev" iconSize={20} isOff />
          <PlayPauseButton paused disabled={!next} onClick={play} />
          <IconButton label="下一集" icon="next" iconSize={20} isOff={!next} onClick={play} />
        </>
      }
      right={<PlayQueueToggle />}
    />
  );
}
