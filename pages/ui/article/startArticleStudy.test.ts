import { expect, test, vi } from 'vitest';
import type { LineSpeaker } from '../session';
import { openStudy } from '../session/testing/openStudy';
import { createArticleReader } from './reading/articleReader';
import { startArticleStudy } from './startArticleStudy';

const textsOf = (key: string) => [1, 2, 3].map((line) => `${key} ${line}.`);

test('the study drives one article after the other like an episode', async () => {
  const { store, host, session } = await openStudy();
  session.stop();
  const said: string[] = [];
  let finish = () => {};
  const speaker: LineSpeaker = {
    canSpeak: () => true,
    speak(text, _rate, done) {
      said.push(text);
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
  const study = await startArticleStudy({ host, reader, opener: { openLine: () => true } });
  const shown = () => store.get().list.cues.map(({ text }) => text);
  expect(shown()).toEqual(textsOf('A'));
  open('B');
  expect(shown()).toEqual(textsOf('B'));

  host.emit.line(1);
  expect([store.get().list.active, reader.linesRead(), said]).toEqual([1, 2, []]);
  await reader.video.play();
  host.emit.control('repeat');
  await vi.waitFor(() => expect(store.get().toggles.repeat).toBe(true));
  finish();
  await vi.waitFor(() => expect(said).toEqual(['B 2.', 'B 2.']), 3000);
  study.stop();
});
