/*
 * Checks reading and writing of OPML lists, including nested folders, repeated feeds and empty
 * lists.
 */
import { expect, test } from 'vitest';
import { readOpml, writeOpml } from './subscriptionLists';

test('reads a list through its folders, each feed once', () => {
  // The second outline is a feed and a folder at once, with its address in a lowercase attribute;
  // `title` wins over `text`, and a feed with neither is called by its address.
  expect(
    readOpml(`<opml version="2.0"><body>
      <outline text="日本語"><outline text="天気" xmlUrl="https://a.example/1" htmlUrl="https://a.example"/>
        <outline title="話" text="x" xmlurl="https://a.example/2"><outline xmlUrl="https://a.example/3"/></outline></outline>
      <outline text="天気" xmlUrl="https://a.example/1"/></body></opml>`),
  ).toEqual([
    { title: '天気', url: 'https://a.example/1', siteUrl: 'https://a.example' },
    { title: '話', url: 'https://a.example/2' },
    { title: 'https://a.example/3', url: 'https://a.example/3' },
  ]);
  expect(() => readOpml('<html></html>')).toThrow();
});

test('reads back what it wrote', () => {
  const feeds = [
    { title: 'A & "B" <c>', url: 'https://a.example/?a=1&b=2', siteUrl: 'https://a.example/' },
  ];
  const text = writeOpml(feeds, Date.UTC(2025, 0, 1));
  expect(text).toContain('<title>Tessaline 订阅</title>');
  expect(readOpml(text)).toEqual(feeds);
  // The placeholder outline written for an empty list has no address, so reading skips it.
  expect(readOpml(writeOpml([], 0))).toEqual([]);
});
