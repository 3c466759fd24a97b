import type { Study } from '../session';

/** The screen leads through the expressions itself. Here the player only keeps to each line. */
export interface QuickHold {
  isOn(): boolean;
  set(isOn: boolean): void;
  /** The player was paused at the end of a line. */
  settled(index: number): void;
}

export function createQuickHold(study: Study, onSwitch: () => void): QuickHold {
  let isHeld = false;
  return {
    isOn: () => isHeld,
    set(isOn) {
      if (isHeld === isOn) return;
      isHeld = isOn;
      study.screens()?.subtitles.setHeard(null);
      const playback = study.running()?.playback;
      playback?.setHold(isOn);
      if (isOn) {
        playback?.setRepeat(false, 1);
        playback?.setAutoPause(false);
      }
      onSwitch();
    },
    settled(index) {
      if (isHeld) study.screens()?.subtitles.setHeard(index);
    },
  };
}
