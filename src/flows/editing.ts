// Changes to flows as the editor makes them. Nothing is stored here.

import { truncate } from '../core/truncate';
import { newId } from '../state/newId';
import { activeIdOf, type StudyFlow, type StudyFlows } from './flow';
import { defaultFlowStep } from './presets';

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
