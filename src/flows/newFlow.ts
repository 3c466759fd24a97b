// A flow or a step that the learner adds, before they change it.
import { truncate } from '../core/truncate';
import { newId } from '../state/newId';
import type { FlowStep, FlowStepKind, StudyFlow } from './flow';

const NEW_STEPS: Readonly<Record<FlowStepKind, FlowStep>> = {
  listen: { kind: 'listen', plays: 3, subs: 'jp' },
  shadow: { kind: 'shadow', times: 1, subs: 'jp' },
  read: { kind: 'read', times: 2, pauseSec: 5, subs: 'both' },
  dictation: { kind: 'dictation' },
  practice: { kind: 'practice' },
};

/** A step as it is when it is added. */
export const defaultFlowStep = (kind: FlowStepKind): FlowStep => NEW_STEPS[kind];

const NEW_NAME = '新学习流';
/** Leaves room for what marks a copy. */
const KEPT_OF_COPIED_NAME = 17;

const newFlowId = () => `flow-${newId()}`;

export function newFlow(existing: readonly StudyFlow[]): StudyFlow {
  const isTaken = (name: string) => existing.some((flow) => flow.name === name);
  let name = NEW_NAME;
  for (let number = 2; isTaken(name); number++) name = `${NEW_NAME} ${number}`;
  return { id: newFlowId(), name, steps: [defaultFlowStep('listen')] };
}

export function copyFlow(flow: StudyFlow, id = newFlowId()): StudyFlow {
  const name = truncate(flow.name, KEPT_OF_COPIED_NAME).trimEnd();
  return { id, name: `${name} 副本`, steps: flow.steps };
}
