// A study flow: the steps that every line of an episode goes through.

import { isRecord, isTextWithin, isWholeWithin } from '../outsideData/checks';
import { FLOW_RATES, LONGEST_FLOW_NAME, MOST_FLOWS, MOST_STEPS, STEP_LIMITS } from './flowLimits';
import { PRESET_FLOWS } from './presetFlows';

/** What a step shows: the line in the study language, both lines, or nothing. */
export type FlowSubs = 'jp' | 'both' | 'none';

export type FlowRate = (typeof FLOW_RATES)[number];

interface HeardStep {
  readonly subs: FlowSubs;
  readonly rate?: FlowRate;
}

export type ListenStep = HeardStep & { readonly kind: 'listen'; readonly plays: number };
export type ReadStep = HeardStep & {
  readonly kind: 'read';
  readonly times: number;
  readonly pauseSec: number;
};
export type ShadowStep = HeardStep & { readonly kind: 'shadow'; readonly times: number };
/** Typing the line ends its flow. */
export type FinalStep = { readonly kind: 'practice' } | { readonly kind: 'dictation' };

export type FlowStep = ListenStep | ReadStep | ShadowStep | FinalStep;
export type FlowStepKind = FlowStep['kind'];

export interface StudyFlow {
  readonly id: string;
  readonly name: string;
  readonly steps: readonly FlowStep[];
}

export interface StudyFlows {
  readonly flows: readonly StudyFlow[];
  /** The flow that the study starts; empty when there is none. */
  readonly activeId: string;
}

const LONGEST_ID = 64;

export const isFinalStep = (step: FlowStep | FlowStepKind): boolean => {
  const kind = typeof step === 'string' ? step : step.kind;
  return kind === 'practice' || kind === 'dictation';
};

function sanitizeStep(stored: unknown): FlowStep | null {
  if (!isRecord(stored)) return null;
  const { kind, subs, rate } = stored;
  if (kind === 'practice' || kind === 'dictation') return { kind };
  if (subs !== 'jp' && subs !== 'both' && subs !== 'none') return null;
  const slower = FLOW_RATES.find((known) => known === rate);
  const heard: HeardStep = { subs, ...(slower && { rate: slower }) };
  const { listen, read, shadow } = STEP_LIMITS;
  const { plays, times, pauseSec } = stored;
  if (kind === 'listen' && isWholeWithin(plays, ...listen.plays)) return { kind, plays, ...heard };
  if (kind === 'shadow' && isWholeWithin(times, ...shadow.times)) return { kind, times, ...heard };
  const isReading =
    isWholeWithin(times, ...read.times) && isWholeWithin(pauseSec, ...read.pauseSec);
  return kind === 'read' && isReading ? { kind, times, pauseSec, ...heard } : null;
}

/** Keeps one step for typing, as the last one. */
function orderSteps(steps: readonly FlowStep[]): readonly FlowStep[] {
  const last = steps.findLast(isFinalStep);
  return last ? [...steps.filter((step) => !isFinalStep(step)), last] : steps;
}

export function sanitizeFlow(stored: unknown): StudyFlow | null {
  if (!isRecord(stored) || !isTextWithin(stored.id, 1, LONGEST_ID)) return null;
  const name = typeof stored.name === 'string' ? stored.name.trim() : '';
  if (!isTextWithin(name, 1, LONGEST_FLOW_NAME) || !Array.isArray(stored.steps)) return null;
  const steps = stored.steps.map(sanitizeStep).filter((step) => step !== null);
  if (!isWholeWithin(steps.length, 1, MOST_STEPS)) return null;
  return { id: stored.id, name, steps: orderSteps(steps) };
}

/** The flow that is wanted, or else the first one. */
export const activeIdOf = (flows: readonly StudyFlow[], wanted: unknown): string =>
  (flows.find(({ id }) => id === wanted) ?? flows[0])?.id ?? '';

/** Reads stored flows, by default as many as the learner can have. */
export function sanitizeFlows(stored: unknown, most = MOST_FLOWS): StudyFlows {
  if (!isRecord(stored) || !Array.isArray(stored.flows)) return PRESET_FLOWS;
  const byId = new Map<string, StudyFlow>();
  for (const entry of stored.flows) {
    const flow = byId.size < most ? sanitizeFlow(entry) : null;
    if (flow && !byId.has(flow.id)) byId.set(flow.id, flow);
  }
  if (byId.size === 0 && stored.flows.length > 0) return PRESET_FLOWS;
  const flows = [...byId.values()];
  return { flows, activeId: activeIdOf(flows, stored.activeId) };
}
