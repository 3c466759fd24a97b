/*
 * Joins the entrance watch to the hand-over of files and links, and checks what happens to things
 * opened while the window is covered. The wall goes from unknown to up to gone, and fake timers
 * hold the moment after sign-in still. `told` records every hand-over in order.
 */
import { expect, test, vi } from 'vitest';
import { createObservable } from '../../../src/state/observable';
import type { AccountScreens } from '../account';
import { takeHandOvers } from './droppedAndPasted';
import { watchEntrance } from './welcomeOrSignIn';

test('what is opened behind the sign-in waits for it, and is kept for a restart', () => {
  vi.useFakeTimers();
  const wall = createObservable<{ wall: boolean | null; login: boolean }>({
    wall: null,
    login: false,
  });
  // The welcome is over from the start, so the wall alone decides whether the window is covered.
  const firstStart = { ...createObservable<'over'>('over'), end: () => {} };
  const { isCovered } = watchEntrance(firstStart, wall as unknown as AccountScreens);

  const told: unknown[][] = [];
  let openFeed = (_link: string) => {};
  let openPaths = (_paths: readonly string[]) => {};
  takeHandOvers({
    page: new EventTarget() as Window,
    bridge: {
      onOpenFeed: (listener) => {
        openFeed = listener;
        return () => {};
      },
      keepWaiting: (things) => void told.push(['kept', ...things]),
      fs: {
        dropped: async () => [],
        onOpen: (listener) => {
          openPaths = listener;
          return () => {};
        },
      },
    },
    isCovered,
    openFiles: async (paths) => void told.push(['files', ...paths]),
    importOpml: () => {},
    addSubscription: (link) => void told.push(['link', link]),
  });

  openPaths(['/film.mkv']);
  wall.patch({ wall: true });
  openFeed('https://a.example/feed');
  // Somebody else's data would take a restart, which comes at once.
  wall.patch({ wall: false });
  // Each arrival keeps the whole list anew, links with the prefix `feed:`. Though the wall is
  // gone, the window stays covered for 600 ms, so nothing has been opened yet.
  expect(told).toEqual([
    ['kept', '/film.mkv'],
    ['kept', '/film.mkv', 'feed:https://a.example/feed'],
  ]);
  // The wait is over: the kept list is emptied first, then the things are opened in the order they
  // came.
  vi.runAllTimers();
  expect(told.slice(2)).toEqual([
    ['kept'],
    ['files', '/film.mkv'],
    ['link', 'https://a.example/feed'],
  ]);
  openFeed('feed:b');
  expect(told.at(-1)).toEqual(['link', 'feed:b']);
  vi.useRealTimers();
});
