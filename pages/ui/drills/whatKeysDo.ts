/*
 * Translates key commands into calls on the drills. Loop and microphone commands are refused while
 * their drill is off, and a flow step answers with what the runner says.
 */
import { FLOW_KEYS } from '../../../src/keys/appKeys';
import type { Drills } from '../session';
import type { DrillSet } from './drillSet';
import type { DrillStage } from './drillStage';
import { escapeEndsDrill } from './escapeEndsDrill';

/** What keys do to the drills. */
export function keyActions(
  drills: DrillSet,
  { flash }: Pick<DrillStage, 'flash'>,
): Pick<Drills, 'toggleLoop' | 'playTake' | 'micKey' | 'key' | 'flowStep'> {
  const { practice, dictation, shadowing, runner } = drills;
  return {
    toggleLoop() {
      if (!dictation.isOn()) return false;
      dictation.toggleLoop();
      return true;
    },
    playTake: shadowing.playTake,
    micKey() {
      if (!shadowing.isOn()) return false;
      shadowing.pressMic();
      return true;
    },
    // Escape goes to `escapeEndsDrill` alone. For other keys the typing practice is asked first,
    // and dictation only if it declines.
    key: (event) =>
      event.key === 'Escape'
        ? escapeEndsDrill(drills, event)
        : practice.key(event) || dictation.key(event),
    flowStep(key) {
      // Whatever is not the skip key replays the line.
      const isSkipped = key === FLOW_KEYS.skipStep;
      const isTaken = isSkipped ? runner.skipStep() : runner.replayCue();
      if (isTaken) flash(isSkipped ? '学习流：跳过这一步' : '学习流：重来这一句');
      return isTaken;
    },
  };
}
