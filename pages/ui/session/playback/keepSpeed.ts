import { isStudying, type Study } from '../study';

/** Keeps the player at the speed, the pauses and the repeats that the learner has chosen. */
export interface SpeedAndRepeats {
  /** The settings, the account or a drill changed. */
  apply(): void;
  /** Another episode begins: its player may have any speed. */
  begin(): void;
  /** Tries a speed out. */
  preview(speed: number): void;
  /** Leaves the player as it was found. */
  restore(): void;
}

/** `isInRow`: lines are played one after another, without the stops that the learner has set. */
export function createSpeedAndRepeats(study: Study, isInRow: () => boolean): SpeedAndRepeats {
  let applied = 1;

  function wantedRate(): number {
    if (!isStudying(study)) return 1;
    const { speed } = study.settings();
    return Math.min(speed, study.drills().rate() ?? speed);
  }

  function setRate(rate: number) {
    if (rate === applied) return;
    applied = rate;
    study.player.setRate(rate);
  }

  return {
    apply() {
      setRate(wantedRate());
      const playback = study.running()?.playback;
      if (!playback || study.drills().playbackOwner()) return;
      const { autoPause, repeat, repeatCount } = study.settings();
      const hasStops = isStudying(study) && !isInRow();
      playback.setAutoPause(hasStops && autoPause);
      playback.setRepeat(hasStops && repeat, repeatCount);
    },
    begin() {
      const rate = wantedRate();
      if (rate !== 1 || applied !== 1) study.player.setRate(rate);
      applied = rate;
    },
    preview(speed) {
      if (study.settings().enabled) setRate(speed);
    },
    restore: () => setRate(1),
  };
}
