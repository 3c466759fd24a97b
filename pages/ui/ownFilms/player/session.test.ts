/*
 * Runs whole sessions of the film player against an in-memory IndexedDB and a fake disk, and
 * checks what the learner would see: subtitle lines, playback position, recent cards and notices.
 * Most tests drop files, wait with plays() until the named episode is on, then drive the fake film
 * by setting its fields and telling it events. A second openPlayer() stands for the next run: it
 * starts with a new session but finds what the first one stored. The disk and the stored records
 * are therefore shared state, set anew before each test, while spies, timers and the interface
 * language are put back by the tests that change them.
 */
import 'fake-indexeddb/auto';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { ensureUiLang, setUiLang } from '../../../../src/i18n';
import { listSavedLines, storeSavedLine } from '../../../../src/saved';
import type { StudyLang } from '../../../../src/settings/languagesToStudy';
import { rememberLangChoice } from '../../stores/chosenCaptions';
import { copiesOf, disk, fillDisk, openPlayer, takeNewMachine } from './testing/openPlayer';

/**
 * Cue n begins at second n, counted from 0, and lasts 900 ms: the second line becomes cue 2 at
 * 00:00:01,000 --> 00:00:01,900. The seconds have a single digit after a fixed 0, so ten lines are
 * the limit. The join adds the blank line that SRT needs between cues.
 */
const srt = (...lines: readonly string[]) =>
  lines.map((line, at) => `${at + 1}\n00:00:0${at},000 --> 00:00:0${at},900\n${line}\n`).join('\n');
/**
 * All three texts get the same timing from srt(), so a Japanese cue and a Chinese one pair up line
 * by line.
 */
const JA = srt('もう行っちゃった？', 'うん、さっきね。');
const ZH = srt('已经走了吗？', '嗯，刚走的。');
const EN = srt('Has it left already?', 'Yes, just a moment ago.');

beforeEach(() => {
  takeNewMachine();
  // Node has no document; a bare EventTarget is enough for code that adds listeners to it.
  vi.stubGlobal('document', new EventTarget());
  fillDisk([
    ['/town/Town 1.mp4', 'one'],
    ['/town/Town 1.ja.srt', JA],
    ['/town/Town 1.zh.srt', ZH],
    ['/town/Town 2.mp4', 'the second'],
    ['/town/Town 2.ja.srt', srt('二話')],
  ]);
});
// This takes back the document stub but no spies, so a test that leaves a spy on must restore it
// itself.
afterEach(() => vi.unstubAllGlobals());

// The numbers serve both as percent in the title and as seconds of currentTime. 92 already counts
// as done yet still goes on at 92, while 96 starts over at 0: being finished and starting over
// have separate limits.
test.each([
  { stopped: 40, goesOn: 40, done: false },
  { stopped: 92, goesOn: 92, done: true },
  { stopped: 96, goesOn: 0, done: true },
])('an episode left at $stopped % goes on at $goesOn %', async ({ stopped, goesOn, done }) => {
  const before = openPlayer();
  await before.drop('/town');
  await before.plays('第 1 集');
  expect(before.lines()).toEqual(['もう行っちゃった？', '已经走了吗？']);
  // The offset is added when a subtitle time is turned into a film time: the seek to 7000 ms below
  // lands at 7000 + 700 = 7700 ms, thus 7.7.
  before.session.nudgeOffset(700);
  before.film.watchTo(stopped);
  // A look at a line that was saved earlier, up to the film's end.
  const episodeId = before.session.currentEpisodeId() ?? '';
  before.look.set({ episodeId, lang: 'ja' });
  before.session.seek(7000);
  // An ended film would count as finished if this place were saved. save() has to return early
  // while the look is on, or the row that stopped at 40 would come out as done.
  before.film.ended = true;
  before.film.tell('seeked');
  expect(before.film.currentTime).toBe(7.7);
  before.film.ended = false;
  // Ending the look makes followLook() go back to the stored place, which the seek to 7.7 must not
  // have overwritten.
  before.look.set(null);
  expect(before.film.currentTime).toBe(goesOn);
  // While the learner is jumping, save() returns before it stores anything, so 99 must not turn up
  // as the place in the next run.
  before.learner.isJumping = true;
  before.film.currentTime = 99;
  before.film.tell('seeked');
  before.session.back();

  const { session, film, plays } = openPlayer();
  await session.refreshRecent();
  const { recent } = session.get();
  // The progress is 1/2 in all three rows, also where done is false, so it doesn't count finished
  // episodes.
  expect(recent).toMatchObject([{ name: 'town', progress: '1/2', missing: false }]);
  await session.openRecent(recent[0]?.id ?? '');
  await plays('第 1 集');
  expect(film.currentTime).toBe(goesOn);
  expect(session.get()).toMatchObject({ offsetMs: 700, episodes: [{ done }, { done: false }] });
});

