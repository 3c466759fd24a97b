/*
 * Runs whole study sessions on a fake player and checks what reaches the store. Each test opens a
 * study, shows an episode and moves fake time on with settle, which also lets pending promises
 * run. Changes to account and settings go in through local storage, as the session watches it,
 * while requests get the answers a test hands to openStudy. The store, the calls to the source and
 * the list of requests asked are then compared.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import type { Cue } from '../../../src/core/cue';
import type { Token } from '../../../src/text/token';
import { cuesAt } from './testing/fakePlayer';
import { episodeOf, openStudy } from './testing/openStudy';

beforeEach(() => {
  // Must come before a study is opened, since the session sets its poll interval while it starts.
  vi.useFakeTimers();
  // The failures played here are logged by the session with console.warn.
  vi.spyOn(console, 'warn').mockImplementation(() => {});
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

/**
 * With 0 ms it still runs the timers that are due and the waiting promise callbacks.
 */
const settle = (ms = 0) => vi.advanceTimersByTimeAsync(ms);
/**
 * Three lines of one second each, without gaps; the first is shown as '1', the second as '2'.
 */
const cues = cuesAt([1000, 2000], [2000, 3000], [3000, 4000]);
const film = episodeOf('film', cues);

const cat: Token = {
  surface: '猫',
  reading: 'ねこ',
  lemma: '猫',
  pos: '名詞',
  posDetail: '名詞-一般',
};
/**
 * Keeps the times of the three lines but gives each the same word, so that the answer [[cat],
 * [cat], [cat]] holds one token list per line.
 */
const cats = (id: string) =>
  episodeOf(
    id,
    cues.map((cue) => ({ ...cue, text: '猫' })),
    'ja',
  );

test('follows the player from line to line, and the learner who stops it', async () => {
  const { show, player, store, host } = await openStudy({ settings: { autoPause: true } });
  // 1200 lies inside the first line, so its text is on show before anything plays.
  player.drag(1200);
  show(film);
  expect(store.get().view?.primary).toBe('1');
  player.play();
  // A free run would reach 2200. The pause must catch the end of the line at 2000, and a precision
  // of -1 allows less than 5 ms of error.
  await settle(1000);
  expect([player.paused(), player.now()]).toEqual([true, expect.closeTo(2000, -1)]);
  host.emit.control('next');
  await settle(500);
  expect(store.get().view).toMatchObject({ primary: '2', analysis: { text: '2' } });
  expect(store.get().list).toMatchObject({ active: 1, analyses: { length: 3 } });

  // Switched off in the middle of a study, the pause must not stop the player in the second that
  // follows.
  host.emit.control('autoPause');
  await settle(1000);
  expect([player.paused(), store.get().toggles.autoPause]).toEqual([false, false]);
});

test('what comes after the film waits while its last line is repeated', async () => {
  const settings = { repeat: true, repeatCount: 2 };
  const { show, player, host } = await openStudy({ settings, lengthMs: 4000 });
  // The last line runs from 3000 to 4000, which is also the end of the film, so its repeat and the
  // end compete.
  player.drag(3000);
  show(film);
  player.play();
  const busy: boolean[] = [];
  // After the first round one of the two passes is still owed and the host is busy. After the
  // second nothing is left to repeat.
  for (const playMs of [950, 500 + 950]) {
    await settle(playMs);
    player.drag(4000); // it ends between two looks
    busy.push(host.isBusy());
  }
  expect(busy).toEqual([true, false]);
});

test('cuts endless lines, which no page can lay out', async () => {
  const { show, store } = await openStudy();
  // The line begins at 0, so it is on show without moving the player. Of its 100,000 characters
  // the view keeps 2000.
  show(episodeOf('endless', [{ ...(cues[0] as Cue), begin: 0, text: '猫'.repeat(100_000) }]));
  expect(store.get().view?.primary).toHaveLength(2000);
});

test('shows plain lines until the learner signs in, and again after signing out', async () => {
  const study = await openStudy({
    settings: { studyLang: 'ja', autoPause: true },
    stored: { accountStatus: null },
    answers: { TOKENIZE_EPISODE: () => [[cat], [cat], [cat]] },
  });
  const { player, store, local, asked } = study;
  study.show(cats('a'));
  player.play();
  await settle(2500);
  expect(store.get()).toMatchObject({
    view: { primary: '猫', analysis: null },
    gate: { label: '登录，看读音和中文' },
  });
  // No tokens are asked for while nobody is signed in.
  expect(asked.map(({ type }) => type)).toEqual(['RULES_CHECK']);

  // The change reaches the running episode through storage; it is not shown a second time.
  await local.set({ accountStatus: { state: 'signed-in' } });
  await settle(100);
  expect(store.get()).toMatchObject({
    gate: null,
    view: { analysis: { blocks: [{ top: 'ねこ', bottom: '猫' }] } },
  });
  // An expired account counts as signed out, so the readings go and the plain lines stay.
  await local.set({ accountStatus: { state: 'expired' } });
  await settle(100);
  expect(store.get()).toMatchObject({ view: { analysis: null }, list: { analyses: [] } });

  await local.set({ accountStatus: { state: 'signed-in' } });
  await settle(100);
  expect(store.get().view?.analysis).not.toBeNull();
  // Both times of being signed in share one request: the second takes up the tokens that were
  // already there.
  expect(asked.filter(({ type }) => type === 'TOKENIZE_EPISODE')).toHaveLength(1);
});

