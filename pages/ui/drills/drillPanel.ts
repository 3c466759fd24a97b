import type { Study } from '../session';
import { type DrillSet, isAnyOn } from './drillSet';
import { flowStepsOf, flowTitleOf } from './flows/flowTexts';

/** Tells the panel how the drills stand. Only what differs reaches the screen. */
export interface DrillPanel {
  showFlow(): void;
  /** Which drills are on, and all that follows from it. */
  showSwitches(): void;
}

export function createDrillPanel(study: Study, drills: () => DrillSet): DrillPanel {
  const subtitles = () => study.screens()?.subtitles;

  function showFlow() {
    const panel = subtitles();
    if (!panel) return;
    const { runner, flows } = drills();
    const [flow, status] = [runner.flow(), runner.status()];
    // During an advertisement a flow has no status: the panel keeps showing the last one.
    if (!flow || status) {
      panel.setFlow({
        on: flow !== null,
        step: status ? status.index + 1 : 0,
        total: flow?.steps.length ?? 0,
        title: flowTitleOf(flows.active(), flow && status && { flow, status }),
      });
    }
    panel.setFlowNow(status && flowStepsOf(status));
  }

  function showRepeat() {
    const panel = subtitles();
    const { runner, dictation } = drills();
    const { repeatCount } = study.settings();
    const step = runner.flow() && runner.status();
    const now = step?.steps[step.index];
    if (now?.kind === 'listen') panel?.setRepeat(now.plays > 1, now.plays);
    else if (dictation.isOn()) {
      panel?.setRepeat(dictation.isLooping(), dictation.isLooping() ? 'loop' : repeatCount);
    } else if (isAnyOn(drills())) panel?.setRepeat(false, repeatCount);
  }

  return {
    showFlow,
    showSwitches() {
      const panel = subtitles();
      const { practice, dictation, shadowing, review, quick, runner } = drills();
      panel?.setToggle('practice', practice.isOn());
      panel?.setToggle('dictation', dictation.isOn());
      panel?.setToggle('shadow', shadowing.isOn());
      panel?.setToggle('review', review.isOn());
      panel?.setToggle('quick', quick.isOn());
      // Who listens without subtitles, perhaps to write the line down next, doesn't read it there either.
      study.screens()?.sidebar.setMask(dictation.isOn() || runner.subs() === 'none');
      showFlow();
      showRepeat();
    },
  };
}
