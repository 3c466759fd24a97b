/*
 * Runs the article study against a real reader and a stub speaker, and drives it through the
 * host's events as the page would. What is said lands in a list, and a test ends an utterance by
 * hand with `finish`. The checks compare the store, the reader's line count and that list.
 */
import { afterEach, expect, test, vi } from 'vitest';
import type { LineSpeaker } from '../session';
import { openStudy } from '../session/testing/openStudy';
import { createArticleReader } from './aloud/articleReader';
import { startArticleStudy } from './startArticleStudy';

afterEach(() => vi.unstubAllGlobals());

const textsOf = (key: string) => [1, 2, 3].map((line) => `${key} ${line}.`);

async function studyArticles({ hasVoice = true } = {}) {
  // Has to stand before the study opens; only the one method that is called on the root element is
  // there.
  vi.stubGlobal('document', { documentElement: { toggleAttribute() {} } });
  const { store, host, session } = await openStudy();
  // The session that comes with the helper ends first, so that only the article's own one answers
  // the host.
  session.stop();
  const said: string[] = [];
  let finish = () => {};
  const speaker: LineSpeaker = {
    canSpeak: () => hasVoice,
    speak(text, _rate, done) {
      said.push(text);
      // Keeps the callback of the latest utterance. The returned `finish` looks it up when called,
      // as each `speak` replaces it.
      finish = () => done(true);
    },
    stop() {},
  };
  const reader = createArticleReader({ speaker, studyLang: () => 'en' });
  const open = (key: string) => {
    reader.close();
    reader.open({ key, title: key, source: '', link: null, lines: textsOf(key), startLine: 0 });
  };
  open('A');
  const { stop } = await startArticleStudy({ host, reader, opener: { openLine: () => true } });
  return { store, host, reader, open, said, finish: () => finish(), stop };
}

test('the study drives one article after the other like an episode', async () => {
  const { store, host, reader, open, said, finish, stop } = await studyArticles();
  const shown = () => store.get().list.cues.map(({ text }) => text);
  expect(shown()).toEqual(textsOf('A'));
  open('B');
  expect(shown()).toEqual(textsOf('B'));

  host.emit.line(1);
  // Going to a line moves the place but says nothing: index 1 is current, which makes 2 lines
  // read.
  expect([store.get().list.active, reader.linesRead(), said]).toEqual([1, 2, []]);
  // Asked for, the line is read aloud, also to who has read in silence so far.
  host.emit.control('replay');
  expect(said).toEqual(['B 2.']);
  host.emit.control('repeat');
  await vi.waitFor(() => expect(store.get().toggles.repeat).toBe(true));
  finish();
  // The second time comes after the pause between plays, on the real clock, hence the longer wait.
  await vi.waitFor(() => expect(said).toEqual(['B 2.', 'B 2.']), 3000);
  stop();
});

test('steps and drills begin where the learner has scrolled to', async () => {
  const { store, host, reader, open, said, stop } = await studyArticles();
  reader.scrolledTo({ line: 1, isEnd: false });
  host.emit.control('next');
  expect(store.get().list.active).toBe(2);

  open('B');
  reader.scrolledTo({ line: 1, isEnd: false });
  host.emit.control('quick');
  host.emit.line(0);
  await reader.video.play();
  expect(said.at(-1)).toBe('B 1.');
  host.emit.stopDrill();
  expect(store.get().list.active).toBe(1);
  stop();
});

test('what needs a voice says so where there is none', async () => {
  const { store, host, stop } = await studyArticles({ hasVoice: false });
  host.emit.control('flow');
  await vi.waitFor(() => expect(store.get().flashText).toContain('没有这种语言的朗读声音'));
  host.emit.control('dictation');
  // Without a voice the drill must not be left switched on.
  expect(store.get().toggles.dictation).not.toBe(true);
  stop();
});
