/*
 * Feeds the repeat and speed controls from the study state and sends changes back through `emit`.
 * Both share one `popup`, which hands each its open state and handlers under its own name, so this
 * component keeps no state for them.
 */
import { useStudy, useStudyState } from '../../session';
import { RepeatControl } from './RepeatControl';
import { SpeedControl } from './SpeedControl';
import type { PopupChoice } from './usePopup';

interface PaceControlsProps {
  readonly popup: PopupChoice<'repeat' | 'speed'>;
  readonly hasText: boolean;
  /** The page's keys work where they stand. */
  readonly hasKeys?: boolean;
  /** What the speed is of. */
  readonly speedName?: string;
}

/** How often and how fast each line is played. */
export function PaceControls({ popup, hasText, hasKeys, speedName = '语速' }: PaceControlsProps) {
  const { emit } = useStudy();
  const toggles = useStudyState((state) => state.toggles);
  const repeat = useStudyState((state) => state.repeat);
  const speed = useStudyState((state) => state.speed);
  return (
    <>
      <RepeatControl
        isOn={toggles.repeat === true}
        count={repeat.count}
        isAutoPaused={toggles.autoPause === true}
        hasText={hasText}
        hasKeys={hasKeys}
        {...popup.propsOf('repeat')}
      />
      <SpeedControl
        selected={speed}
        name={speedName}
        onPick={(value) => {
          // A picked speed is final and closes the popover. Sliding goes to `emit.speed` directly
          // and does not close it, so the learner can go on adjusting.
          emit.speed(value, true);
          popup.close();
        }}
        onSlide={emit.speed}
        {...popup.propsOf('speed')}
      />
    </>
  );
}
