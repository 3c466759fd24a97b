// Leads through an episode by a study flow: each line goes through all steps, then the next one does.

import { type FlowStep, type FlowSubs, isFinalStep, type StudyFlow } from '../../../../src/flows';
import { NO_VOICE } from '../../session';
import type { DrillStage } from '../drillStage';
import { NO_READINGS_YET } from '../drillTexts';
import type { ShadowDrill } from '../shadowing/shadowDrill';

/** A drill that is one step of a flow. */
interface TypedStep {
  isOn(): boolean;
  startAt(index: number, isHeard: boolean): boolean;
  stop(): void;
}

export interface FlowRunnerDeps {
  readonly stage: DrillStage;
  readonly practice: TypedStep;
  readonly dictation: TypedStep;
  readonly shadowing: Pick<ShadowDrill, 'isOn' | 'startAt' | 'stop' | 'pass'>;
  /** The play of the line that runs now, from 1. */
  repeatPass(): number;
  /** The card of a word is open. */
  isLookingUp(): boolean;
  /** Lines are typed in kana. */
  hasKana(): boolean;
  /** The flow, its step or its line is another one. */
  onChange(): void;
  /** The flow is through with a line, of which the learner has not skipped all. */
  onLineDone(): void;
  /** It has come to the end of an episode with so many lines. */
  onFinish(lines: number): void;
}

export interface FlowStatus {
  readonly steps: readonly FlowStep[];
  /** The step that runs. */
  readonly index: number;
  /** Of how many plays or readings this one is; both 0 while the learner types. */
  readonly pass: number;
  readonly passes: number;
  /** What is left of the learner's turn to read; null outside it. */
  readonly restMs: number | null;
}

export interface FlowRunner {
  isOn(): boolean;
  flow(): StudyFlow | null;
  /** The line that goes through the flow; -1 while it is off. */
  cue(): number;
  start(flow: StudyFlow, from: { readonly cue: number; readonly stepIx: number } | null): boolean;
  stop(): void;
  /** The drill of this step is through with the line. */
  stepDone(): void;
  /** The player was paused at the end of a line. */
  settled(cue: number): void;
  tick(): void;
  /** Another line is the current one. */
  follow(cue: number): void;
  suspend(on: boolean): void;
  /** The learner's turn to read ends, and begins again once they have heard the line. */
  pause(): void;
  status(): FlowStatus | null;
  subs(): FlowSubs | null;
  /** The slower speed of this step. */
  rate(): number | null;
  skipStep(): boolean;
  replayCue(): boolean;
}

interface Run {
  readonly flow: StudyFlow;
  cue: number;
  step: number;
  state: 'playing' | 'resting' | 'practice' | 'dictation' | 'shadow';
  /** Readings that are done, of a step that lets the learner read. */
  readings: number;
  restSince: number | null;
  isSettled: boolean;
  isStepDone: boolean;
  /** A step of this line went to its end. */
  hasDoneStep: boolean;
}

/** Shadowing and typing lead on by themselves where nothing is heard. */
const isHeardStep = ({ kind }: FlowStep) =>
  kind === 'listen' || kind === 'read' || kind === 'dictation';

const NO_KANA = {
  practice: '这句没有可以练习的假名，跳过',
  dictation: '这句没有可以听写的假名，跳过',
} as const;