test('an answer for an episode that was left changes nothing', async () => {
  // Keeps the resolvers, so that the test decides when an answer arrives.
  const waiting: ((tokens: unknown) => void)[] = [];
  const study = await openStudy({
    settings: { studyLang: 'ja' },
    stored: { translateStatus: { enabled: true, provider: 'deepseek' } },
    answers: {
      TOKENIZE_EPISODE: () => new Promise((answer) => waiting.push(answer)),
      TRANSLATE: () => new Promise((answer) => waiting.push(answer)),
    },
  });
  study.player.drag(1100);
  study.show(cats('a'));
  study.show(cats('b'));
  await settle();
  const [tokens, translation] = waiting;
  const before = study.store.get();
  tokens?.([[cat], [cat], [cat]]);
  translation?.({ text: 'late' });
  await settle(50);
  // Compares identity, so replacing the state with an equal one would fail, too.
  expect(study.store.get()).toBe(before);
});

test('says that lines could not be analysed, and tries again', async () => {
  const study = await openStudy({
    settings: { studyLang: 'ja' },
    answers: { TOKENIZE_EPISODE: () => ({ error: '后台没有回应，请稍后再试' }) },
  });
  // Counts what was asked so far, the first try included.
  const attempts = () => study.asked.filter(({ type }) => type === 'TOKENIZE_EPISODE').length;
  const { store } = study;
  study.player.drag(1100);
  study.show(cats('a'));
  await settle();
  const failed = '分词失败，已显示不带注音的原文：后台没有回应，请稍后再试';
  expect(store.get()).toMatchObject({
    view: { primary: '猫' },
    status: `${failed}（3 秒后自动重试）`,
  });
  // The retries wait 3, 8 and 20 seconds. With the first try that makes four attempts, after which
  // the status no longer promises another.
  await settle(3000 + 8000 + 20_000);
  expect([store.get().status, attempts()]).toEqual([failed, 4]);

  study.show(cats('b'));
  await settle();
  // Swapped after the first try for the new episode has failed, so it is the retry after 3 seconds
  // that finds tokens.
  study.answers.TOKENIZE_EPISODE = () => [[cat], [cat], [cat]];
  await settle(3000);
  expect(store.get()).toMatchObject({ status: '', view: { analysis: { text: '猫' } } });
});

test('leaves when the source does', async () => {
  const study = await openStudy();
  const { store, source, player } = study;
  // A source that is merely loading puts up no screens, hence no display settings yet.
  source.emit('status', '正在加载字幕…');
  expect(store.get().display.settings).toBeNull();
  study.show(film);
  expect(store.get().list.cues).toHaveLength(3);
  study.leave();
  // Gives the session's poll, which runs once a second, time to notice.
  await settle(1000);
  expect(store.get()).toMatchObject({ view: null, list: { cues: [] } });

  study.show(film);
  source.emit('absent', 'no-track');
  expect(store.get().view).toBeNull();
  // A failure is told even with no episode, after the lines were taken down.
  source.emit('status', '字幕加载失败');
  expect(store.get().status).toBe('字幕加载失败');

  player.setRate(1.5);
  await study.session.stop();
  // The second stop must do nothing: the source hears a single 'stop', and the episode shown
  // afterwards is ignored.
  await study.session.stop();
  study.show(film);
  expect(store.get().view).toBeNull();
  expect(source.calls).toEqual(['start', 'stop']);
});

test('asks the source again when the learner changes a language', async () => {
  const study = await openStudy();
  study.show(film);
  await study.local.set({ settings: { v: 2, studyLang: 'en', nativeLang: 'fr' } });
  await settle();
  // The calls include the first start, so 2 means one reload. The lines stay, as their own
  // language is the same.
  expect([study.source.calls.length, study.store.get().list.cues.length]).toEqual([2, 3]);
  // Also while the subtitles are off: the lines come back in the new language.
  await study.local.set({ settings: { v: 2, studyLang: 'en', nativeLang: 'es', enabled: false } });
  await settle();
  expect([study.source.calls.length, study.store.get().list.cues.length]).toEqual([3, 0]);
  await study.local.set({ settings: { v: 2, studyLang: 'en', nativeLang: 'es' } });
  await settle();
  // Turning the subtitles on brings the lines back without another call, because the languages did
  // not change this time.
  expect([study.source.calls.length, study.store.get().list.cues.length]).toEqual([3, 3]);
  await study.local.set({ settings: { v: 2, studyLang: 'de', nativeLang: 'es' } });
  await settle();
  // Another language to study drops the episode itself, so the list stays empty until the source
  // delivers again.
  expect([study.source.calls.length, study.store.get().list.cues.length]).toEqual([4, 0]);
});

