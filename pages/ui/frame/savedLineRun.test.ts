import { expect, test } from 'vitest';
import type { SavedLine } from '../../../src/saved';
import { createObservable } from '../../../src/state/observable';
import { INITIAL_LIST, type StudyStore } from '../stores/study';
import type { Navigation } from './navigation';
import { createLineRun } from './savedLineRun';

type Shown = ReturnType<Navigation['get']>;

const study = { page: { name: 'study', media: {} } } as unknown as Shown;
const list = { page: { name: 'a list' } } as unknown as Shown;

/** Three lines of which the film of the second one is gone. */
function start({ isStudying = true } = {}) {
  const log: string[] = [];
  const shown = createObservable<Shown>(isStudying ? study : list);
  // Without its page a film that was left is still open.
  const current = { current: 'local:before' };
  const cues = [{ begin: 0 }, { begin: 5000 }];
  const run = createLineRun({
    opener: {
      canOpen: () => true,
      async open(place, { ms } = {}) {
        const id = 'id' in place ? place.id : '';
        log.push(`${id} ${ms}`);
        if (id === 'gone') return false;
        shown.set({ ...study });
        return true;
      },
    },
    navigation: { ...shown, go: (...[name]) => void log.push(`page ${name}`) },
    store: {
      get: () => ({ list: { ...INITIAL_LIST, active: 1, cues, ctx: current } }),
    } as unknown as StudyStore,
    parked: createObservable(null),
    markSeen: async (id) => void log.push(`heard ${id}`),
  });
  const lines = ['a', 'gone', 'b'].map(
    (episodeId, index) =>
      ({ id: episodeId, platform: 'local', episodeId, begin: index * 10, index }) as SavedLine,
  );
  run.listen(lines);
  return { run, log, shown };
}
const settled = () => new Promise((resolve) => setTimeout(resolve));

test('new lines are heard in a row, and then it goes back to where the learner was', async () => {
  const { run, log } = start();
  await settled();
  expect(run.get()).toEqual({ at: 0, count: 3, backTo: 1 });
  run.next();
  await settled();
  expect(run.get()?.at).toBe(2);
  run.next();
  await settled();
  expect([run.get(), log]).toEqual([
    null,
    ['heard a', 'a 0', 'heard gone', 'gone 10', 'heard b', 'b 20', 'before 5000'],
  ]);
});

test('it ends with the study, and leads to the saved lines where nothing was studied', async () => {
  const { run, log } = start({ isStudying: false });
  await settled();
  run.end();
  expect(log.at(-1)).toBe('page saved');

  const other = start();
  await settled();
  other.shown.set(list);
  expect(other.run.get()).toBeNull();
});
