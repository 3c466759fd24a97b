/*
 * Feeds small handwritten documents through parseFeed, and single dates through readFeedDate, then
 * checks the records and times that come out. The first tests cover whole feeds in each format;
 * the later ones pin one rule at a time, such as which ids, episode numbers or lengths survive.
 * Last come broken, foreign and oversized inputs, which must be mended, refused or read quickly.
 * The RSS cases mostly share a channel wrapper, so that a test writes out only what it is about.
 */
import { expect, test } from 'vitest';
import type { Feed } from '../../../src/reader/records';
import { readFeedDate } from './feedDate';
import { parseFeed } from './parseFeed';

const channel = (content: string) => `
  <rss version="2.0" xmlns:itunes="http://www.itunes.com/dtds/podcast-1.0.dtd"
    xmlns:content="http://purl.org/rss/1.0/modules/content/" xmlns:media="http://search.yahoo.com/mrss/"
    xmlns:podcast="https://podcastindex.org/namespace/1.0">
  <channel><title>朝の番組</title><link>https://a.example/show/</link>${content}</channel></rss>`;

/**
 * The round trip through JSON drops keys that hold undefined. toEqual counts such keys as equal to
 * missing ones, so `audioType: undefined` in the expected record still matches.
 */
const plain = (feed: Feed) => JSON.parse(JSON.stringify(feed));

test('reads a podcast', () => {
  // The first enclosure is video and must be passed over. The second names no type and is found by
  // its ending alone, in capitals and with a query behind it. The transcript at a file: address
  // has to vanish, as the web does not serve it.
  const feed = parseFeed(
    channel(`
      <description>毎朝の&lt;b&gt;話&lt;/b&gt;</description><language>ja</language>
      <itunes:author>放送局</itunes:author><itunes:image href="https://a.example/c.png"/>
      <podcast:guid>11-22</podcast:guid>
      <item><guid>1</guid><title>第1話 &amp; 天気</title><link>/1</link>
        <pubDate>Wed, 04 Jun 2025 08:00:00 JST</pubDate><itunes:duration>1:00:05</itunes:duration>
        <itunes:episode>1</itunes:episode>
        <enclosure url="https://a.example/1.MP4" type="video/mp4"/>
        <enclosure url="https://a.example/1.MP3?from=rss" type=""/>
        <podcast:transcript url="https://a.example/1.srt" type="application/srt" language="ja"/>
        <podcast:transcript url="file:///1.srt" type="application/srt"/>
        <description>要約</description><content:encoded><![CDATA[<p>一</p><p>二</p>]]></content:encoded>
      </item>`),
  );
  // 08:00 in Japan is 23:00 UTC of the day before, and months count from 0 in Date.UTC, hence
  // (2025, 5, 3, 23). The duration 1:00:05 is 3600 + 5 = 3605 seconds.
  expect(plain(feed)).toEqual({
    kind: 'podcast',
    title: '朝の番組',
    author: '放送局',
    description: '毎朝の話',
    imageUrl: 'https://a.example/c.png',
    siteUrl: 'https://a.example/show/',
    language: 'ja',
    podcastGuid: '11-22',
    items: [
      {
        guid: '1',
        title: '第1話 & 天気',
        summary: '要約',
        body: '一\n二',
        link: 'https://a.example/1',
        publishedAt: Date.UTC(2025, 5, 3, 23),
        durationSec: 3605,
        audioUrl: 'https://a.example/1.MP3?from=rss',
        audioType: undefined,
        episode: 1,
        transcripts: [{ url: 'https://a.example/1.srt', type: 'application/srt', language: 'ja' }],
      },
    ],
  });
});

// One site in three formats, each leaning on other fallbacks. Atom puts a gemini: link before the
// usable one and names a tag in a plain title; RDF takes the id from rdf:about; JSON has only a
// modified date and an unclosed paragraph.
test.each([
  {
    format: 'Atom',
    text: `<feed xmlns="http://www.w3.org/2005/Atom"><title type="text">The &lt;details&gt; element</title>
      <link rel="alternate" href="https://a.example/"/><entry><id>x</id><title>一</title>
      <link rel="alternate" href="gemini://a.example/1"/><link rel="alternate" href="1.html"/>
      <updated>2025-06-04T00:00:00Z</updated><content type="html">&lt;p&gt;全文&lt;/p&gt;</content></entry></feed>`,
    title: 'The <details> element',
  },
  {
    format: 'RDF',
    text: `<rdf:RDF xmlns:rdf="http://www.w3.org/1999/02/22-rdf-syntax-ns#" xmlns="http://purl.org/rss/1.0/"
      xmlns:dc="http://purl.org/dc/elements/1.1/"><channel><title>記録</title><link>https://a.example/</link></channel>
      <item rdf:about="x"><title>一</title><link>https://a.example/1.html</link><description>全文</description>
      <dc:date>2025-06-04</dc:date></item></rdf:RDF>`,
    title: '記録',
  },
  {
    format: 'JSON',
    text: JSON.stringify({
      version: 'https://jsonfeed.org/version/1.1',
      title: '記録',
      home_page_url: 'https://a.example/',
      items: [
        {
          id: 'x',
          title: '一',
          url: '1.html',
          content_html: '<p>全文',
          date_modified: '2025-06-04',
        },
      ],
    }),
    title: '記録',
  },
])('reads a site in $format', ({ text, title }) => {
  // Only the fields common to the three are compared. Where a format has no summary of its own, as
  // in the Atom and JSON samples, the body "全文" must stand in for it.
  expect(parseFeed(text)).toMatchObject({
    kind: 'site',
    title,
    siteUrl: 'https://a.example/',
    items: [
      {
        guid: 'x',
        title: '一',
        summary: '全文',
        link: 'https://a.example/1.html',
        publishedAt: Date.UTC(2025, 5, 4),
      },
    ],
  });
});

