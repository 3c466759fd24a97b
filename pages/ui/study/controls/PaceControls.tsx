import { useObservable } from '../../kit';
import type { StudyHost } from '../../session';
import type { StudyStore } from '../../stores/study';
import { RepeatControl } from './RepeatControl';
import { SpeedControl } from './SpeedControl';
import type { PopupChoice } from './usePopup';

interface PaceControlsProps {
  readonly store: StudyStore;
  readonly emit: StudyHost['emit'];
  readonly popup: PopupChoice<'repeat' | 'speed'>;
  readonly hasText: boolean;
  /** What the speed is of. */
  readonly speedName?: string;
}

/** How often and how fast each line is played. */
export function PaceControls({
  store,
  emit,
  popup,
  hasText,
  speedName = '语速',
}: PaceControlsProps) {
  const toggles = useObservable(store, (state) => state.toggles);
  const repeat = useObservable(store, (state) => state.repeat);
  const speed = useObservable(store, (state) => state.speed);
  return (
    <>
      <RepeatControl
        isOn={toggles.repeat === true}
        count={repeat.count}
        isAutoPaused={toggles.autoPause === true}
        emit={emit}
        hasText={hasText}
        {...popup.propsOf('repeat')}
      />
      <SpeedControl
        selected={speed}
        name={speedName}
        onPick={(value) => {
          emit.speed(value, true);
          popup.close();
        }}
        onSlide={emit.speed}
        {...popup.propsOf('speed')}
      />
    </>
  );
}
