/*
 * Drives the import screens through a fake reader whose progress and end the test decides.
 * `started` captures the listener and the promise's resolver, and `shown` reduces the state to
 * what the learner would see. The tests then hide, finish, retry and fail an import in turn.
 */
import { expect, test, vi } from 'vitest';
import type { ImportReport } from '../../../../src/reader/records';
import type { ImportProgress } from '../../subscriptions';
import { createSubscribeScreens } from './subscribeScreens';

const report = { total: 2 } as ImportReport;

function started() {
  let progress: (now: ImportProgress) => void = () => {};
  let finish: (result: ImportReport | null | Promise<never>) => void = () => {};
  const told: (string | null)[] = [];
  const screens = createSubscribeScreens({
    reader: {
      // `finish` does nothing until `importOpml` has been called. Resolving with a rejected
      // promise makes the import itself fail.
      importOpml: () => new Promise((resolve) => (finish = resolve)),
      importOpmlFile: async () => report,
      importApple: async () => null,
      exportOpml: async () => 3,
      onImport(listener) {
        progress = listener;
        return () => {};
      },
    },
    whenSignedIn: async () => true,
    signIn: () => {},
    tell: (text) => void told.push(text),
  });
  // Null stands both for no import and for a hidden one. A report takes precedence over progress.
  const shown = () => {
    const { importing } = screens.get();
    return importing && !importing.isHidden ? (importing.report ?? importing.progress) : null;
  };
  return {
    screens,
    told,
    shown,
    progress: (done: number) => progress({ done, total: 2 }),
    finish: (result: Parameters<typeof finish>[0]) => finish(result),
  };
}

test('an import that is out of sight goes on there, and comes back with its result', async () => {
  const { screens, shown, progress, finish } = started();
  screens.importOpml();
  progress(0);
  expect(shown()).toEqual({ done: 0, total: 2 });
  screens.closeImport();
  progress(1);
  expect(shown()).toBeNull();
  // Who asks for another one sees how far this one is.
  screens.importOpml();
  // The second request started no new import: it brought the running one back, with the progress
  // that arrived while hidden.
  expect(shown()).toEqual({ done: 1, total: 2 });
  screens.closeImport();
  finish(report);
  await vi.waitFor(() => expect(shown()).toBe(report));

  // Retrying hides the result behind the adding dialog, and closing that dialog shows the same
  // report again.
  screens.retry('https://gone.example/');
  expect([shown(), screens.get().adding]).toEqual([null, 'https://gone.example/']);
  screens.closeAdding();
  expect(shown()).toBe(report);
});

test('a file that is no list leaves nothing open, and the learner knows', async () => {
  vi.spyOn(console, 'error').mockReturnValue();
  const { screens, told, progress, finish } = started();
  screens.importOpml();
  progress(0);
  finish(Promise.reject(new Error('not a list')));
  await vi.waitFor(() => expect(told.at(-1)).toBe('读不了这个文件，换一个 OPML 文件再试'));
  expect(screens.get().importing).toBeNull();
});
