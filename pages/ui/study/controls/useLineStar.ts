/*
 * Builds the props of the save button: `lineSaved` decides its look, `gate` what a click does.
 */
import { useStudy, useStudyState } from '../../session';
import { gateFlashText } from '../../stores/study';
import type { ControlAvailability } from './whatControlsCanDo';

/** The button that keeps the current line, wherever it stands. */
export function useLineStar({ noStar }: Pick<ControlAvailability, 'noStar'>) {
  const { emit } = useStudy();
  const gate = useStudyState((state) => state.gate);
  const isSaved = useStudyState((state) => state.lineSaved) === true;
  return {
    label: isSaved ? '取消收藏' : '收藏这句',
    icon: isSaved ? 'saved' : 'unsaved',
    isOn: isSaved,
    isOff: noStar,
    // `noLine` is false while a gate is set, so the button can still be clicked and flashes the
    // reason instead of saving.
    onClick: () => (gate ? emit.flash(gateFlashText({ gate })) : emit.control('saveLine')),
  } as const;
}
