/*
 * Checks which reading places the article room saves, with fake timers and a stubbed frame.
 * enterRoom builds the room, drives it through its opener, its media and the page's onScrolledTo
 * prop, and collects the line counts passed to savePosition. The three short lines last 2500 ms
 * each, the least that timeLines gives, so they begin at 0, 2500 and 5000.
 */
import type { ReactElement } from 'react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import type { AppFrame, Spot } from '../frame';
import { createStudyStore } from '../stores/study';
import type { ScrolledPlace } from './aloud/articleReader';
import { articleRoom } from './articleRoom';

beforeEach(() => {
  vi.useFakeTimers();
  vi.stubGlobal('addEventListener', () => {}); // no page that ends
  installMemoryStorage();
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/** The room, and an article of three lines. */
function enterRoom(finishedAt: number | null) {
  const savePosition = vi.fn(async (_key: string, _read: number, _lines: number) => {});
  const item = async () => ({ title: 'A', positionSec: 0, finishedAt, language: 'en' });
  const article = async () => ({ full: true, text: 'One.\nTwo.\nThree.', images: [] });
  const room = articleRoom({
    bridge: { reader: { item, article, savePosition, onChanged() {} } },
    navigation: { go() {} },
    player: { pause() {} },
    study: { store: createStudyStore() },
  } as unknown as AppFrame);
  // The element is only created, not mounted, so its props can be called without a DOM.
  const page = room.pages?.[0]?.render(undefined as never, {} as never) as ReactElement<{
    onScrolledTo(place: ScrolledPlace | null): void;
  }>;
  return {
    open: (spot: Spot) => room.openers?.article?.({ key: 'a' }, spot, new AbortController().signal),
    goToSecondLine() {
      // 3 s is 3000 ms, inside the second line, which runs from 2500 to 5000.
      for (const media of room.media ?? []) media.currentTime = 3;
    },
    async scrollTo(place: ScrolledPlace | null) {
      page.props.onScrolledTo(place);
      await vi.advanceTimersByTimeAsync(5000);
    },
    /** How many lines were read, each time that was noted. */
    noted: () => savePosition.mock.calls.map(([, read]) => read),
  };
}

const SAVED_LINE = { ms: 5000, line: 2 };

test('the place is kept while the learner reads, also by scrolling, but not for a glance', async () => {
  const { open, goToSecondLine, scrollTo, noted } = enterRoom(null);
  for (const glance of [SAVED_LINE, {}]) {
    await open(glance);
    await vi.advanceTimersByTimeAsync(20_000);
  }
  expect(noted()).toEqual([]);
  goToSecondLine();
  await vi.advanceTimersByTimeAsync(20_000);
  // isEnd outweighs the line, so this counts as 3 although the line is 0; null then falls back to
  // the current line, which counts as 2.
  await scrollTo({ line: 0, isEnd: true });
  await scrollTo(null);
  expect(noted()).toEqual([2, 3, 2]);
});

test('who only scrolls in what was saved or finished looks something up', async () => {
  const { open, goToSecondLine, scrollTo, noted } = enterRoom(1);
  for (const lookup of [SAVED_LINE, {}]) {
    await open(lookup);
    await scrollTo({ line: 1, isEnd: false });
  }
  expect(noted()).toEqual([]);
  // A step leads on from where the learner has scrolled to.
  goToSecondLine();
  await scrollTo({ line: 0, isEnd: false });
  expect(noted()).toEqual([3, 1]);
});
