/*
 * Controls the run and the player from one bar. Replay, previous, next, play and automatic turning
 * go to the run, because it counts the plays and must know when a line starts over. Speed and the
 * mask for the second language are settings of the whole study and go through its commands. What
 * is shown comes from three sources: the run for position and pass, the media for whether it is
 * paused, and the study for cue, speed and saved lines.
 */
import { formatClock } from '../../../../src/core/minutesAndSeconds';
import { playLabel, SAVE_VERB } from '../../../../src/i18n';
import { keysOf } from '../../../../src/keys/appKeys';
import {
  IconButton,
  type PlayedMedia,
  preventButtonFocus,
  useObservable,
  usePausedState,
  useUiLang,
} from '../../kit';
import { useStudy, useStudyState } from '../../session';
import { BarButton } from '../controls/BarButton';
import { PlayRing } from '../controls/PlayRing';
import { SpeedControl } from '../controls/SpeedControl';
import { usePopup } from '../controls/usePopup';
import { QUICK_BAR_HEIGHT } from '../studyLayout';
import { PLAYS_A_LINE } from './linesPlaysAndPauses';
import styles from './QuickTransport.module.css';
import { currentLine, type QuickRun } from './quickRun';
import { lineNumber, type QuickKind } from './quickTexts';

interface QuickTransportProps {
  readonly run: QuickRun;
  readonly media: PlayedMedia;
  readonly kind: QuickKind;
  /**
   * The same function that the save key calls, so that both ways tell the study and the run.
   */
  readonly onSave: () => void;
}

/** The bar at the foot of the window while expressions are drilled. */
export function QuickTransport({ run, media, kind, onSave }: QuickTransportProps) {
  const { emit } = useStudy();
  const uiLang = useUiLang();
  const state = useObservable(run);
  // Taken from the media, as the run has no such field; it also pauses the media itself after the
  // last play of a line.
  const isPaused = usePausedState(media);
  const isMasked = useStudyState(({ toggles }) => toggles.maskSecondary === true);
  const speed = useStudyState((study) => study.speed);
  const popup = usePopup<'speed'>();
  // While paused, the ring gets one pass less than the label names: a pause in the second play
  // passes 1, and in the first play 0.
  const { at, pass, isAuto } = state;
  // Undefined if the run has no group at `at`; the selectors below and the line number all allow
  // for that.
  const line = currentLine(state);
  const cue = useStudyState(({ list }) => line && list.cues[line.index]);
  // Asks the study's list and not the run's `kept`, so a line that was saved before the drill
  // shows as saved too.
  const isSaved = useStudyState(({ list }) => !!line && list.savedCues.includes(line.index));
  return (
    <section
      aria-label="速刷控制"
      className={styles.bar}
      style={{ height: QUICK_BAR_HEIGHT }}
      onMouseDown={preventButtonFocus}
    >
      <p data-no-i18n="" className={styles.place}>
        {line && <b>{lineNumber(kind, line.index)}</b>}
        {cue && kind !== 'article' && ` · ${formatClock(cue.begin)}`}
      </p>
      <div className={styles.transport}>
        <IconButton
          label="重听这句"
          shortcut={keysOf('replay')}
          icon="replay"
          iconSize={19}
          onClick={run.replay}
        />
        <IconButton
          label="上一个说法"
          shortcut={keysOf('prev')}
          icon="prev"
          iconSize={20}
          isOff={at === 0}
          onClick={() => run.go(at - 1)}
        />
        <PlayRing
          isLarge
          label={`复读 ${PLAYS_A_LINE} 遍，正在第 ${pass} 遍`}
          count={PLAYS_A_LINE}
          pass={isPaused ? pass - 1 : pass}
          isRepeating
          isPaused={isPaused}
          name={playLabel()}
          onToggle={run.togglePlay}
        />
        <IconButton
          label="下一个说法"
          shortcut={keysOf('next')}
          icon="next"
          iconSize={20}
          onClick={() => run.go(at + 1)}
        />
        <IconButton
          label={isSaved ? '已收藏' : SAVE_VERB[uiLang]}
          title="收藏这句"
          shortcut={keysOf('saveLine')}
          icon={isSaved ? 'saved' : 'unsaved'}
          iconSize={19}
          aria-pressed={isSaved}
          onClick={onSave}
        />
      </div>
      <div className={styles.tools}>
        <BarButton
          label="自动翻"
          title="自动翻：不看屏幕也能刷"
          icon="next"
          text={<span className={styles.word}>自动翻</span>}
          isOn={isAuto}
          onClick={() => run.setAuto(!isAuto)}
        />
        <SpeedControl
          selected={speed}
          onPick={(value) => {
            emit.speed(value, true);
            popup.close();
          }}
          {...popup.propsOf('speed')}
        />
        <BarButton
          label="遮住中文行，点一下看"
          title="遮住中文"
          shortcut={keysOf('maskSecondary')}
          icon="maskSecondary"
          text={<span className={styles.word}>遮中文</span>}
          isOn={isMasked}
          onClick={() => emit.control('maskSecondary')}
        />
      </div>
    </section>
  );
}