test('who leaves a saved line before its film has loaded goes on where they were', async () => {
  const { session, film, look, drop, plays } = openPlayer();
  await drop('/town');
  await plays('第 1 集');
  film.watchTo(80);
  const episodeId = session.currentEpisodeId() ?? '';
  // Another episode has to be on, so that opening the first one again means loading it anew.
  session.playNext();
  await plays('第 2 集');
  const found = await session.findEpisode(episodeId);
  look.set({ episodeId, lang: 'ja' });
  // This isn't awaited on purpose: the look must end while the film is still loading. restore()
  // would go to 70,000 ms if that target were still set; once it is dropped, the stored 80 seconds
  // decide.
  if (found.ok) void found.open(70_000);
  look.set(null);
  await plays('第 1 集');
  expect(film.currentTime).toBe(80);
});

test('subtitles from elsewhere serve the line they fit, also in the next run', async () => {
  fillDisk([
    ['/film/Harbour.mp4', 'film'],
    ['/subs/a.srt', ZH],
    ['/subs/b.srt', JA],
    ['/subs/c.srt', EN],
  ]);
  const { session, lines, drop, plays } = openPlayer();
  await drop('/film/Harbour.mp4');
  await plays('Harbour');
  expect(session.get().subtitleNotice).toBe('这一集没找到字幕，把字幕文件拖进来就能用');
  await drop('/subs/c.srt');
  expect(session.get().subtitleNotice).toBe('这份字幕里没有日文，Tessaline 要日文字幕才能用');
  // The Chinese file comes first here, yet Japanese is expected on the first line: language
  // decides the place, not the order of the drop.
  await drop('/subs/a.srt', '/subs/b.srt');
  await drop('/subs/b.srt');
  await drop('/subs/c.srt'); // nobody reads it, so it takes nobody's place
  expect(lines()).toEqual(['もう行っちゃった？', '已经走了吗？']);
  // b.srt was dropped twice and c.srt too, but each is listed once, in the order of its first
  // arrival.
  expect(session.get().subs?.options.map(({ name }) => name)).toEqual(['c.srt', 'a.srt', 'b.srt']);
  session.back();

  const next = openPlayer();
  await next.drop('/film/Harbour.mp4');
  await next.plays('Harbour');
  expect(next.lines()).toEqual(['もう行っちゃった？', '已经走了吗？']);
});

test.each(['before', 'after'])(
  'subtitles from elsewhere serve the next run also where their language was chosen %s they came',
  async (moment) => {
    fillDisk([
      ['/film/Harbour.mp4', 'film'],
      ['/subs/c.srt', EN],
    ]);
    const { session, lines, drop, plays } = openPlayer();
    await drop('/film/Harbour.mp4');
    await plays('Harbour');
    // The same two steps run in either order around the language choice, and both must lead to
    // English in this run and the next.
    if (moment === 'after') await drop('/subs/c.srt');
    await rememberLangChoice({ lang: 'en', source: 'manual' }, true);
    if (moment === 'before') await drop('/subs/c.srt');
    expect(lines()[0]).toBe('Has it left already?');
    session.back();

    const next = openPlayer();
    await next.drop('/film/Harbour.mp4');
    await next.plays('Harbour');
    expect(next.lines()[0]).toBe('Has it left already?');
  },
);

