import { isRecord } from '../outsideData/checks';
import { createSerialQueue } from '../state/serialQueue';
import { storageItem } from '../storage/storageItem';
import { activeIdOf, type StudyFlow, type StudyFlows, sanitizeFlow, sanitizeFlows } from './flow';
import { removeFlow, upsertFlow } from './flowEdits';
import { MOST_FLOWS } from './flowLimits';

const item = storageItem<unknown>('local:flows', { fallback: null });
/** When each flow was last changed on this machine, in milliseconds, by flow id. */
const times = storageItem<unknown>('local:flowsAt', { fallback: {} });
const queue = createSerialQueue('flows');

/**
 * Other devices can bring more flows than a learner makes here. Only the first ones are shown, but
 * all are kept: a flow that is missing from the stored list is deleted on every device.
 */
const readAll = async () => sanitizeFlows(await item.getValue(), Number.POSITIVE_INFINITY);

export const loadFlows = async (): Promise<StudyFlows> => sanitizeFlows(await item.getValue());

/** Hears the flows after every change. Returns its undo. */
export const watchFlows = (listener: (flows: StudyFlows) => void): (() => void) =>
  item.watch((stored) => listener(sanitizeFlows(stored)));

async function readTimes(): Promise<Record<string, unknown>> {
  const stored = await times.getValue();
  return isRecord(stored) ? { ...stored } : {};
}

const isSameFlow = (a: StudyFlow, b: StudyFlow) =>
  a.id === b.id && a.name === b.name && JSON.stringify(a.steps) === JSON.stringify(b.steps);

/** Notes when flows were changed, for the account sync. */
async function recordFlowChanges(before: StudyFlows, after: StudyFlows): Promise<void> {
  try {
    const changedAt = await readTimes();
    const changed = after.flows.filter(
      (flow) => !before.flows.some((old) => isSameFlow(old, flow)),
    );
    const gone = Object.keys(changedAt).filter((id) => !after.flows.some((flow) => flow.id === id));
    if (changed.length === 0 && gone.length === 0) return;
    for (const { id } of changed) changedAt[id] = Date.now();
    for (const id of gone) delete changedAt[id];
    await times.setValue(changedAt);
  } catch (error) {
    console.warn('[Tessaline] 学习流的改动时间没记上：', error);
  }
}

/** Stores the learner's flows and answers them as they are from now on. */
export const saveFlows = (wanted: StudyFlows): Promise<StudyFlows> =>
  queue(async () => {
    const before = await readAll();
    const saved = sanitizeFlows(wanted);
    const hidden = before.flows
      .slice(MOST_FLOWS)
      .filter(({ id }) => !saved.flows.some((flow) => flow.id === id));
    const after = { ...saved, flows: [...saved.flows, ...hidden] };
    await item.setValue(after);
    await recordFlowChanges(before, after);
    return sanitizeFlows(after);
  });

/** Chooses the flow that the study starts. An unknown id changes nothing. */
export const setActiveFlow = (id: string): Promise<StudyFlows> =>
  queue(async () => {
    const all = await readAll();
    const isKnown = all.flows.some((flow) => flow.id === id);
    const chosen = isKnown ? { ...all, activeId: id } : all;
    if (isKnown) await item.setValue(chosen);
    return sanitizeFlows(chosen);
  });

/** A flow as another device has it; null when it was deleted there. */
export interface RemoteFlowChange {
  readonly id: string;
  readonly flow: unknown;
  /** Refuses the change when the stored flow is no longer the one that it was meant for. */
  readonly isCurrent?: (stored: StudyFlow | undefined) => boolean;
}

/** Takes over other devices' changes. Flows that are no good are left alone. */
export const applyRemoteFlows = (changes: readonly RemoteFlowChange[]): Promise<StudyFlows> =>
  queue(async () => {
    const isUntouched = (await item.getValue()) === null;
    let all = await readAll();
    // An account has either no flows or all of them: the presets that it lacks were deleted.
    const theirs = new Set(changes.filter(({ flow }) => flow !== null).map(({ id }) => id));
    if (isUntouched && theirs.size > 0) {
      all = { ...all, flows: all.flows.filter(({ id }) => theirs.has(id)) };
    }
    const removed: string[] = [];
    for (const { id, flow, isCurrent = () => true } of changes) {
      const here = isUntouched ? undefined : all.flows.find((other) => other.id === id);
      if (!isCurrent(here)) continue;
      const changed = isRecord(flow) ? sanitizeFlow({ ...flow, id }) : null;
      if (changed) all = upsertFlow(all, changed);
      else if (flow === null) {
        all = removeFlow(all, id);
        removed.push(id);
      }
    }
    all = { ...all, activeId: activeIdOf(all.flows, all.activeId) };
    await item.setValue(all);

    const changedAt = await readTimes();
    for (const id of removed) delete changedAt[id];
    await times.setValue(changedAt);
    return all;
  });
