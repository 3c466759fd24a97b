/*
 * Draws the bar for an item that the podcast player has outside the study page. The item and its
 * playing state are read once at the top, while the progress line and the clock read the time in
 * components of their own. Previous and next go through the queue, whereas play, seeking and
 * closing go to the player. Speed and volume act on the player's audio element and share one popup
 * state.
 */
import { useCallback, useSyncExternalStore } from 'react';
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { localizeWith } from '../../../../src/i18n';
import { keysOf } from '../../../../src/keys/appKeys';
import { itemImageOf } from '../../items';
import {
  CoverThumb,
  DotsMenu,
  Icon,
  IconButton,
  MenuItem,
  PlayPauseButton,
  StudyText,
  useObservable,
  useSpaceToggle,
} from '../../kit';
import {
  type PlayedItem,
  PlayQueueToggle,
  type PodcastPlayer,
  type QueueControl,
  usePlayerSecond,
} from '../../listening';
import { isPreview } from '../../stores/reader';
import { BLOCKED_HOST_TEXT, isBlockedFeedHost } from '../../subscriptions';
import { CoverButton } from '../controls/CoverButton';
import { SpeedControl } from '../controls/SpeedControl';
import { usePopup } from '../controls/usePopup';
import { VolumeControl } from '../controls/VolumeControl';
import { ProgressBar } from '../progress/ProgressBar';
import styles from './NowBar.module.css';
import { NowBarFrame, NowTime, NowTitles } from './NowBarFrame';

interface OnlineNowBarProps {
  readonly player: PodcastPlayer;
  readonly queue: QueueControl;
  /** Leads to the item's own page. */
  readonly onOpen: ((item: PlayedItem) => void) | undefined;
}

/** What is heard outside the study page. */
export function OnlineNowBar({ player, queue, onOpen }: OnlineNowBarProps) {
  // A waiting player counts as not paused below, so the button doesn't fall back to its paused
  // look; failed swaps the clock for the problem text.
  const { item, playing, waiting, failed, duration } = useObservable(player.status);
  const hasPrevious = useObservable(queue.store, ({ played }) => played.length > 0);
  const hasNext = useObservable(queue.store, ({ next }) => next.length > 0);
  const popup = usePopup<'speed' | 'volume'>();
  useSpaceToggle(player.toggle);
  // Has to stay below the hooks: React needs the same hooks at each render, with or without an
  // item.
  if (!item) return null;
  const { title, sourceTitle } = item;
  const image = itemImageOf(item);
  // An item with a book, or one whose key is no preview, has a page to lead to; without that, or
  // without onOpen, the cover is a plain picture.
  const hasPage = item.bookId !== undefined || !isPreview(item.key);
  return (
    <NowBarFrame
      label="正在播放"
      track={<PlayerProgress player={player} duration={duration} />}
      left={
        <>
          {onOpen && hasPage ? (
            <CoverButton
              key={image}
              src={image}
              title={sourceTitle || title}
              label={localizeWith('打开播放详情：{s}', { s: title })}
              isUp
              onClick={() => onOpen(item)}
            />
          ) : (
            <CoverThumb key={image} src={image} title={sourceTitle || title} size={48} />
          )}
          <NowTitles
            title={<StudyText isCut>{title}</StudyText>}
            source={<StudyText isCut>{sourceTitle}</StudyText>}
          />
        </>
      }
      mid={
        <>
          <IconButton
            label="上一集"
            icon="prev"
            iconSize={20}
            isOff={!hasPrevious}
            onClick={() => void queue.previous()}
          />
          <PlayPauseButton
            paused={!playing && !waiting}
            isWaiting={waiting}
            shortcut={keysOf('play')}
            onClick={player.toggle}
          />
          <IconButton
            label="下一集"
            icon="next"
            iconSize={20}
            isOff={!hasNext}
            onClick={() => void queue.next()}
          />
        </>
      }
      right={
        <>
          {failed ? (
            <PlayerProblem item={item} />
          ) : (
            <PlayerClock player={player} duration={duration} />
          )}
          <AudioSpeed audio={player.audio} popup={popup} />
          <VolumeControl media={player.audio} {...popup.propsOf('volume')} />
          <PlayQueueToggle />
          <MoreButton onClose={player.close} />
        </>
      }
    />
  );
}

interface TimedProps {
  readonly player: PodcastPlayer;
  readonly duration: number | null;
}

/** These two follow the clock, so the rest of the bar need not. */
function PlayerProgress({ player, duration }: TimedProps) {
  // The player counts in seconds and the progress bar in milliseconds: 90.5 becomes 90500, and a
  // seek to 30000 goes back as 30. An unknown duration is passed as 0.
  const seconds = useObservable(player.time);
  return (
    <ProgressBar
      nowMs={seconds * 1000}
      durationMs={(duration ?? 0) * 1000}
      onSeek={(ms) => player.seek(ms / 1000)}
    />
  );
}

function PlayerClock({ player, duration }: TimedProps) {
  const seconds = usePlayerSecond(player) ?? 0;
  // Null and 0 both give --:--, so no total is shown before a length is known.
  const total = duration ? formatDuration(duration) : '--:--';
  return <NowTime>{`${formatDuration(seconds)} / ${total}`}</NowTime>;
}

function PlayerProblem({ item }: { readonly item: PlayedItem }) {
  // The audio address decides the wording: a blocked host gets its own text and an explanation in
  // the title, any other failure just the general text.
  const isBlocked = isBlockedFeedHost(item.audioUrl);
  return (
    <span role="alert" className={styles.problem} title={isBlocked ? BLOCKED_HOST_TEXT : undefined}>
      <Icon name="failed" size={16} />
      {isBlocked ? '服务器连不上' : '放不了'}
    </span>
  );
}

function AudioSpeed({
  audio,
  popup,
}: {
  readonly audio: HTMLAudioElement;
  readonly popup: ReturnType<typeof usePopup<'speed' | 'volume'>>;
}) {
  // Stays the same function while audio is the same; useSyncExternalStore subscribes afresh
  // whenever it gets a new one, which would otherwise be at each render.
  const subscribe = useCallback(
    (listener: () => void) => {
      audio.addEventListener('ratechange', listener);
      return () => audio.removeEventListener('ratechange', listener);
    },
    [audio],
  );
  // The element itself holds the speed, so a change made elsewhere shows here too once ratechange
  // fires.
  const speed = useSyncExternalStore(subscribe, () => audio.playbackRate);

  function set(value: number, isFinal: boolean) {
    // The next item begins with this one.
    if (isFinal) audio.defaultPlaybackRate = value;
    // Takes effect at once, also during a slide. Loading a new source resets playbackRate to
    // defaultPlaybackRate, which is why just a final value is stored there.
    audio.playbackRate = value;
  }
  return (
    <SpeedControl
      hasIcon={false}
      selected={speed}
      onPick={(value) => {
        set(value, true);
        popup.close();
      }}
      onSlide={set}
      {...popup.propsOf('speed')}
    />
  );
}

/** Ends what plays. */
export const MoreButton = ({ onClose }: { readonly onClose: () => void }) => (
  <DotsMenu
    label="更多"
    items={(close) => (
      <MenuItem
        icon="close"
        onClick={() => {
          // The menu goes first, as onClose may take away the bar it belongs to.
          close();
          onClose();
        }}
      >
        关闭
      </MenuItem>
    )}
  />
);
