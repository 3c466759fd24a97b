// What the learner can do to flows. Nothing is stored here.
import { truncate } from '../core/truncate';
import {
  activeIdOf,
  type FlowStep,
  type FlowStepKind,
  isFinalStep,
  type StudyFlow,
  type StudyFlows,
  sanitizeFlows,
} from './flow';
import { LONGEST_FLOW_NAME, MOST_FLOWS, MOST_STEPS } from './flowLimits';
import { copyFlow, defaultFlowStep, newFlow } from './newFlow';
import { PRESET_FLOWS } from './presetFlows';

/** Puts a flow in the place of the one with its id, or at the end. */
export function upsertFlow({ flows, activeId }: StudyFlows, flow: StudyFlow): StudyFlows {
  const at = flows.findIndex(({ id }) => id === flow.id);
  return { flows: at < 0 ? [...flows, flow] : flows.with(at, flow), activeId };
}

export function removeFlow(all: StudyFlows, id: string): StudyFlows {
  const flows = all.flows.filter((flow) => flow.id !== id);
  if (flows.length === all.flows.length) return all;
  return { flows, activeId: activeIdOf(flows, all.activeId) };
}

/** Null where an edit makes no sense. */
export type FlowsEdit = (all: StudyFlows) => StudyFlows | null;

export const activeFlowOf = ({ flows, activeId }: StudyFlows): StudyFlow | undefined =>
  flows.find(({ id }) => id === activeId) ?? flows[0];

/** A step for typing stays the last one, and nothing moves past it. */
export function lastMovableStep(steps: readonly FlowStep[]): number {
  const final = steps.findIndex(isFinalStep);
  return (final < 0 ? steps.length : final) - 1;
}

/** Why a flow can't have another step of this kind; null when it can. */
export function addStepBlocker({ steps }: StudyFlow, kind: FlowStepKind): string | null {
  if (steps.length >= MOST_STEPS) return `最多 ${MOST_STEPS} 步`;
  return isFinalStep(kind) && steps.some(isFinalStep) ? '练习 / 听写只能有一步，而且在最后' : null;
}

const editActive =
  (edit: (flow: StudyFlow) => Partial<StudyFlow> | null): FlowsEdit =>
  (all) => {
    const flow = activeFlowOf(all);
    const change = flow && edit(flow);
    return change ? sanitizeFlows(upsertFlow(all, { ...flow, ...change })) : null;
  };

export const addStep = (kind: FlowStepKind) =>
  editActive((flow) => {
    if (addStepBlocker(flow, kind) !== null) return null;
    const at = isFinalStep(kind) ? flow.steps.length : lastMovableStep(flow.steps) + 1;
    return { steps: flow.steps.toSpliced(at, 0, defaultFlowStep(kind)) };
  });

export const moveStep = (index: number, by: 1 | -1) =>
  editActive(({ steps }) => {
    const last = lastMovableStep(steps);
    const [step, other] = [steps[index], steps[index + by]];
    if (index > last || index + by > last || !step || !other) return null;
    return { steps: steps.with(index, other).with(index + by, step) };
  });

export const deleteStep = (index: number) =>
  editActive(({ steps }) =>
    steps.length > 1 && steps[index] ? { steps: steps.toSpliced(index, 1) } : null,
  );

export const changeStep = (index: number, change: Partial<FlowStep>) =>
  editActive(({ steps }) => {
    const step = steps[index];
    return step ? { steps: steps.with(index, { ...step, ...change } as FlowStep) } : null;
  });

export const renameFlow = (text: string) =>
  editActive((flow) => {
    const name = truncate(text.trim(), LONGEST_FLOW_NAME).trimEnd();
    return name !== '' && name !== flow.name ? { name } : null;
  });

/** Appends flows, as many as there is room for, and goes on with the first of them. */
function append(all: StudyFlows, added: readonly StudyFlow[]): StudyFlows | null {
  const kept = added.slice(0, Math.max(0, MOST_FLOWS - all.flows.length));
  return kept[0] ? sanitizeFlows({ flows: [...all.flows, ...kept], activeId: kept[0].id }) : null;
}

export const addFlow: FlowsEdit = (all) => append(all, [newFlow(all.flows)]);

export const copyActiveFlow: FlowsEdit = (all) => {
  const flow = activeFlowOf(all);
  return flow ? append(all, [copyFlow(flow)]) : null;
};

export const deleteActiveFlow: FlowsEdit = (all) => {
  const flow = activeFlowOf(all);
  return flow ? sanitizeFlows(removeFlow(all, flow.id)) : null;
};

export const missingPresets = ({ flows }: StudyFlows): readonly StudyFlow[] =>
  PRESET_FLOWS.flows.filter((preset) => flows.every(({ id }) => id !== preset.id));

export const restorePresets: FlowsEdit = (all) => append(all, missingPresets(all));
