/*
 * Draws the bar for a study that goes on while another page is shown. The parked study gives the
 * item, the media and the ways back or out, while the study session gives the lines, the speed and
 * the repeat state. Playing and pausing act on the media directly, but replay, steps between lines
 * and speed are emitted to the session. The clock and the current line are components of their
 * own, which read what changes as the media plays.
 */
import { formatDuration } from '../../../../src/core/minutesAndSeconds';
import { localizeWith } from '../../../../src/i18n';
import { keysOf } from '../../../../src/keys/appKeys';
import { episodeNumberOf, itemImageOf } from '../../items';
import {
  IconButton,
  type PlayedMedia,
  PlayPauseButton,
  StudyText,
  togglePlayback,
  useMediaTime,
  usePausedState,
  useSpaceToggle,
} from '../../kit';
import { type PlayedItem, PlayQueueToggle } from '../../listening';
import { useStudy, useStudyState } from '../../session';
import { CoverButton } from '../controls/CoverButton';
import { RepeatControl } from '../controls/RepeatControl';
import { SpeedControl } from '../controls/SpeedControl';
import { useLineStar } from '../controls/useLineStar';
import { usePopup } from '../controls/usePopup';
import { VolumeControl } from '../controls/VolumeControl';
import { useAvailability } from '../controls/whatControlsCanDo';
import { EpisodeProgress } from '../progress/EpisodeProgress';
import styles from './NowBar.module.css';
import { NowBarFrame, NowTime, NowTitles } from './NowBarFrame';
import { MoreButton } from './OnlineNowBar';

/** A study that goes on while other pages are shown. */
export interface ParkedStudy {
  /**
   * A Pick, so that whoever parks a study needs to give just these five fields of a played item.
   */
  readonly item: Pick<PlayedItem, 'key' | 'title' | 'sourceTitle' | 'imageUrl' | 'sourceImage'>;
  /**
   * The clock, the progress line, the volume and the play button all work on this one object.
   */
  readonly media: PlayedMedia;
  /** Leads back to the study page. */
  open(): void;
  /** Ends the study. */
  close(): void;
}

interface StudyNowBarProps {
  readonly parked: ParkedStudy;
  /** The progress line shows where casual speech and saved lines are. */
  readonly hasMarks: boolean;
}

export function StudyNowBar({ parked, hasMarks }: StudyNowBarProps) {
  const { emit } = useStudy();
  const { item, media, open, close } = parked;
  const toggles = useStudyState((state) => state.toggles);
  const repeat = useStudyState((state) => state.repeat);
  const speed = useStudyState((state) => state.speed);
  const hasNoCues = useStudyState(({ list }) => list.cues.length === 0);
  const isPaused = usePausedState(media);
  const popup = usePopup<'repeat' | 'speed' | 'volume'>();
  // Space does what the play button does, on the same media.
  useSpaceToggle(() => togglePlayback(media));
  // Its answers are used in two ways: noSentences turns off replay and the steps between lines,
  // while noStudy takes away the repeat and speed controls altogether.
  const can = useAvailability(false, hasNoCues);
  const lineStar = useLineStar(can);
  const image = itemImageOf(item);

  return (
    <NowBarFrame
      label="正在学"
      track={<EpisodeProgress media={media} hasMarks={hasMarks} />}
      left={
        <>
          <CoverButton
            key={image}
            src={image}
            title={item.sourceTitle || item.title}
            label={localizeWith('展开学习页：{s}', { s: item.title })}
            isUp
            onClick={open}
          />
          <button
            type="button"
            aria-label="回到正在学的这句"
            className={styles.line}
            onClick={open}
          >
            <CurrentLine item={item} />
          </button>
          <IconButton {...lineStar} isOn={undefined} />
        </>
      }
      mid={
        <>
          <IconButton
            label="重听这句"
            icon="replay"
            isOff={can.noSentences}
            onClick={() => emit.control('replay')}
          />
          <IconButton
            label="上一句"
            icon="prev"
            iconSize={20}
            isOff={can.noSentences}
            onClick={() => emit.control('prev')}
          />
          <PlayPauseButton
            paused={isPaused}
            shortcut={keysOf('play')}
            onClick={() => togglePlayback(media)}
          />
          <IconButton
            label="下一句"
            icon="next"
            iconSize={20}
            isOff={can.noSentences}
            onClick={() => emit.control('next')}
          />
          {!can.noStudy && (
            <RepeatControl
              isOn={toggles.repeat === true}
              count={repeat.count}
              isAutoPaused={toggles.autoPause === true}
              hasText={false}
              {...popup.propsOf('repeat')}
            />
          )}
        </>
      }
      right={
        <>
          <StudyClock media={media} />
          {!can.noStudy && (
            <SpeedControl
              hasIcon={false}
              selected={speed}
              onPick={(value) => {
                // A pick is final, hence true; during a slide emit.speed gets its arguments from
                // the control itself.
                emit.speed(value, true);
                popup.close();
              }}
              onSlide={emit.speed}
              {...popup.propsOf('speed')}
            />
          )}
          <VolumeControl media={media} {...popup.propsOf('volume')} />
          <PlayQueueToggle />
          <MoreButton onClose={close} />
        </>
      }
    />
  );
}

function CurrentLine({ item }: Pick<ParkedStudy, 'item'>) {
  // A masked list must not give its text away here, so the title falls back to the item's. The
  // same happens when no line is current: with active at -1, cues[-1] is undefined.
  const text = useStudyState(({ list }) =>
    list.masked ? undefined : list.cues[list.active]?.text,
  );
  // Left out when the whole list or the translation alone is masked. An empty or missing one also
  // drops the dot that would follow it.
  const translation = useStudyState(({ list, view }) =>
    list.masked || view?.secondaryMasked ? null : view?.secondary,
  );
  // An episode number found in the title is shown in place of the source's name; without one the
  // name stands.
  const origin = episodeNumberOf(item.title) ?? item.sourceTitle;
  return (
    <NowTitles
      title={<StudyText isCut>{text ?? item.title}</StudyText>}
      source={
        <>
          {translation && <span data-no-i18n="">{`${translation} · `}</span>}
          <StudyText>{origin}</StudyText>
        </>
      }
    />
  );
}

function StudyClock({ media }: Pick<ParkedStudy, 'media'>) {
  // Media elements give NaN for a length not yet known and Infinity for an endless stream; as a
  // total both show as --:--.
  const { t, d } = useMediaTime(media);
  const total = Number.isFinite(d) ? formatDuration(d) : '--:--';
  return <NowTime>{`${formatDuration(t)} / ${total}`}</NowTime>;
}