test('a feed of the video site is one, whatever else is in it', () => {
  // The mp3 enclosure alone would make this a podcast; the channel id has to win over it.
  const feed =
    parseFeed(`<feed xmlns="http://www.w3.org/2005/Atom" xmlns:yt="http://www.youtube.com/xml/schemas/2015">
    <yt:channelId>UC1</yt:channelId><title>T</title><entry><id>1</id><title>a</title>
    <link rel="enclosure" href="https://a.example/1.mp3"/></entry></feed>`);
  expect(feed.kind).toBe('youtube');
});

test('lengths that no recording has are left out', () => {
  // lengthSec accepts 0 up to, but not including, 14 days, which is 1,209,600 seconds. Only 65
  // lies within that.
  const lengths = ['65', 'Infinity', '-5', '1e300'];
  const items = lengths.map(
    (length, at) =>
      `<item><guid>${at}</guid><title>a</title><itunes:duration>${length}</itunes:duration></item>`,
  );
  const { items: found } = parseFeed(channel(items.join('')));
  expect(found.map(({ durationSec }) => durationSec)).toEqual([65, ...Array(3).fill(undefined)]);
});

/**
 * Dates rise with the position, so the first number belongs to the oldest item. The day has a
 * single digit after the zero, which allows nine items at most.
 */
const numbered = (...numbers: readonly number[]) =>
  channel(
    numbers
      .map(
        (episode, at) => `<item><guid>${at}</guid><title>${at}</title>
        <itunes:episode>${episode}</itunes:episode><pubDate>2025-06-0${at + 1}</pubDate></item>`,
      )
      .join(''),
  );

// Numbers that fall as time goes on, like 10, 9, 8, count positions in a list and not episodes, so
// all are dropped. Two falling numbers are too few to lose theirs.
test.each([
  { numbers: [10, 9, 8], kept: [undefined, undefined, undefined] },
  { numbers: [1, 2, 3], kept: [1, 2, 3] },
  { numbers: [2, 1], kept: [2, 1] },
])('episode numbers $numbers from the oldest on stay as $kept', ({ numbers, kept }) => {
  expect(parseFeed(numbered(...numbers)).items.map(({ episode }) => episode)).toEqual(kept);
});

test('takes a thumbnail that a site writes as text', () => {
  const item = (thumbnail: string) => `<item><title>a</title>${thumbnail}</item>`;
  // The item without a thumbnail stands in the middle to show that pictures stay with their own
  // items: they are matched by position. The first address also needs its &amp; turned back into
  // &.
  const feed = parseFeed(
    channel(
      item('<media:thumbnail>https://a.example/1.png?a=1&amp;b=2</media:thumbnail>') +
        item('') +
        item('<media:thumbnail url="https://a.example/3.png"/>'),
    ),
  );
  expect(feed.items.map(({ imageUrl }) => imageUrl)).toEqual([
    'https://a.example/1.png?a=1&b=2',
    undefined,
    'https://a.example/3.png',
  ]);
});

// Each character of `ids` and `places` describes one item, and "-" in `kept` marks a lost id. In
// "xxyy" there are three pairs of id and place; x has two of them, more than half, so no item
// keeps it, while both y lead to one place and stay. In "xxyz" x has two of four, not more than
// half, so one item keeps it: the last listed when there are no dates, else the oldest.
test.each([
  { ids: 'xxyy', places: '1233', kept: '--yy' },
  { ids: 'xxyz', places: '1234', kept: '-xyz' },
  { ids: 'xxyz', places: '1234', dates: [2, 5, 3, 1], kept: 'x-yz' },
])('of items with the ids $ids, $kept keep theirs', ({ ids, places, dates, kept }) => {
  const items = [...ids].map(
    (id, at) => `<item><guid isPermaLink="false">${id}</guid><title>${at}</title>
      <link>https://a.example/${places[at]}</link>
      ${dates ? `<pubDate>2025-06-0${dates[at]}</pubDate>` : ''}</item>`,
  );
  const feed = parseFeed(channel(items.join('')));
  expect(feed.items.map(({ guid }) => guid ?? '-').join('')).toBe(kept);
});