export function createFlowRunner(deps: FlowRunnerDeps): FlowRunner {
  const { stage, shadowing } = deps;
  let run: Run | null = null;
  /** A line that the learner went to. */
  let wanted: number | null = null;
  let isSuspended = false;
  /** The lines change by what is done here, and not by the learner. */
  let isOwnChange = false;

  function byMyself<Result>(act: () => Result): Result {
    const before = isOwnChange;
    isOwnChange = true;
    try {
      return act();
    } finally {
      isOwnChange = before;
    }
  }

  const tellChange = () => byMyself(deps.onChange);

  function stopDrill({ state }: Run) {
    if (state === 'practice' || state === 'dictation') byMyself(deps[state].stop);
    else if (state === 'shadow' && shadowing.isOn()) byMyself(shadowing.stop);
  }

  function stop() {
    const ended = run;
    if (!ended) return;
    run = null;
    [wanted, isSuspended] = [null, false];
    stopDrill(ended);
    stage.playback()?.setHold(false);
    tellChange();
  }

  function play(now: Run, plays: number) {
    const playback = stage.playback();
    tellChange(); // the speed comes first
    byMyself(() => {
      playback?.setRepeat(plays > 1, plays);
      playback?.setHold(true);
      playback?.hear(now.cue);
    });
  }

  function enterTyping(now: Run, kind: 'practice' | 'dictation', wasPlayed: boolean) {
    now.state = kind;
    const isStarted =
      stage.hasReadings() &&
      stage.canType(now.cue) &&
      byMyself(() => deps[kind].startAt(now.cue, !wasPlayed));
    if (isStarted) {
      tellChange();
      return;
    }
    now.state = 'playing';
    stage.flash(deps.hasKana() ? NO_KANA[kind] : '这句没有要打的字，跳过');
    goToNextCue(now);
  }

  /** `wasPlayed`: the step before played the line, so nobody needs to hear it again first. */
  function enterStep(now: Run, wasPlayed = false) {
    Object.assign(now, { readings: 0, restSince: null, isSettled: false, isStepDone: false });
    const step = now.flow.steps[now.step];
    if (!step) goToNextCue(now);
    else if (step.kind === 'practice' || step.kind === 'dictation') {
      enterTyping(now, step.kind, wasPlayed);
    } else if (step.kind === 'shadow') {
      now.state = 'shadow';
      stage.playback()?.setRepeat(false, 1);
      stage.playback()?.setAutoPause(false);
      const passes = step.times;
      const isStarted = byMyself(() => shadowing.startAt(now.cue, { passes, isHeard: !wasPlayed }));
      // A flow that can't shadow would skip through the whole episode at once.
      if (isStarted) tellChange();
      else stop();
    } else {
      now.state = 'playing';
      play(now, step.kind === 'listen' ? step.plays : 1);
    }
  }

  function goToNextStep(now: Run) {
    stopDrill(now);
    now.state = 'playing';
    now.step += 1;
    enterStep(now, true);
  }

  function endStep(now: Run) {
    now.hasDoneStep = true;
    goToNextStep(now);
  }

  function goToNextCue(now: Run) {
    if (now.hasDoneStep) deps.onLineDone();
    now.hasDoneStep = false;
    const isOnlyTyped = isFinalStep(now.flow.steps[0] as FlowStep);
    const count = stage.cues().length;
    let next = now.cue + 1;
    while (isOnlyTyped && next < count && !stage.canType(next)) next++;
    if (next >= count) {
      finish(count);
      return;
    }
    [now.cue, now.step] = [next, 0];
    enterStep(now);
  }

  function goTo(now: Run, cue: number) {
    if (!stage.cues()[cue]) {
      finish(stage.cues().length);
      return;
    }
    stopDrill(now);
    Object.assign(now, { cue, step: 0, state: 'playing', hasDoneStep: false });
    enterStep(now);
  }

  function finish(lines: number) {
    stage.flash(`这一集刷完了（${lines} 句）`);
    deps.onFinish(lines);
    stop();
  }

  function tickDrill(now: Run, kind: 'practice' | 'dictation' | 'shadow') {
    const drill = kind === 'shadow' ? shadowing : deps[kind];
    if (now.isStepDone) endStep(now);
    else if (!drill.isOn()) {
      stage.flash('学习流已停');
      stop();
    }
  }

  function tickReading(now: Run, { times, pauseSec }: FlowStep & { kind: 'read' }) {
    if (now.state === 'playing' && now.isSettled) {
      Object.assign(now, { state: 'resting', isSettled: false, readings: now.readings + 1 });
      now.restSince = stage.now();
    }
    if (now.state !== 'resting') return;
    // Whoever looks a word up has the whole time to read afterwards.
    if (deps.isLookingUp()) now.restSince = null;
    now.restSince ??= stage.now();
    if (stage.now() - now.restSince < pauseSec * 1000) return;
    now.restSince = null;
    if (now.readings >= times) endStep(now);
    else {
      now.state = 'playing';
      play(now, 1);
    }
  }

  function statusOf({ flow, step: index, state, readings, restSince }: Run): FlowStatus {
    const { steps } = flow;
    const step = steps[index];
    const at = (pass: number, passes: number, restMs: number | null = null): FlowStatus => ({
      steps,
      index,
      restMs,
      passes,
      pass: Math.min(passes, Math.max(Math.min(1, passes), pass)),
    });
    if (step?.kind === 'listen') return at(deps.repeatPass(), step.plays);
    if (step?.kind === 'shadow') return at(shadowing.pass(), step.times);
    if (step?.kind !== 'read') return at(0, 0);
    if (state !== 'resting') return at(readings + 1, step.times);
    const rested = restSince === null ? 0 : stage.now() - restSince;
    return at(readings, step.times, Math.max(0, step.pauseSec * 1000 - rested));
  }

  function refusalOf({ steps }: StudyFlow): string | null {
    if (!stage.playback() || stage.cues().length === 0) return '还没有字幕';
    if (steps.length === 0) return '这套学习流还没有步骤';
    if (steps.some(isFinalStep) && !stage.hasReadings()) return NO_READINGS_YET;
    return !stage.canBeHeard() && steps.some(isHeardStep) ? NO_VOICE : null;
  }

  const stepNow = () => run?.flow.steps[run.step];
  const heardStep = () => {
    const step = stepNow();
    return step && 'subs' in step ? step : null;
  };

  return {
    isOn: () => run !== null,
    flow: () => run?.flow ?? null,
    cue: () => run?.cue ?? -1,
    start(flow, from) {
      if (run) return true;
      const refusal = refusalOf(flow);
      if (refusal) {
        stage.flash(refusal);
        return false;
      }
      const count = stage.cues().length;
      const isResumed = from !== undefined && from !== null && from.cue >= 0 && from.cue < count;
      const here = Math.min(count - 1, Math.max(0, stage.playback()?.currentIndex() ?? 0));
      const hasStep = isResumed && flow.steps[from.stepIx] !== undefined;
      const now: Run = {
        flow,
        cue: isResumed ? from.cue : here,
        step: hasStep ? from.stepIx : 0,
        state: 'playing',
        readings: 0,
        restSince: null,
        isSettled: false,
        isStepDone: false,
        hasDoneStep: false,
      };
      run = now;
      stage.flash(`学习流：${flow.name}`);
      enterStep(now);
      return run !== null;
    },
    stop,
    stepDone() {
      if (run) run.isStepDone = true;
    },
    settled(cue) {
      if (run?.state === 'playing' && run.cue === cue && !isSuspended) run.isSettled = true;
    },
    tick() {
      if (!run || isSuspended) return;
      if (wanted !== null) {
        const cue = wanted;
        wanted = null;
        goTo(run, cue);
        return;
      }
      const step = stepNow();
      const { state } = run;
      if (state === 'practice' || state === 'dictation' || state === 'shadow')
        tickDrill(run, state);
      else if (step?.kind === 'read') tickReading(run, step);
      else if (run.isSettled) endStep(run);
    },
    follow(cue) {
      if (run && !isOwnChange && cue >= 0 && cue !== run.cue) wanted = cue;
    },
    suspend(on) {
      isSuspended = on;
      if (!run) return;
      run.isSettled = false;
      run.restSince = null;
    },
    pause() {
      const line = run?.state === 'resting' && stage.cues()[run.cue];
      if (!run || !line) return;
      Object.assign(run, { state: 'playing', readings: run.readings - 1, restSince: null });
      stage.player.seek(line.begin);
    },
    status: () => (run && !isSuspended ? statusOf(run) : null),
    subs: () => heardStep()?.subs ?? null,
    rate: () => heardStep()?.rate ?? null,
    skipStep() {
      if (!run || isSuspended) return false;
      goToNextStep(run);
      return true;
    },
    replayCue() {
      if (!run || isSuspended) return false;
      goTo(run, run.cue);
      return true;
    },
  };
}
