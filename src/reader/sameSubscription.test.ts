import { expect, test } from 'vitest';
import { itemKeyOf } from './sameEpisode';
import { feedUrlKey, sourceKeyOf } from './sameSubscription';

// Stored on every device: a row here may be added, never changed.
test.each([
  ['http://Example.COM/Feed/?b=2&utm_source=x&a=1#top', 'https://example.com/Feed?a=1&b=2'],
  ['https://example.com/Feed?a=1&b=2', 'https://example.com/Feed?a=1&b=2'],
  ['https://www.example.com/', 'https://www.example.com'],
  ['example.com:80/feed', 'https://example.com/feed'],
  [
    'https://me:secret@example.com:8443/feed?flag&UTM_x=1&b=',
    'https://example.com:8443/feed?b=&flag',
  ],
  ['https://example.com/%7Eme/%E6%97%A5%E6%9C%AC%2Ffeed', 'https://example.com/~me/日本%2Ffeed'],
  ['https://example.com/日本/%E6', 'https://example.com/%E6%97%A5%E6%9C%AC/%E6'],
])('the key of the feed %s is %s', (address, key) => expect(feedUrlKey(address)).toBe(key));

test.each([
  [{ guid: 'g', audioUrl: 'https://a.example/1.mp3' }, 'g'],
  [{ audioUrl: 'https://a.example/1.mp3?x=1', publishedAt: 5 }, 'https://a.example/1.mp3@5'],
  [
    {
      audioUrl:
        'https://www.podtrac.com/pts/redirect.mp3/chrt.fm/track/AB12/op3.dev/e,pg=1/https://a.example/1.mp3?x',
      publishedAt: 5,
    },
    'https://a.example/1.mp3@5',
  ],
  [{ link: 'https://a.example/1', title: 'One' }, 'https://a.example/1@0'],
  [{}, '@0'],
])('the key of the item %j ends in %s', (item, ending) => {
  expect(itemKeyOf('rss:x', item)).toBe(`rss:x#${ending}`);
});

test('a show that declares its own id keeps its key when it moves', () => {
  expect(sourceKeyOf('https://a.example/feed/', 'abc')).toBe('podcast:abc');
  expect(sourceKeyOf('https://a.example/feed/')).toBe('rss:https://a.example/feed');
});
