/*
 * Checks how the spoken language, the sound tracks and the caption addresses are worked out from
 * plain objects shaped like the player's answers. No page or network is needed, since the
 * functions under test take all they use as arguments. The tables run from track codes and texts
 * to one expected language, and from one address to another or to an error. Short helpers build
 * the input, so a row shows only what matters to its case.
 */
import { expect, test } from 'vitest';
import { audioTracksOf, captionAudioTracksOf, NO_AUDIO } from './audioTracks';
import { captionUrl, playerCaptions, watchAudioLang } from './youtubeTracks';

/** "a.en" is recognised by the site, "en" was written by people. */
const tracksOf = (codes: string) =>
  codes
    .split(' ')
    .filter(Boolean)
    .map((code) => ({
      languageCode: code.replace('a.', ''),
      ...(code.startsWith('a.') && { kind: 'asr' }),
    }));

const about = (title: string, desc = '', author = '') => ({ title, desc, author });
const spokenInJapanese = { original: 'ja-JP', others: [] };
const german = { original: 'de-DE', others: ['en', 'ar'] };

// The first two rows differ only in the title: Japanese letters in it confirm the original and
// overrule the recognised English, while a Latin title leaves the recognised one standing. In the
// third, the dubs' languages are dropped and German alone remains. The row with "Vlog" has exactly
// the six kana that a description needs.
test.each([
  { tracks: 'a.en', audio: spokenInJapanese, texts: about('港のうた'), lang: 'ja-JP' },
  { tracks: 'a.en', audio: spokenInJapanese, texts: about('A harbour song'), lang: 'en' },
  { tracks: 'a.ar a.en a.de', audio: german, texts: about(''), lang: 'de' },
  { tracks: 'zh-Hans zh-Hant', audio: NO_AUDIO, texts: about(''), lang: 'zh' },
  { tracks: 'fr', audio: NO_AUDIO, texts: about('Песня о море'), lang: 'ru' },
  { tracks: 'en fr', audio: NO_AUDIO, texts: about('The best of the city'), lang: 'en' },
  { tracks: 'en nl', audio: NO_AUDIO, texts: about('De stad van het water'), lang: 'nl' },
  { tracks: 'en fr', audio: NO_AUDIO, texts: about('Songs'), lang: null },
  { tracks: 'en zh-TW', audio: NO_AUDIO, texts: about('台北夜市小吃'), lang: 'zh' },
  { tracks: 'en ja', audio: NO_AUDIO, texts: about('Vlog', '今日は港へ行きました'), lang: 'ja' },
  { tracks: '', audio: NO_AUDIO, texts: about('我的家在这里'), lang: 'zh' },
  // One borrowed sign makes no Japanese title.
  { tracks: 'en ja', audio: NO_AUDIO, texts: about('茶の間'), lang: null },
])(
  '"$texts.title" with the tracks "$tracks" is spoken in $lang',
  ({ tracks, audio, texts, lang }) => {
    expect(watchAudioLang(tracksOf(tracks), audio, texts)).toBe(lang);
  },
);

test('finds the original among the sounds', () => {
  const sound = (id: string, more = {}) => ({ audioTrack: { id, ...more } });
  expect(audioTracksOf([sound('en-US.4', { displayName: 'English original' })])).toEqual({
    original: 'en-US',
    others: [],
  });
  // No name marks the original here, and the ending ".4" is not read from media formats. Japanese
  // is found because it is the one language that isn't dubbed, though two tracks have it.
  const dubbed = [sound('ja.4'), sound('en.10', { isAutoDubbed: true }), sound('ja.2')];
  expect(audioTracksOf(dubbed)).toEqual({ original: 'ja', others: ['en'] });
  const listed = (...ids: string[]) => ids.map((audioTrackId) => ({ audioTrackId }));
  // In the caption list ".4" does mark the original, but without a dub beside it the mark is
  // ignored.
  expect(captionAudioTracksOf(listed('en-US.4'))).toEqual(NO_AUDIO);
  // ".3" has no language before its dot and is skipped.
  expect(captionAudioTracksOf(listed('de.10', 'en-US.4', '.3'))).toEqual({
    original: 'en-US',
    others: ['de'],
  });
});

test('sums up the captions of a player response', () => {
  const response = {
    videoDetails: { videoId: 'abcdefghijk', title: 'A', keywords: ['sea', 'sea', ' '] },
    captions: { playerCaptionsTracklistRenderer: { captionTracks: tracksOf('ja a.en zh-TW') } },
    microformat: { playerMicroformatRenderer: { publishDate: '2025-08-02T06:00:08-07:00' } },
  };
  // English is spoken because its track is the only recognised one. The second "sea" and the blank
  // keyword are gone.
  const info = { spoken: 'en', manual: ['ja', 'zh-Hant'], auto: ['en'], kw: ['sea'] };
  expect(playerCaptions(response)).toEqual({
    videoId: 'abcdefghijk',
    channelId: null,
    info: { ...info, pub: '2025-08-02' },
  });
  // With neither a caption list nor a playable status, the captions are unknown rather than none.
  expect(playerCaptions({ videoDetails: { videoId: 'abcdefghijk' } })?.info).toBeNull();
  expect(playerCaptions({})).toBeNull();
});

const captions = 'https://www.youtube.com/api/timedtext';

// The first row drops `kind`, since the wish names a language without `asr`. The second names
// none, so `lang` stays, while the old translation goes.
test.each([
  {
    base: '/api/timedtext?v=a&kind=asr&lang=en&signature=s&xosf=1',
    wish: { lang: 'ja', tlang: 'zh-Hans' },
    url: `${captions}?v=a&lang=ja&signature=s&fmt=json3&tlang=zh-Hans`,
  },
  { base: `${captions}?lang=en&tlang=fr`, wish: {}, url: `${captions}?lang=en&fmt=json3` },
])('$base becomes the address of another track', ({ base, wish, url }) => {
  expect(captionUrl(base, wish)).toBe(url);
});

// Scheme, port and host each change the origin. A user name does not, so that row needs its own
// check, and the last address can't be parsed at all.
test.each([
  'http://www.youtube.com/api/timedtext',
  'https://www.youtube.com:8443/api/timedtext',
  'https://anna@www.youtube.com/api/timedtext',
  'https://www.youtube.com.evil.example/api/timedtext',
  'https://www.youtube.com/api/timedtext/more',
  'http://[',
])('sends no cookies to %s', (address) => {
  expect(() => captionUrl(address, {})).toThrow('foreign-address');
});