test('each film has a language of its own, and keeps it while others are studied', async () => {
  fillDisk([
    ['/two/Harbour.mp4', 'film'],
    ['/two/Harbour.ja.srt', JA],
    ['/two/Harbour.en.srt', EN],
  ]);
  const { session, learner, settings, look, lines, drop, plays } = openPlayer();
  const [ja, en] = ['もう行っちゃった？', 'Has it left already?'];
  const study = (studyLang: StudyLang) => settings.patch({ studyLang });
  await drop('/two/Harbour.mp4', '/two/Harbour.ja.srt', '/two/Harbour.en.srt');
  await plays('Harbour');
  study('en');
  expect(lines()[0]).toBe(en);
  // There are no Korean subtitles here, so the film stays with English instead of losing its first
  // line.
  study('ko');
  expect(lines()[0]).toBe(en);
  // A line that was saved in Japanese, until the film is left.
  const episodeId = session.currentEpisodeId() ?? '';
  look.set({ episodeId, lang: 'ja' });
  expect(lines()[0]).toBe(ja);
  look.set(null);
  expect(lines()[0]).toBe(en);
  // What comes from another machine leaves the film before them as it is.
  learner.isBefore = true;
  study('ja');
  expect(lines()[0]).toBe(en);
  // Who changes the language before the film is told that there is nothing in it.
  learner.isChoosing = true;
  study('de');
  expect([lines()[0], session.get().subs?.studyLang]).toEqual([undefined, 'de']);

  // Nobody knows in which language a line from another device was saved.
  look.set({ episodeId, lang: null });
  expect(lines()[0]).toBe(ja);
  look.set(null);

  // What was chosen for want of better gives way to the language that is studied.
  await rememberLangChoice({ lang: 'en', source: 'manual' }, true);
  expect(lines()[0]).toBe(en);
  study('ja');
  expect(lines()[0]).toBe(ja);
});

test('a film whose sound was converted stays the same film, also where earlier versions made it two', async () => {
  const [path, copy] = ['/town/Town 1.mp4', `${copiesOf('/town/Town 1.mp4')}/Town 1.mp4`];
  disk.set(copy, 'with sound');
  disk.set('/town/Town 1.take 2.srt', srt('ねえ、聞いて'));
  const before = openPlayer();
  // The converted copy is opened as if it were the film itself, so that its place, subtitle choice
  // and saved line are recorded from there.
  await before.drop(copy, '/town/Town 1.ja.srt', '/town/Town 1.take 2.srt');
  await before.plays('Town 1');
  await before.session.chooseSub('primary', 'town/Town 1.take 2.srt');
  before.film.watchTo(40);
  const episodeId = before.session.currentEpisodeId() ?? '';
  await storeSavedLine({ platform: 'local', episodeId, title: '', index: 1, begin: 1000 });
  before.session.back();

  // It was tidied away since.
  disk.delete(copy);
  const { session, film, lines, drop, plays } = openPlayer();
  await drop(path, '/town/Town 1.ja.srt');
  await plays('Town 1');
  expect([film.src, film.currentTime]).toEqual([`app://media/${path}`, 40]);
  expect(lines()[0]).toBe('ねえ、聞いて');
  await vi.waitFor(() => expect(session.get().recent).toHaveLength(1));
  const id = session.currentEpisodeId();
  // The array must match in length too: the line saved under the copy now belongs to the film's
  // present id, and exists once.
  expect(await listSavedLines()).toMatchObject([{ id: `local:${id}|1000`, episodeId: id }]);

  disk.set(copy, 'with sound');
  // No event is told after this, so 50 differs from the 40 stored before. Changing to the copy
  // must keep the current place, not fall back to the stored one.
  film.currentTime = 50;
  await session.followSound();
  await vi.waitFor(() => expect(film.currentTime).toBe(50));
  expect([film.src, film.paused]).toEqual([`app://media/${copy}`, false]);
  // The source is now the copy, but playedSound() still names the original path. convert() in
  // filmSound.ts compares that path after its wait to see whether the same film is open.
  expect([session.currentEpisodeId(), session.playedSound()?.path]).toEqual([id, path]);
});

