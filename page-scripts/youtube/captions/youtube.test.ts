import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../fixtures/browser';

/** Plays the hook: each file has so many lines, or an HTTP status that refuses it. */
const CODE = `
import { createYoutubeAdapter } from './page-scripts/youtube/captions';
import { postToCs } from './page-scripts/youtube/hookMessages';

const file = (count) => JSON.stringify({
  events: Array.from({ length: count }, (_, at) => ({ tStartMs: at * 1000, segs: [{ utf8: 'a' }] })),
});
globalThis.study = ({ tracks, files, pinned = null, studyLang = 'ja' }, count) => new Promise((resolve) => {
  const end = () => { adapter.stop(); resolve(heard.list); };
  /** What comes after all that should come is heard, too. */
  const heard = { list: [], push(text) { this.list.push(text); if (this.list.length === count) setTimeout(end, 250); } };
  sessionStorage.clear();
  const adapter = createYoutubeAdapter(() => 'zh-Hans', {
    watchId: () => 'abcdefghijk',
    retryMs: 100,
    trackLang: () => studyLang,
    pinned: () => pinned,
    onTracks() {},
    post(command) {
      if (command.type !== 'FETCH_CAPTION') return;
      const { requestId, lang, asr, tlang } = command;
      const name = (asr ? 'a.' : '') + lang + (tlang ? '>' + tlang : '');
      const answers = files[name];
      const answer = Array.isArray(answers) ? answers.shift() : answers;
      const isRefused = answer >= 400;
      postToCs({ type: 'CAPTION', requestId, status: isRefused ? answer : 200,
        text: isRefused ? null : file(answer), error: isRefused ? '会员过期了，请到别处登录' : null });
    },
  });
  const side = (track) => track ? [track.kind, track.lang, track.cues.length].filter((part) => part !== undefined).join(' ') : 'none';
  adapter.onEpisode(({ primary, secondary }) => heard.push(side(primary) + ' + ' + side(secondary)));
  adapter.onNotice((text) => heard.push(text));
  adapter.onStatus((text) => text.startsWith('正在') || text === '' || heard.push(text));
  adapter.onAbsent((lang) => heard.push('nothing in ' + lang));
  adapter.start();
  postToCs({ type: 'TRACKS', platform: 'youtube', videoId: 'abcdefghijk', title: 'A',
    translations: ['zh-Hans'],
    tracks: tracks.split(' ').map((code) => ({ lang: code.replace('a.', ''), label: code,
      kind: code.startsWith('a.') ? 'asr' : 'manual', format: 'json3', url: '' })) });
  setTimeout(end, 60_000);
});`;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage('<!doctype html>', CODE);
});
afterAll(() => browser?.close());

test.each([
  {
    name: 'a greeting in place of captions',
    tracks: 'ja a.ja zh-Hans',
    files: { ja: 3, 'a.ja': 200, 'zh-Hans': 8 },
    heard: ['asr ja 200 + zh-Hans 8'],
  },
  {
    name: 'a short video',
    tracks: 'ja a.ja',
    files: { ja: 3, 'a.ja': 2, 'ja>zh-Hans': 3 },
    heard: ['manual ja 3 + zh-Hans 3'],
  },
  {
    name: 'a choice of the learner',
    tracks: 'ja a.ja zh-Hans',
    files: { ja: 2, 'a.ja': 200, 'zh-Hans': 8 },
    pinned: { lang: 'ja', kind: 'manual' },
    heard: ['manual ja 2 + zh-Hans 8'],
  },
  {
    name: 'translations that are refused at first',
    tracks: 'a.ja',
    files: { 'a.ja': 9, 'ja>zh-Hans': 0, 'a.ja>zh-Hans': [429, 9] },
    heard: ['asr ja 9 + none', 'asr ja 9 + zh-Hans 9'],
  },
  {
    name: 'a video in the learner’s own language',
    tracks: 'zh-Hant',
    files: { 'zh-Hant': 9 },
    heard: ['manual zh-Hant 9 + none'],
  },
  {
    name: 'refused captions, in words of ours',
    tracks: 'ja',
    files: { ja: 404 },
    heard: ['字幕加载失败：字幕下载失败（HTTP 404）'],
  },
  { name: 'an empty file', tracks: 'ja', files: { ja: 0 }, heard: ['日文字幕是空的'] },
  { name: 'an unknown language', tracks: 'sw', files: {}, heard: ['nothing in sw'] },
])('$name: $heard', async ({ name: _, heard, ...video }) => {
  const study = (given: readonly [video: object, count: number]) =>
    (globalThis as unknown as { study(video: object, count: number): unknown }).study(...given);
  expect(await browser.page.evaluate(study, [video, heard.length] as const)).toEqual(heard);
});