test('screens that are built anew tell what the old ones did', async () => {
  const token = (surface: string): Token => ({ ...cat, surface, reading: surface, lemma: surface });
  const limited = { notes: {}, state: 'limited', until: 4e12 };
  const study = await openStudy({
    settings: { studyLang: 'ja' },
    answers: {
      TOKENIZE_EPISODE: () => [[token('やばい')]],
      EXPLAIN_NEED: () => limited,
    },
  });
  const { store, source, local, heard } = study;
  study.show(episodeOf('film', [{ ...cuesAt([1000, 2000])[0], text: 'やばい' } as never], 'ja'));
  source.emit('ad', true, 5000);
  source.emit('status', '字幕有误');
  await settle(100);
  // Gathers what the screens tell: the ad, the status and the last explain service they were
  // handed.
  const told = () => {
    const { ad, status } = store.get();
    return { ad, status, explain: heard.services.at(-1) };
  };
  const before = told();
  expect(before).toEqual({
    ad: { remainingMs: 5000 },
    status: '字幕有误',
    explain: { state: 'limited', until: 4e12 },
  });
  const settings = { v: 2, studyLang: 'ja', nativeLang: 'zh-Hans' };
  await local.set({ settings: { ...settings, enabled: false } });
  await settle();
  expect(told()).toMatchObject({ ad: null, status: '' });
  // Emptied so that the value read next can only come from the rebuilt screens.
  heard.services.length = 0;
  await local.set({ settings });
  await settle();
  expect(told()).toEqual(before);
});

test('finds a saved line by its time when other subtitles are on', async () => {
  const { show, host, player } = await openStudy();
  show(film);
  const line = { id: '', platform: 'local', episodeId: 'film', title: '', savedAt: '' } as const;
  // The saved time is 40 ms off the line at 1000, and the player goes to where that line begins.
  host.emit.lineOpen({ ...line, index: 0, begin: 1040 });
  expect(player.now()).toBe(1000);
  host.emit.lineOpen({ ...line, index: 80, begin: 2500 });
  expect([player.now(), player.paused()]).toEqual([2500, false]);
});

test('a line saved on another device gets its text, and the language of it', async () => {
  const place = { platform: 'youtube', episodeId: 'film', title: 'Film', index: 1, begin: 2000 };
  // Holds no text and no language, just the place, which matches the second line of the film.
  const line = { ...place, id: 'youtube:film|2000', savedAt: '2026-01-01T00:00:00Z' };
  const { show, store } = await openStudy({
    platform: 'youtube',
    stored: { lines: [line], accountPrefs: { lines: { on: true } } },
  });
  show({ ...film, platform: 'youtube' });
  await settle();
  expect(store.get().list.lines).toEqual([{ ...line, text: '2', lang: 'en' }]);
});

test('a star stands on its own line, in its own language', async () => {
  // Both lines begin at 1000 and differ in their end, so the begin alone cannot tell which one is
  // starred.
  const [question, answer] = cuesAt([1000, 2000], [1000, 2500]);
  const film = (lang: string, ...texts: string[]) =>
    episodeOf(
      'film',
      [question, answer].flatMap((cue, at) => (cue ? { ...cue, text: texts[at] ?? '' } : [])),
      lang,
    );
  const { show, host, store, local, source } = await openStudy();
  const stars = () => store.get().list.savedCues;
  show(film('en', 'Why?', 'No!'));
  // Presses the star of one line and returns the indexes that are starred afterwards; a second
  // press takes the star away.
  const press = async (index: number) => {
    host.emit.cueSave(index);
    await settle();
    return stars();
  };
  expect([await press(0), await press(1)]).toEqual([[0], [0, 1]]);
  expect(await press(0)).toEqual([1]);

  source.calls.length = 0;
  await local.set({ settings: { v: 2, studyLang: 'ko', nativeLang: 'zh-Hans' } });
  await settle();
  show(film('ko', '왜?', '아니!'));
  // The episode and the times are the same as before, but the star belongs to the English line.
  expect(stars()).toEqual([]);
  expect(await press(1)).toEqual([1]);
  const { lines } = (await local.get('lines')) as { lines: { text: string }[] };
  // 'Why?' was unstarred above; the English 'No!' is kept beside the Korean line saved at the same
  // time.
  expect(lines.map(({ text }) => text)).toEqual(['No!', '아니!']);
});