test('a film that vanishes keeps its place, and goes on there once it is back', async () => {
  const { session, film, learner, drop, plays } = openPlayer();
  await drop('/town');
  await plays('第 1 集');
  film.watchTo(30);
  disk.delete('/town/Town 1.mp4');
  session.mediaMissing('Town 1.mp4');
  expect([session.get().stageError, film.src]).toEqual([{ reason: 'gone' }, '']);

  learner.lacks = 'No connection';
  // With the source emptied, play() acts as a request to try the file again. What the learner
  // lacks is checked first and shown as the hint, without loading anything.
  await film.play();
  await vi.waitFor(() => expect(session.get().hint).toBe(learner.lacks));
  expect(film.src).toBe('');
  learner.lacks = null;
  vi.spyOn(console, 'warn').mockImplementationOnce(() => undefined);
  await film.play();
  await vi.waitFor(() => expect(session.get().episodes[0]?.failed).toBe(true));
  disk.set('/town/Town 1.mp4', 'one');
  await film.play();
  await plays('第 1 集');
  expect([session.get().stageError, film.currentTime]).toEqual([null, 30]);
});

/** Another film plays than the one with this id. */
async function openAfterHarbour() {
  disk.set('/film/Harbour.mp4', 'film');
  const player = openPlayer();
  await player.drop('/film/Harbour.mp4');
  await player.plays('Harbour');
  // The id must be read before the next drop, since currentEpisodeId() follows whatever is open.
  const id = player.session.currentEpisodeId() ?? '';
  await player.drop('/town');
  await player.plays('第 1 集');
  return { ...player, id };
}

test('what plays goes on while an episode is looked for that is gone', async () => {
  const { session, plays, id } = await openAfterHarbour();
  disk.delete('/film/Harbour.mp4');
  const before = session.get();
  const problem = '找不到这一集了，重新打开它所在的文件夹就能接着看';
  expect(await session.findEpisode(id)).toEqual({ ok: false, problem });
  expect(session.get()).toEqual(before);

  disk.set('/film/Harbour.mp4', 'film');
  const found = await session.findEpisode(id);
  // Finding an episode doesn't switch to it; the film changes once open() is called.
  expect(session.currentEpisodeId()).not.toBe(id);
  if (found.ok) await found.open();
  await plays('Harbour');
});

test('what was heard in a film serves until somebody has written subtitles for it', async () => {
  disk.set('/film/Harbour.mp4', 'film');
  // This differs from JA in one character of the first line (言 for 行), which is how the
  // expectations tell the heard text from the written one.
  disk.set('/heard/film/Harbour.mp4.srt', srt('もう言っちゃった？', 'うん、さっきね。'));
  const { session, lines, drop, plays } = openPlayer();
  await drop('/film');
  await plays('Harbour');
  disk.set('/subs/Harbour.srt', ZH);
  await drop('/subs/Harbour.srt');
  expect(lines()).toEqual(['もう言っちゃった？', '已经走了吗？']);
  session.back();
  disk.set('/film/Harbour.ja[cc].srt', JA);
  await drop('/film');
  await plays('Harbour');
  expect(lines()).toEqual(['もう行っちゃった？', '已经走了吗？']);
});

test('an episode is also found where a better copy has taken its place', async () => {
  const { session, plays, id } = await openAfterHarbour();
  disk.set('/film/Harbour.mp4', 'a sharper film');
  const found = await session.findEpisode(id);
  if (found.ok) await found.open();
  await plays('Harbour');
  expect(found).toMatchObject({ ok: true, id: session.currentEpisodeId() });
  await vi.waitFor(() => expect(session.get().recent[0]).toMatchObject({ name: 'Harbour' }));
  // toMatchObject ignores extra fields, so the absence of progress needs a check of its own.
  expect(session.get().recent[0]).not.toHaveProperty('progress');
});

test('a film whose file is damaged can be seen again up to there', async () => {
  const { session, film, drop, plays } = openPlayer();
  await drop('/town');
  await plays('第 1 集');
  film.watchTo(30);
  // The constant is put on the object itself because Node has no MediaError to take it from; code
  // 3 is the decoding error.
  const error = { code: 3, MEDIA_ERR_DECODE: 3 };
  film.error = error;
  film.tell('error');
  // It resumes three seconds before the place of the damage: 30 - 3 = 27.
  await vi.waitFor(() => expect(film.currentTime).toBe(27));
  expect(session.get()).toMatchObject({
    stageError: null,
    hint: expect.stringContaining('不完整'),
  });
  // It isn't loaded again and again.
  film.error = error;
  film.tell('error');
  expect(session.get().stageError).toMatchObject({ reason: 'unplayable' });
});

