import { expect, test } from 'vitest';
import { createTranscriptShare, shareable } from '.';

const episode = {
  key: 'rss:https://show.example/feed#1',
  audioUrl: 'https://show.example/1.mp3',
  feedUrl: 'https://show.example/feed',
  showTitle: 'Show',
};

test.each([
  { isShared: true },
  { isShared: true, key: 'podcast:5d2f#ep 1' },
  { isShared: true, audioUrl: 'https://show.example/1.mp3?updated=2' },
  { isShared: false, audioUrl: null },
  { isShared: false, audioUrl: 'https://show.example/1.mp3?X-Signature=ab' },
  { isShared: false, audioUrl: 'show.example' },
  { isShared: false, feedUrl: 'https://anna:tide@show.example/feed' },
  { isShared: false, feedUrl: 'https://show.example/feed?auth=1' },
  { isShared: false, feedUrl: null, key: 'podcast:5d2f#1' },
  { isShared: false, key: 'rss:https://show.example/feed?token=1#1' },
  { isShared: false, key: 'local:1' },
])('shares transcripts of public episodes only: $isShared for $key $audioUrl $feedUrl', (row) => {
  const { isShared, ...changes } = row;
  expect(shareable({ ...episode, ...changes })).toBe(isShared);
});

test('asks the server as the signed-in user, and nobody while signed out', async () => {
  const asked: unknown[] = [];
  const shareOf = (token: string | null) =>
    createTranscriptShare({
      apiUrl: 'https://api.example',
      token: async () => token,
      async fetch(url, { method, body }) {
        asked.push([method, url, JSON.parse(`${body}`)]);
        return Response.json({ found: true, lang: 'en', vtt: 'WEBVTT', sig: 'AQI=' });
      },
    });
  expect(await shareOf(null).get('key')).toBeUndefined();
  const shared = await shareOf('mine').get('key');
  expect(shared).toEqual({ lang: 'en', vtt: 'WEBVTT', sig: Buffer.of(1, 2) });
  if (shared) await shareOf('mine').put('key', shared);
  const who = { token: 'mine', client: 'desktop', key: 'key' };
  expect(asked).toEqual([
    ['POST', 'https://api.example/transcript/v1/get', who],
    [
      'POST',
      'https://api.example/transcript/v1/put',
      { ...who, lang: 'en', vtt: 'WEBVTT', sig: 'AQI=' },
    ],
  ]);
});
