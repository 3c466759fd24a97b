import type { ReactElement } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { installMemoryStorage } from '../../../src/browser/memoryStorage';
import type { ArticleReply, StoredItem } from '../../../src/reader/records';
import type { AppFrame, Spot } from '../frame';
import type { LineSpeaker } from '../session';
import { openStudy } from '../session/testing/openStudy';
import { createStudyStore } from '../stores/study';
import { createArticleReader, type ScrolledPlace } from './aloud/articleReader';
import { articleRoom } from './articleRoom';
import { loadArticle } from './openText';
import { startArticleStudy } from './startArticleStudy';

afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

const textsOf = (key: string) => [1, 2, 3].map((line) => `${key} ${line}.`);

test('the study drives one article after the other like an episode', async () => {
  vi.stubGlobal('document', { documentElement: { toggleAttribute() {} } });
  const { store, host, session } = await openStudy();
  session.stop();
  const said: string[] = [];
  let finish = () => {};
  let hasVoice = true;
  const speaker: LineSpeaker = {
    canSpeak: () => hasVoice,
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
  // Asked for, the line is read aloud, also to who has read in silence so far.
  host.emit.control('replay');
  expect(said).toEqual(['B 2.']);
  host.emit.control('repeat');
  await vi.waitFor(() => expect(store.get().toggles.repeat).toBe(true));
  finish();
  await vi.waitFor(() => expect(said).toEqual(['B 2.', 'B 2.']), 3000);

  open('C');
  reader.scrolledTo({ line: 1, isEnd: false });
  host.emit.control('next');
  expect(store.get().list.active).toBe(2);

  open('D');
  reader.scrolledTo({ line: 1, isEnd: false });
  host.emit.control('quick');
  host.emit.line(0);
  await reader.video.play();
  expect(said.at(-1)).toBe('D 1.');
  host.emit.stopDrill();
  expect(store.get().list.active).toBe(1);

  reader.video.pause();
  hasVoice = false;
  host.emit.control('flow');
  await vi.waitFor(() => expect(store.get().flashText).toContain('没有这种语言的朗读声音'));
  host.emit.control('dictation');
  expect(store.get().toggles.dictation).toBe(false);
  study.stop();
});

test.each([
  { spot: {}, line: 0 },
  { spot: { ms: 9000, line: 4, text: '二つ目。' }, line: 1 },
  { spot: { ms: 90_000, line: 40, text: '全文だけにある文。' }, line: undefined },
  { spot: { line: 1 }, line: undefined },
])('of a summary, $spot opens line $line', async ({ spot, line }) => {
  installMemoryStorage();
  const item = async () => ({ title: 'A', language: 'ja' }) as StoredItem;
  const article = async () => ({ full: false, text: '一つ目。二つ目。' }) as ArticleReply;
  const opened = await loadArticle({ item, article }, 'a', spot);
  expect(opened?.doc.startLine).toBe(line);
});

test('the place is kept while the learner reads, also by scrolling, but not for a glance at a beginning or at what was saved or finished', async () => {
  vi.useFakeTimers();
  vi.stubGlobal('addEventListener', () => {}); // no page that ends
  installMemoryStorage();
  const savePosition = vi.fn(async () => {});
  let finishedAt: number | null = null;
  const item = async () => ({ title: 'A', positionSec: 0, finishedAt, language: 'en' });
  const article = async () => ({ full: true, text: textsOf('A').join('\n'), images: [] });
  const room = articleRoom({
    bridge: { reader: { item, article, savePosition } },
    navigation: { go() {} },
    player: { pause() {} },
    study: { store: createStudyStore() },
  } as unknown as AppFrame);
  const { media: [media] = [], openers } = room;
  const page = room.pages?.[0]?.render(undefined as never, {} as never) as ReactElement<{
    onScrolledTo(place: ScrolledPlace | null): void;
  }>;
  const open = (spot: Spot) => openers?.article?.({ key: 'a' }, spot, new AbortController().signal);
  for (const glance of [{ ms: 5000, line: 2 }, {}]) {
    await open(glance);
    await vi.advanceTimersByTimeAsync(20_000);
  }
  expect(savePosition).not.toHaveBeenCalled();
  if (media) media.currentTime = 3;
  await vi.advanceTimersByTimeAsync(20_000);
  for (const place of [{ line: 0, isEnd: true }, null]) {
    page.props.onScrolledTo(place);
    await vi.advanceTimersByTimeAsync(5000);
  }
  expect(savePosition.mock.calls).toEqual([2, 3, 2].map((read) => ['a', read, 3]));

  savePosition.mockClear();
  finishedAt = 1;
  for (const lookup of [{ ms: 5000, line: 2 }, {}]) {
    await open(lookup);
    page.props.onScrolledTo({ line: 1, isEnd: false });
    await vi.advanceTimersByTimeAsync(5000);
  }
  expect(savePosition).not.toHaveBeenCalled();
  // A step leads on from where the learner has scrolled to.
  if (media) media.currentTime = 3;
  page.props.onScrolledTo({ line: 0, isEnd: false });
  await vi.advanceTimersByTimeAsync(5000);
  expect(savePosition.mock.calls).toEqual([3, 1].map((read) => ['a', read, 3]));
});
