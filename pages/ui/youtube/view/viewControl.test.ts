/*
 * Drives the whole view control through a fake bridge and checks what comes out of it. Ticks,
 * navigations and events go in through the listeners that the control registers. What it does is
 * read from its state, from the commands sent to the view, from the calls a study session hears,
 * and from the studied language in `materialLangs`. Most steps run synchronously, so their effects
 * can be checked on the next line. Transcripts and stored choices arrive through promises, and are
 * waited for.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { Bridge } from '../../../../src/bridge/channels';
import { installMemoryStorage } from '../../../../src/browser/memoryStorage';
import type { Episode } from '../../../../src/core/episode';
import { DEFAULT_SETTINGS } from '../../../../src/settings/allDefaults';
import { saveSettings } from '../../../../src/settings/settingsStore';
import type { WebEvent, WebNav, WebTick } from '../../../../src/youtube/viewMessages';
import { readLangChoice } from '../../stores/chosenCaptions';
import { materialLangs } from '../../stores/materialLangs';
import { createViewControl } from './viewControl';

const cue = { index: 0, begin: 0, end: 1000, text: '海です', ruby: [] };
const episode = (id: string): Episode => ({
  platform: 'youtube',
  id,
  title: 'Sea',
  primary: { lang: 'ja', label: 'Japanese', kind: 'asr', cues: [cue] },
  secondary: null,
});

function openView() {
  // These do nothing only until `createViewControl` runs: it registers its listeners before it
  // returns, so the returned helpers reach the real ones.
  let tell: (event: WebEvent) => void = () => {};
  let go: (nav: WebNav) => void = () => {};
  let finish: Parameters<Bridge['reader']['onYtTranscript']>[0] = () => {};
  const command = vi.fn();
  const web = {
    command,
    open: vi.fn(),
    onEvent(listener: typeof tell) {
      tell = listener;
    },
    onNav(listener: typeof go) {
      go = listener;
    },
  } as unknown as Bridge['web'];
  const view = createViewControl({
    web,
    reader: {
      // With `none`, looking for an earlier transcript never loads lines. They come only after
      // `finishTranscript`, which makes the control fetch the cues; an empty list would be ignored
      // there.
      ytTranscript: async () => ({ state: 'none' }),
      ytCues: async () => [cue],
      ytStart: async () => undefined,
      ytStop: async () => undefined,
      onYtTranscript: (listener) => {
        finish = listener;
        return () => {};
      },
    },
  });
  const heard: unknown[] = [];
  // The adapter is made but not started. Until a test calls `start`, the feed talks to deaf
  // listeners and `heard` stays empty.
  const adapter = view.createAdapter(() => DEFAULT_SETTINGS);
  // The label tells the two sources apart: `Japanese` for the site's captions, `转写` for a
  // transcript.
  adapter.onEpisode(({ id, primary }) => heard.push(`${id} ${primary.label}`));
  adapter.onStatus((text) => heard.push(text));
  adapter.onClear(() => heard.push('clear'));
  adapter.onAbsent?.(() => heard.push('absent'));
  adapter.onAd?.((on) => heard.push(on ? 'ad' : 'no ad'));
  return {
    view,
    command,
    heard,
    adapter,
    tell: (event: WebEvent) => tell(event),
    // By default a video of this length is playing at volume 1, which equals the common volume
    // here, so a plain tick sends no volume command.
    tick: (id: string | null, more: Partial<WebTick> = {}) =>
      tell({
        type: 'tick',
        t: 0,
        at: Date.now(),
        paused: false,
        rate: 1,
        ad: false,
        dur: 300,
        id,
        muted: false,
        volume: 1,
        blocked: false,
        channel: 'NHK',
        channelId: 'UC1',
        ...more,
      }),
    go: (watchId: string | null, more: Partial<WebNav> = {}) =>
      go({ url: '', watchId, title: '(3) Sea - YouTube', failed: false, canBack: true, ...more }),
    finishTranscript: (id: string) => finish({ id, status: { state: 'done' } }),
  };
}

beforeEach(() => {
  installMemoryStorage();
  vi.stubGlobal('localStorage', { getItem: () => null, setItem: () => {} });
});

// The episode comes before `start`, so the session gets it replayed. Two equal ad ticks give one
// `ad`, because only a change is told; the second `ad` in the list follows `clear`.
test('a session hears what is there already, and each advertisement', () => {
  const { view, adapter, heard, tell, tick, go } = openView();
  go('a', { title: 'Home - YouTube' });
  expect(view.get()).toMatchObject({ watchId: 'a', title: '', phase: 'loading' });
  go('a');
  expect(view.get().title).toBe('Sea');
  tell({ type: 'episode', episode: episode('a') });
  adapter.start();
  tick('a', { ad: true });
  tick('a', { ad: true });
  // The next video begins with one: its badge must outlive the old lines.
  tell({ type: 'clear' });
  tick('a');
  expect(heard).toEqual(['a Japanese', 'ad', 'clear', 'ad', 'no ad']);
});

test('another video begins with nothing of the one before', () => {
  const { view, tell, tick, go } = openView();
  go('a');
  tick('a', { t: 80_000 });
  tell({ type: 'status', text: '字幕加载失败：超时' });
  expect(view.get()).toMatchObject({ phase: 'failed', subsError: '字幕加载失败：超时' });
  go('b');
  expect(view.get()).toMatchObject({ phase: 'loading', subsError: '', channel: '', tracks: [] });
  expect(view.media.currentTime).toBe(0);
  // The player follows a little later than the address, and may begin with an advertisement.
  tick('b', { t: 80_000 });
  tell({ type: 'clear' });
  tick('b', { ad: true, dur: 0 });
  expect(view.media.duration).toBeNaN();
});

// Paused, without a length and without an ad, the first tick counts as having no video yet. The
// next differs by 0.6, far over the slack of 0.005, and sets the volume; the third finds it
// already looked at.
test('a new video gets the common volume as soon as it can be set', () => {
  const { command, tick, go } = openView();
  go('a');
  tick('a', { paused: true, dur: 0 });
  expect(command).not.toHaveBeenCalled();
  tick('a', { volume: 0.4 });
  tick('a', { volume: 0.4 });
  expect(command.mock.calls).toEqual([[{ type: 'volume', value: 1 }]]);
});

// The address keeps its id, so `go` resets nothing the second time. It is `clear` that empties
// `using` and allows the remembered choice to be applied again; otherwise the track would count as
// loaded already and not be sent.
test('a video that is opened again gets its volume and its chosen subtitles again', async () => {
  const { view, command, tell, tick, go } = openView();
  const track = { lang: 'en', kind: 'manual' } as const;
  const begin = () => {
    go('a');
    tell({ type: 'clear' });
    tell({ type: 'tracks', id: 'a', tracks: [{ ...track, label: 'English' }] });
    tick('a', { volume: 0.4 });
  };
  begin();
  view.captions.choose(track, false);
  command.mockClear();
  begin();
  expect(command.mock.calls).toEqual([[{ type: 'track', track }], [{ type: 'volume', value: 1 }]]);
});

// `en-GB` is normalized to `en`. Entering `b` drops the language found in the old lines.
test('lines in another language than the learner’s are studied in theirs', () => {
  const { view, tell, go } = openView();
  view.captions.setWatching(true);
  const { primary, ...english } = episode('a');
  go('a');
  tell({ type: 'episode', episode: { ...english, primary: { ...primary, lang: 'en-GB' } } });
  expect(materialLangs.youtube.get()).toBe('en');
  go('b');
  expect(materialLangs.youtube.get()).toBeNull();
});

test('a studied video keeps its language when another machine sends another one', async () => {
  const { view, tell, go } = openView();
  go('a');
  view.captions.setWatching(true);
  tell({ type: 'episode', episode: episode('a') });
  await saveSettings({ studyLang: 'en' });
  expect(materialLangs.youtube.get()).toBe('ja');
});

// The tick of `a` must not use up the start meant for `b`. At 20 040 the player is 686 ms early,
// less than the second an address can lose, so it seeks once; the start is then forgotten and 20
// 120 changes nothing.
test('a saved line begins at its own time, and not at the second before', () => {
  const { view, command, tick, go } = openView();
  view.open('https://www.youtube.com/watch?v=b&t=20', { id: 'b', ms: 20_726 });
  tick('a', { t: 20_000 });
  expect(command).not.toHaveBeenCalled();
  go('b');
  tick('b', { t: 20_040 });
  tick('b', { t: 20_120 });
  expect(command.mock.calls).toEqual([[{ type: 'seek', ms: 20_726 }]]);
});

test('a saved line is shown in its own language, for this time only', () => {
  const { view, command, tell, go } = openView();
  const track = { lang: 'fr', kind: 'manual' } as const;
  const tracks = [
    { lang: 'ja', kind: 'asr', label: 'Japanese' } as const,
    { ...track, label: 'French' },
  ];
  // No tracks are known yet, so the line is only kept until those of its video arrive.
  view.captions.lookAt({ videoId: 'a', lang: 'fr' });
  // Both videos offer the same French track, so only the id keeps `b` from getting it.
  for (const id of ['a', 'b']) {
    go(id);
    view.captions.setWatching(true);
    tell({ type: 'tracks', id, tracks });
  }
  expect(command.mock.calls).toEqual([[{ type: 'track', track }]]);
});

// While the transcript is studied, the site's absence, episode and status are ignored. The second
// `a 转写` comes from `reload`, which has to repeat the lines itself.
test('a transcript takes the place of the captions, and keeps it', async () => {
  const { view, adapter, heard, tell, go, finishTranscript } = openView();
  adapter.start();
  go('a');
  tell({ type: 'absent' });
  expect(view.get().phase).toBe('absent');
  finishTranscript('a');
  await vi.waitFor(() => expect(view.get().phase).toBe('ready'));
  tell({ type: 'absent' });
  tell({ type: 'episode', episode: episode('a') });
  expect(view.get().using).toBe('whisper');
  // In another language the session begins anew.
  adapter.reload();
  tell({ type: 'status', text: '字幕加载失败：超时' });
  expect(heard).toEqual(['absent', 'a 转写', 'a 转写']);
});

test('the subtitles chosen for a channel are there in its next video', async () => {
  const { view, command, tell, tick, go } = openView();
  const tracks = [
    { lang: 'ja', kind: 'asr', label: 'Japanese' },
    { lang: 'en', kind: 'manual', label: 'English' },
  ] as const;
  go('a');
  tick('a');
  tell({ type: 'tracks', id: 'a', tracks });
  view.captions.choose({ lang: 'en', kind: 'manual' }, true);
  const { scope } = view.get();
  // `choose` doesn't wait for the choice to be stored. Without this, `b` could look for it too
  // early.
  await vi.waitFor(async () => expect(scope && (await readLangChoice(scope))).toBeTruthy());
  command.mockClear();

  go('b');
  // Only automatic English captions exist here: the choice of manual ones still holds for the
  // language, and takes this track.
  tell({ type: 'tracks', id: 'b', tracks: [{ lang: 'en', kind: 'asr', label: 'English' }] });
  tick('b');
  const track = { lang: 'en', kind: 'asr' };
  await vi.waitFor(() => expect(command).toHaveBeenCalledWith({ type: 'track', track }));

  // The site names the channel of a new video late, and that of the last one until then.
  tick('b', { channel: 'Harbour', channelId: 'UC2' });
  // The new channel has no choice of its own, so the track taken for the old one is released and
  // the view chooses again.
  await vi.waitFor(() => expect(command).toHaveBeenCalledWith({ type: 'track', track: null }));
});