test('takes what an item only has in the terms of Atom', () => {
  // The link to the comments comes first but has another rel. siteLink must skip it and take the
  // one without any.
  const feed = parseFeed(`
    <rss version="2.0" xmlns:atom="http://www.w3.org/2005/Atom"><channel><title>A</title>
    <item><title>一</title><atom:link rel="replies" href="https://a.example/1/comments"/>
    <atom:link href="https://a.example/1"/><atom:published>2025-06-04</atom:published></item>
    </channel></rss>`);
  expect(feed.items).toMatchObject([
    { link: 'https://a.example/1', publishedAt: Date.UTC(2025, 5, 4) },
  ]);
});

// Country codes, three-letter codes and names of languages become tags. What is a tag already, or
// is not recognised, stays as written.
test.each([
  ['jp', 'ja'],
  ['jpn-JP', 'ja-JP'],
  ['Japanese', 'ja'],
  ['日本語', 'ja'],
  ['en-us', 'en-us'],
  ['Klingon', 'Klingon'],
])('a feed in "%s" is in "%s"', (written, language) => {
  expect(parseFeed(channel(`<language>${written}</language>`)).language).toBe(language);
});

// None of these has a root tag that mendDocument looks for, so there is no second attempt and the
// first error reaches the caller.
test.each(['<html><body><form></form></body></html>', '', '{"error":1}'])(
  'refuses "%s"',
  (text) => {
    expect(() => parseFeed(text)).toThrow();
  },
);

// Named zones are applied: 08:00 CEST is 06:00 UTC, 08:00 PDT is 15:00. A time without a zone
// counts as UTC. Digits beyond milliseconds are cut, not rounded, so .1239 gives .123. A day that
// does not exist is refused instead of rolling over into March.
test.each([
  { written: 'Wed, 04 Jun 2025 08:00:00 CEST', time: '2025-06-04T06:00:00.000Z' },
  { written: 'Wed, 4 June 25 8:05 PM', time: '2025-06-04T20:05:00.000Z' },
  { written: '2025-06-04 08:00:00', time: '2025-06-04T08:00:00.000Z' },
  { written: 'Wed Jun 04 2025 08:00:00 GMT+0900 (JST)', time: '2025-06-03T23:00:00.000Z' },
  { written: '2025-06-04T08:00:00.1239+09:00', time: '2025-06-03T23:00:00.123Z' },
  { written: 'Wed Jun  4 08:00:00 PDT 2025', time: '2025-06-04T15:00:00.000Z' },
  { written: '2025年6月4日', time: '2025-06-04T00:00:00.000Z' },
  { written: '04 juin 2025', time: '2025-06-04T00:00:00.000Z' },
  { written: '4 июня 2025 г., 10:00', time: '2025-06-04T10:00:00.000Z' },
  { written: '04.06.2025', time: '2025-06-04T00:00:00.000Z' },
  { written: '31 Feb 2025', time: undefined },
  { written: 'Mon, 01 Jan 0001 00:00:00 +0000', time: undefined },
  { written: 'soon', time: undefined },
])('reads the date "$written"', ({ written, time }) => {
  const read = readFeedDate(written);
  expect(read === undefined ? undefined : new Date(read).toISOString()).toBe(time);
});

// The endings are a closed document, one cut inside a tag, and one cut right behind an item. For
// the latter two, mendDocument keeps the text up to the last </item> and appends the closing tags.
// The lone "<" before a space is escaped; the bare "&" it leaves alone.
test.each(['</channel></rss>', '<item><ti', ''])(
  'reads what is whole in a feed that escapes nothing and ends with "%s"',
  (end) => {
    const item = '<item><title>Fish & chips — a < b</title></item>';
    const { items } = parseFeed(`<rss version="2.0"><channel><title>A</title>${item}${end}`);
    expect(items.map(({ title }) => title)).toEqual(['Fish & chips — a < b']);
  },
);

// A sign-in page may arrive with a good status where a feed is expected.
test('a page is no feed', () => {
  expect(() => parseFeed('<!doctype html><title>Sign in</title>')).toThrow();
});

test('an endless name, address or date of a stranger holds nobody up', () => {
  // CPU time of this thread in microseconds, hence the division by 1000 below. Unlike time on the
  // clock, it does not grow while the machine is busy with other work.
  const started = process.threadCpuUsage();
  const { title, imageUrl, items } = parseFeed(`<rss version="2.0"><channel>
    <title>${'長'.repeat(100_000)}</title>
    <image><url>https://a.example/${'i'.repeat(100_000)}</url></image>
    <item><title>A</title><pubDate>${'あ'.repeat(100_000)}</pubDate></item></channel></rss>`);
  // The title is cut to 300 characters, the address is over the limit of 8000 and dropped, and the
  // item stays although its date cannot be read.
  expect([title.length, imageUrl, items.length]).toEqual([300, undefined, 1]);
  expect(process.threadCpuUsage(started).user / 1000).toBeLessThan(2000); // minutes, if all of the date were looked at
});
