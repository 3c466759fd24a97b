/*
 * Hands key presses on to the drills; the handlers written out here answer false when no drill
 * took the press.
 */
import { FLOW_KEYS } from '../../../src/keys/appKeys';
import type { Drills } from '../session';
import type { DrillSet } from './drillSet';
import type { DrillStage } from './drillStage';

/** What keys do to the drills. */
export const keyActions = (
  { practice, dictation, shadowing, runner }: DrillSet,
  { flash }: Pick<DrillStage, 'flash'>,
): Pick<Drills, 'toggleLoop' | 'playTake' | 'micKey' | 'key' | 'flowStep'> => ({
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
  key(event) {
    if (practice.key(event) || dictation.key(event)) return true;
    // Within a flow shadowing is one of its steps, so Escape doesn't end it here while the runner
    // is on.
    if (event.key !== 'Escape' || !shadowing.isOn() || runner.isOn()) return false;
    shadowing.stop();
    return true;
  },
  flowStep(key) {
    const isSkipped = key === FLOW_KEYS.skipStep;
    // Any key but skipStep replays the line. The runner refuses while it is off or suspended, and
    // then nothing is flashed.
    const isTaken = isSkipped ? runner.skipStep() : runner.replayCue();
    if (isTaken) flash(isSkipped ? '学习流：跳过这一步' : '学习流：重来这一句');
    return isTaken;
  },
});