test('a film whose drive was away opens once it is back, without another choice', async () => {
  const { session, drop, plays } = openPlayer();
  await drop('/town/Town 1.mp4');
  await plays('Town 1');
  session.back();
  // The entries are copied before the disk is cleared, so the same files can come back later.
  const drive = [...disk];
  disk.clear();
  await vi.waitFor(() => expect(session.get().recent).toHaveLength(1));
  const [card] = session.get().recent;
  if (!card) throw new Error('Nothing was opened');
  await session.openRecent(card.id);
  expect(session.get().recent).toMatchObject([{ missing: true }]);
  fillDisk(drive);
  await session.pickAgain(card);
  await plays('Town 1');
});

test('a film that is opened again plays, and not another one of its set', async () => {
  const { session, drop, plays } = openPlayer();
  await drop('/town/Town 1.mp4', '/town/Town 2.mp4');
  await plays('Town 1');
  session.select(1);
  await plays('Town 2');
  await drop('/town/Town 1.mp4');
  await plays('Town 1');
  expect(session.get().episodes).toHaveLength(2);
  session.select(1);
  await plays('Town 2');
  // A recent card goes on with the episode played last, Town 2, whereas dropping a file opens that
  // very file.
  await session.openRecent(session.get().recent[0]?.id ?? '');
  await plays('Town 2');
});

test('seasons opened together are one show, and its episodes speak the language of the interface', async () => {
  const paths = ['/tv/Show S1/01.mp4', '/tv/Show S2/01.mp4'];
  // Both files are called 01.mp4, so each gets its own path as content to keep the two apart.
  for (const path of paths) disk.set(path, path);
  const { session, drop, plays } = openPlayer();
  await drop(...paths);
  await plays('Show S1 · 第 1 集');
  expect(session.get()).toMatchObject({ folderName: 'Show', recent: [{ name: 'Show' }] });
  await ensureUiLang('ja');
  setUiLang('ja');
  try {
    session.refreshTexts();
    const { episodeLabel, episodes } = session.get();
    expect([episodeLabel, episodes[1]?.label]).toEqual(['Show S1 · 第1話', 'Show S2 · 第1話']);
    disk.set('/tv/Ebb [03].mp4', 'alone');
    await drop('/tv/Ebb [03].mp4');
    await vi.waitFor(() => expect(session.get().recent[0]).toMatchObject({ name: 'Ebb 第3話' }));
  } finally {
    // The interface language outlives the test, and other tests expect Chinese labels.
    setUiLang('zh-Hans');
  }
});

test('a film plays also where nothing can be read or stored', async () => {
  vi.spyOn(console, 'warn').mockReturnValue();
  const { drop, plays, lines } = openPlayer();
  // The database fails at every opening, but the fake disk still works, so film and subtitles must
  // not depend on the records.
  vi.spyOn(indexedDB, 'open').mockImplementation(() => {
    throw new DOMException('The disk is full', 'QuotaExceededError');
  });
  try {
    await drop('/town');
    await plays('第 1 集');
    expect(lines()).toEqual(['もう行っちゃった？', '已经走了吗？']);
  } finally {
    vi.restoreAllMocks();
  }
});

test('what was asked for last is opened, and the next episode follows by itself', async () => {
  disk.set('/other/Film.mp4', 'film');
  const { session, film, learner, drop, plays } = openPlayer();
  // Both are asked for at once, and the later request must win whichever finishes first.
  await Promise.all([drop('/other/Film.mp4'), drop('/town')]);
  await plays('第 1 集');
  learner.isBusy = true;
  film.tell('ended');
  expect(session.get().nextUp).toBeNull();
  learner.isBusy = false;
  // Just the interval is faked, for the countdown; timeouts stay real, so waiting elsewhere isn't
  // frozen.
  vi.useFakeTimers({ toFake: ['setInterval', 'clearInterval'] });
  try {
    film.tell('ended');
    // Seeking after the end calls off the countdown, so the next ended has to start again from 5.
    film.tell('seeking');
    expect(session.get().nextUp).toBeNull();
    film.tell('ended');
    expect(session.get().nextUp).toEqual({ label: '第 2 集', left: 5 });
    vi.advanceTimersByTime(5000);
  } finally {
    vi.useRealTimers();
  }
  await plays('第 2 集');
  // Episode 2 is the last of the folder, so nothing is offered after it.
  film.tell('ended');
  expect(session.get().nextUp).toBeNull();
});
