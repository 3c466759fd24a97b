/*
 * Puts a study flow into words: a label and a state for each step, and a title for the control.
 * Both come only from the arguments, and nothing is kept between calls.
 */
import { type FlowStep, flowSummary, type StudyFlow, stepSummary } from '../../../../src/flows';
import type { FlowSteps } from '../../stores/study';
import type { FlowStatus } from './flowRunner';

/** `status` for the step that runs: it tells which play of how many this is. */
function labelOf(step: FlowStep, status: FlowStatus | null): string {
  if (step.kind === 'practice') return '练习';
  if (step.kind === 'dictation') return '听写';
  // The loose check also covers a step without a status. Rounding up with a floor of 1 keeps the
  // countdown from showing 0: 2100 ms left gives 3, and 0 ms gives 1.
  if (status?.restMs != null) return `停 ${Math.max(1, Math.ceil(status.restMs / 1000))} 秒`;
  const passes = step.kind === 'listen' ? step.plays : step.times;
  // A step that isn't running shows just its planned number, such as 3, while the running one
  // shows 2/3.
  const count = status ? `${status.pass}/${status.passes}` : `${passes}`;
  if (step.kind !== 'listen') return `跟读 ${count} 遍`;
  return step.rate ? `慢放 ${count} 遍` : `听 ${count} 遍`;
}

/** The steps as they stand over the line. */
export const flowStepsOf = (status: FlowStatus): FlowSteps => ({
  items: status.steps.map((step, at) => ({
    label: labelOf(step, at === status.index ? status : null),
    state: at < status.index ? 'done' : at === status.index ? 'now' : 'next',
  })),
});

/** What the flow's control says of itself. */
export function flowTitleOf(
  active: StudyFlow | null,
  running: { readonly flow: StudyFlow; readonly status: FlowStatus } | null,
): string {
  if (!running) {
    return active
      ? `学习流：${active.name} —— ${flowSummary(active)}（点一下开始）`
      : '学习流：还没有流，去设置里新建一套';
  }
  const { flow, status } = running;
  const step = status.steps[status.index];
  if (step?.kind === 'dictation') return `学习流：${flow.name} · 听写中（再点一下关掉）`;
  if (step?.kind === 'practice') return `学习流：${flow.name} · 练习中（再点一下关掉）`;
  // The index counts from 0, so index 1 of 3 steps reads 2/3.
  const place = `第 ${status.index + 1}/${status.steps.length} 步`;
  return `学习流：${flow.name} · ${place} · ${step ? stepSummary(step) : ''}（再点一下关掉）`;
}
