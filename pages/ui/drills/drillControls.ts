/*
 * Turns the learner's commands into starts and stops, so that drills don't run side by side.
 * Practice, dictation, shadowing and review are refused while a flow runs, whereas the quick drill
 * ends the flow. Stopping comes before starting, and whether a drill was on is read before that.
 */
import type { DrillControl, Study } from '../session';
import { type DrillSet, isAnyOn } from './drillSet';
import type { DrillStage } from './drillStage';

type Drill = Pick<DrillSet['practice'], 'isOn' | 'start' | 'stop'>;

export interface DrillControls extends Readonly<Record<DrillControl, () => void>> {
  readonly stopAll: () => void;
}

/** What the learner can begin and end. One drill ends another, and a flow has the say over all. */
export function createDrillControls(
  study: Study,
  { flash, cues }: DrillStage,
  drills: DrillSet,
): DrillControls {
  const { practice, dictation, review, shadowing, quick, runner, flows } = drills;

  function stopDrills() {
    quick.set(false);
    practice.stop();
    dictation.stop();
    shadowing.stop();
  }

  function stopAll() {
    runner.stop();
    stopDrills();
  }

  /**
   * True while something else has the say, which the learner is told. What runs can be ended during
   * an advertisement too.
   */
  function isRefused(adText: string, isRunning: boolean): boolean {
    // A drill that is running gets past the advertisement check, so its own button can still end
    // it.
    const isAdInTheWay = study.isAdOn() && !isRunning;
    if (runner.isOn()) flash('学习流进行中：先关掉学习流再单独练');
    else if (isAdInTheWay) flash(adText);
    return runner.isOn() || isAdInTheWay;
  }

  // The state is read before stopDrills, which ends this drill too; read afterwards, a press meant
  // to stop it would start it again.
  function toggle(drill: Drill, adText: string) {
    const wasOn = drill.isOn();
    if (isRefused(adText, wasOn)) return;
    stopDrills();
    if (!wasOn) drill.start();
  }

  async function startFlow() {
    stopDrills();
    const flow = flows.active();
    if (!flow) {
      flash('还没有学习流：先去设置里新建一套');
      return;
    }
    const episode = study.running()?.episode.id;
    const from = await flows.readPlace(flow, cues().length);
    // Reading the saved place takes time. If the episode changed or a drill was begun meanwhile,
    // the flow is dropped.
    if (study.running()?.episode.id !== episode || isAnyOn(drills)) return;
    if (runner.start(flow, from) && from) {
      const { index = 0 } = runner.status() ?? {};
      study.flash(`接着刷：第 ${from.cue + 1} 句 · 第 ${index + 1} 步`);
    }
  }

  return {
    practice: () => toggle(practice, '广告结束后再练'),
    dictation: () => toggle(dictation, '广告结束后再听写'),
    shadow: () => toggle(shadowing, '广告结束后再跟读'),
    drillMode: () => toggle(practice.isOn() ? dictation : practice, '广告结束后再练'),
    flow() {
      if (runner.isOn()) runner.stop();
      else if (study.isAdOn()) flash('广告结束后再走学习流');
      else void startFlow();
    },
    review() {
      // A second press while the words are still being fetched is ignored.
      if (review.isStarting() || isRefused('广告结束后再重练', review.isOn())) return;
      if (review.isOn()) dictation.stop();
      else void review.start();
    },
    quick() {
      const wasOn = quick.isOn();
      if (!wasOn && study.isAdOn()) {
        flash('广告结束后再练');
        return;
      }
      stopAll();
      quick.set(!wasOn);
    },
    shadowStop: shadowing.stopRecording,
    shadowMine: () => shadowing.playTake(),
    shadowOriginal: shadowing.playOriginal,
    shadowMic: shadowing.pressMic,
    stopAll,
  };
}
