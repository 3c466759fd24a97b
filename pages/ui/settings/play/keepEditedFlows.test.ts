/*
 * Checks the flows editor against a fake store whose saves stay open until a test settles them.
 * That makes it possible to send news, or fail a save, at an exact moment between an edit and its
 * answer.
 */
import { expect, test, vi } from 'vitest';
import { PRESET_FLOWS, renameFlow, type StudyFlows } from '../../../../src/flows';
import { createFlowsEditor } from './keepEditedFlows';

/**
 * Loading answers at once with the presets. Each save or setActive adds an open promise to answers
 * in call order, so answers[0] belongs to the first change.
 */
function setUp() {
  let tell = (_: StudyFlows) => {};
  const answers: PromiseWithResolvers<StudyFlows>[] = [];
  const answer = () => {
    const next = Promise.withResolvers<StudyFlows>();
    answers.push(next);
    return next.promise;
  };
  const editor = createFlowsEditor({
    load: async () => PRESET_FLOWS,
    save: answer,
    setActive: answer,
    watch(listener) {
      tell = listener;
      return () => {};
    },
  });
  // Starts both the watch, which swaps in the real listener for tell, and the first load. Tests
  // wait for the preset name before they edit, since an edit without flows does nothing.
  editor.follow();
  const name = () => editor.get().flows?.flows[0]?.name;
  return { editor, answers, name, tell: (flows: StudyFlows) => tell(flows) };
}

const named = (name: string) => renameFlow(name)(PRESET_FLOWS) as StudyFlows;

test('what was just changed is not written over by news of an older change', async () => {
  const { editor, answers, name, tell } = setUp();
  await vi.waitFor(() => expect(name()).toBe('刷剧流'));
  editor.edit(renameFlow('一'));
  editor.edit(renameFlow('二'));
  // Two saves are open here, so this news is dropped, and so is the answer to the first save.
  tell(named('一'));
  answers[0]?.resolve(named('一'));
  // One turn of the microtask queue lets the editor take in the first answer before the name is
  // checked.
  await Promise.resolve();
  expect(name()).toBe('二');

  answers[1]?.resolve(named('二'));
  await vi.waitFor(() => {
    // Sent again at each try, because news counts only after the last save has finished.
    tell(named('别处'));
    expect(name()).toBe('别处');
  });
});

test('a change that could not be stored is taken back, and said so', async () => {
  // The editor logs the failed save; the mock keeps that out of the test output.
  vi.spyOn(console, 'error').mockImplementation(() => {});
  const { editor, answers, name } = setUp();
  await vi.waitFor(() => expect(name()).toBe('刷剧流'));
  editor.edit(renameFlow('一'));
  answers[0]?.reject(new Error('full'));
  // The failed edit is replaced by what load answers, here the presets again.
  await vi.waitFor(() => expect([name(), editor.get().hasFailed]).toEqual(['刷剧流', true]));
  // A new change clears the failure at once, while its own save is still open.
  editor.choose('preset-ear');
  expect(editor.get()).toMatchObject({ hasFailed: false, flows: { activeId: 'preset-ear' } });
});
