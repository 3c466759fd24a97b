/*
 * Checks how the frame's parts work together: navigation with its history, the opener for saved
 * lines, and the rule that one player is heard at a time. The parts are real; pages, openers and
 * media are small fakes that write down what was called or hold a paused state.
 */
import { expect, test, vi } from 'vitest';
import { createObservable } from '../../../src/state/observable';
import { createNavigation } from './navigation';
import { createOneVoice } from './onlyOnePlays';
import { createOpener } from './opener';
import type { Page } from './page';

declare module './page' {
  interface Routes {
    'a list': undefined;
    'a shelf': { readonly of: string };
    'a search': undefined;
    'a film': undefined;
  }
}

/**
 * Its `paused` changes before `play` first waits, so a test can read it right after a call.
 * `pause` sends no event.
 */
class FakeMedia extends EventTarget {
  currentTime = 0;
  duration = 1;
  volume = 1;
  muted = false;
  paused = true;
  async play() {
    this.paused = false;
    this.dispatchEvent(new Event('play'));
  }
  pause() {
    this.paused = true;
  }
}

test('pages are left before others open, and Back leads to the lists among them', () => {
  const events: string[] = [];
  const page = <Name extends Page['name']>(name: Name, more: Partial<Page<Name>> = {}) => ({
    name,
    open: () => void events.push(`open ${name}`),
    leave: () => void events.push(`leave ${name}`),
    render: () => null,
    ...more,
  });
  const navigation = createNavigation();
  navigation.add(page('a list'));
  // The key includes the route, so two shelves are two steps in the history. The null key of the
  // search and the `media` of the film keep those two out of it.
  navigation.add(page('a shelf', { keyOf: ({ of }) => `shelf:${of}` }));
  navigation.add(page('a search', { keyOf: () => null }));
  navigation.add(page('a film', { media: new FakeMedia() }));
  const shown = () => {
    const { page, route } = navigation.get();
    return [page.name, ...(route && 'of' in route ? [route.of] : [])].join(' ');
  };

  navigation.go('a list');
  navigation.go('a film');
  expect(events).toEqual(['open a list', 'leave a list', 'open a film']);
  const places = [];
  navigation.go('a shelf', { of: 'a' });
  navigation.go('a shelf', { of: 'b' });
  // Neither page enters the history, so Back shows its current entry again, shelf b, and takes no
  // step.
  for (const away of ['a film', 'a search'] as const) {
    navigation.go(away);
    navigation.back();
    places.push(shown());
  }
  for (const step of [navigation.back, navigation.back, navigation.back, navigation.forward]) {
    step();
    places.push(shown());
  }
  // Back now holds the list and shelf a. Once the shelf is forgotten, the list would stand next to
  // the same list, so it goes too and Back stays put.
  navigation.go('a list');
  navigation.forget((key) => key === 'shelf:a');
  navigation.back();
  expect([...places, shown()]).toEqual([
    ...['a shelf b', 'a shelf b', 'a shelf a', 'a list', 'a list', 'a shelf a', 'a list'],
  ]);
});

test('a saved line opens where it belongs, and what fails is told unless something else was opened', async () => {
  const told: string[] = [];
  const opener = createOpener({ tell: (text) => void told.push(text) });
  const opened: unknown[] = [];
  let finish = (_problem: string | null) => {};
  opener.add({
    film: async (place, spot) => {
      opened.push([place, spot]);
      return null;
    },
    chapter: () => new Promise((resolve) => (finish = resolve)),
    article: async () => {
      throw new Error('offline');
    },
  });
  // No opener for videos was added, so the line is refused before anything opens.
  expect(opener.openLine({ platform: 'youtube', episodeId: 'abcdefghijk' })).toBe(false);
  expect(opener.openLine({ platform: 'local', episodeId: 'f1', ms: 5000 })).toBe(true);
  expect(opened).toEqual([[{ id: 'f1' }, { ms: 5000 }]]);

  vi.spyOn(console, 'warn').mockReturnValue();
  expect(await opener.open({ kind: 'article', key: 'a' })).toBe(false);
  // What follows `article:` ends in a number after `book:`, so this is a chapter. Its opener stays
  // pending until `finish` is called.
  opener.openLine({ platform: 'local', episodeId: 'article:book:gut:84:3', line: 2 });
  const finishFirst = finish;
  // Opening the film aborts the chapter's signal, so the chapter's later problem isn't told; only
  // the article's failure is.
  opener.openLine({ platform: 'local', episodeId: 'f1' });
  finishFirst('这本书找不到了');
  await Promise.resolve();
  expect(told).toEqual(['没能打开，再试一次']);
});

test('of all players only the last one is heard', async () => {
  const speech = createObservable(0);
  const add = createOneVoice(speech);
  const [film, podcast] = [new FakeMedia(), new FakeMedia()];
  const playing = () => [film, podcast].map(({ paused }) => !paused);
  add(film);
  add(podcast);
  await film.play();
  await podcast.play();
  expect(playing()).toEqual([false, true]);

  // A word is said, then one more before the first has ended.
  const heard = [1, 2, 1, 0].map((texts) => {
    // The first text pauses the podcast and keeps it waiting. The second finds nothing playing and
    // must not lose it; only the count 0 starts it again.
    speech.set(texts);
    return playing();
  });
  expect(heard).toEqual([...Array(3).fill([false, false]), [false, true]]);
  speech.set(1);
  // The film begins while the podcast waits, so at 0 something already plays and the podcast is
  // dropped.
  await film.play();
  speech.set(0);
  expect(playing()).toEqual([true, false]);
});
