import { expect, test } from 'vitest';
import type { SavedLine } from '../../../src/saved';
import { createObservable } from '../../../src/state/observable';
import { INITIAL_LIST, type StudyStore } from '../stores/study';
import type { Navigation } from './navigation';
import { createLineRun } from './savedLineRun';

type Shown = ReturnType<Navigation['get']>;

/**
 * Having media at all, even an empty object, makes this page count as playing; the list page has
 * none.
 */
const study = { page: { name: 'study', media: {} } } as unknown as Shown;
const list = { page: { name: 'a list' } } as unknown as Shown;

/** Three lines of which the film of the second one is gone. */
function start({ isStudying = true } = {}) {
  // One log for everything, so that the order between marking, opening and changing pages can be
  // compared too.
  const log: string[] = [];
  const shown = createObservable<Shown>(isStudying ? study : list);
  const cues = [{ begin: 0 }, { begin: 5000 }];
  // Without its page a film that was left is still open.
  const studied = (id: string) => ({
    list: { ...INITIAL_LIST, active: 1, cues, ctx: { current: `local:${id}` } },
  });
  const store = createObservable(studied('before'));
  const run = createLineRun({
    opener: {
      canOpen: () => true,
      async open(place, { ms } = {}) {
        const id = 'id' in place ? place.id : '';
        log.push(`${id} ${ms}`);
        // Leaves the page and the store untouched, so the run moves on by its current step: from 1
        // to 2 forwards, from 1 to 0 backwards.
        if (id === 'gone') return false;
        // Page and store change before open resolves. The run is still opening then, so neither
        // change ends it.
        shown.set({ ...study });
        store.set(studied(id));
        return true;
      },
    },
    navigation: { ...shown, go: (...[name]) => void log.push(`page ${name}`) },
    store: store as unknown as StudyStore,
    parked: createObservable(null),
    markSeen: async (id) => void log.push(`heard ${id}`),
  });
  const lines = ['a', 'gone', 'b'].map(
    (episodeId, index) =>
      ({ id: episodeId, platform: 'local', episodeId, begin: index * 10, index }) as SavedLine,
  );
  run.listen(lines);
  return { run, log, shown, openFilm: (id: string) => store.set(studied(id)) };
}
/**
 * A timer fires only after the pending promise callbacks, so a chain such as gone failing and b
 * opening is through by then.
 */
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

// The last previous asks for index -1, which is raised to 0, so the first line is opened again.
test('before the first line that can be heard there is nothing to go back to', async () => {
  const { run } = start();
  await settled();
  run.next();
  await settled();
  run.previous();
  await settled();
  run.previous();
  await settled();
  expect(run.get()?.at).toBe(0);
});

// Three ways to end: by hand with no spot to return to, by a page without media, and by another
// film. The last opens nothing more, so the log still ends with a 0.
test('it ends with the study, and leads to the saved lines where nothing was studied', async () => {
  const { run, log } = start({ isStudying: false });
  await settled();
  run.end();
  expect(log.at(-1)).toBe('page saved');

  const other = start();
  await settled();
  other.shown.set(list);
  expect(other.run.get()).toBeNull();

  const { log: heard, ...third } = start();
  await settled();
  third.openFilm('another');
  expect([third.run.get(), heard.at(-1)]).toEqual([null, 'a 0']);
});
