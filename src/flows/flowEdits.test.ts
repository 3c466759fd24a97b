/*
 * Checks what edits to flows return: the next flows, or null where the edit is refused. Small
 * builders make the flows, and a table runs the step edits and compares just the kinds of the
 * steps that are left. The other tests cover the reasons for a refusal, names, speeds, the limit
 * on flows and the empty list.
 */
import { expect, test } from 'vitest';
import {
  addFlow,
  addStep,
  addStepBlocker,
  changeStep,
  copyActiveFlow,
  deleteActiveFlow,
  deleteStep,
  type FlowStep,
  type FlowStepKind,
  type FlowsEdit,
  moveStep,
  PRESET_FLOWS,
  renameFlow,
  restorePresets,
  type StudyFlow,
  type StudyFlows,
} from '.';

/**
 * Edited flows pass through `sanitizeFlows`, which drops steps with numbers out of range. These
 * have to stay within `STEP_LIMITS`, as a pause of 3 does within 2 to 20.
 */
const listen = { kind: 'listen', plays: 2, subs: 'jp' } as const;
const read = { kind: 'read', times: 1, pauseSec: 3, subs: 'both' } as const;
const practice = { kind: 'practice' } as const;
const flow = (steps: readonly FlowStep[], id = 'a'): StudyFlow => ({ id, name: '晨读', steps });
/**
 * The active id is the default id of `flow`, so an edit of the active flow reaches the one that a
 * test builds.
 */
const flows = (...all: readonly StudyFlow[]): StudyFlows => ({ flows: all, activeId: 'a' });
const kindsAfter = (edit: FlowsEdit, steps: readonly FlowStep[]) =>
  edit(flows(flow(steps)))?.flows[0]?.steps.map(({ kind }) => kind) ?? null;

// Null stands for a refused edit. In listen, read, practice the last movable index is 1: moving 1
// down would reach 2, and 2 itself is beyond it.
test.each<[string, FlowsEdit, readonly FlowStep[], readonly FlowStepKind[] | null]>([
  [
    'a step comes before the typing',
    addStep('read'),
    [listen, practice],
    ['listen', 'read', 'practice'],
  ],
  ['there is one step for typing', addStep('dictation'), [listen, practice], null],
  [
    'steps change places',
    moveStep(1, -1),
    [listen, read, practice],
    ['read', 'listen', 'practice'],
  ],
  ['nothing moves past the typing', moveStep(1, 1), [listen, read, practice], null],
  ['the typing stays', moveStep(2, -1), [listen, read, practice], null],
  ['the first step cannot go up', moveStep(0, -1), [listen, read], null],
  ['the only step stays', deleteStep(0), [listen], null],
  ['another one goes', deleteStep(0), [listen, read], ['read']],
])('%s', (_, edit, steps, kinds) => {
  expect(kindsAfter(edit, steps)).toEqual(kinds);
});

test('says why there can be no further step', () => {
  expect(addStepBlocker(flow(Array(6).fill(listen)), 'listen')).toBe('最多 6 步');
  expect(addStepBlocker(flow([listen, practice]), 'practice')).toContain('只能有一步');
  expect(addStepBlocker(flow([listen, practice]), 'read')).toBeNull();
});

test('names are trimmed and cut, and an empty one is refused', () => {
  const rename = (text: string) => renameFlow(text)(flows(flow([listen])))?.flows[0]?.name;
  // Trimmed, the text has 25 characters. The cut to 20 ends in the space, and the second trim
  // leaves 19.
  expect(rename(` ${'字'.repeat(19)} 字字字字字`)).toBe('字'.repeat(19));
  // The first name is empty after trimming and the second is the one the flow has already, so both
  // edits give null.
  expect([rename('   '), rename('晨读 ')]).toEqual([undefined, undefined]);
});

test('a speed that is taken back is no longer there', () => {
  const slow = changeStep(0, { rate: 0.5 })(flows(flow([listen])));
  expect(slow?.flows[0]?.steps).toEqual([{ ...listen, rate: 0.5 }]);
  // The undefined rate matches no known one, so sanitizing leaves the field out.
  const usual = slow && changeStep(0, { rate: undefined })(slow);
  expect(usual?.flows[0]?.steps).toEqual([listen]);
});

test('flows are added up to the twelfth, and the new one is current', () => {
  // Ten flows leave room for two of the twelve, so the first two presets are added and the first
  // of them becomes current.
  const many = flows(...Array.from({ length: 10 }, (_, index) => flow([listen], `${index}`)));
  const restored = restorePresets(many);
  const [first, second] = PRESET_FLOWS.flows;
  expect(restored).toEqual({ flows: [...many.flows, first, second], activeId: first?.id });
  for (const edit of [addFlow, copyActiveFlow, restorePresets]) {
    expect(restored && edit(restored)).toBeNull();
  }
  // No preset is missing here, so there is nothing to append.
  expect(restorePresets(PRESET_FLOWS)).toBeNull();
});

test('the last flow can be deleted, too', () => {
  const none = deleteActiveFlow(flows(flow([listen])));
  // A list that is empty from the start stays empty. The presets step in only when there were
  // entries and none was usable.
  expect(none).toEqual({ flows: [], activeId: '' });
  expect(none && copyActiveFlow(none)).toBeNull();
});
