// Subscriptions in the running application, with the sites of others on this machine.
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import { afterEach, beforeEach, expect, test } from 'vitest';
import { createWorld, html, type World, xml } from '../fixtures/world';
import type { Bridge } from '../src/bridge/channels';
import { launchApp, type RunningApp } from './support/launchApp';

const SENTENCE = '今日は朝からとてもいい天気でしたので、みんなで公園へ行きました。';
const PAGE = `<!doctype html><title>天気</title><article><p>${SENTENCE.repeat(9)}</p></article>`;

/**
 * Item 0 is the newest and each further one is a minute older. A higher count therefore adds items
 * at the old end and leaves the numbers of the others alone.
 */
const feed = (name: string, count: number) =>
  xml(`<rss version="2.0"><channel><title>${name}</title><language>ja</language>
    ${Array.from(
      { length: count },
      (_, at) => `<item><guid isPermaLink="false">${at}</guid><title>${name}の${at}番</title>
        <link>https://${name}.example/${at}</link><description>今日の天気</description>
        <pubDate>${new Date(Date.now() - at * 60_000).toUTCString()}</pubDate></item>`,
    ).join('')}</channel></rss>`);

let userData: string;
let world: World;
let app: RunningApp;
/** How many items each site has by now. */
let counts: Record<string, number>;

beforeEach(async () => {
  userData = mkdtempSync(join(tmpdir(), 'subscriptions-'));
  counts = { news: 3, blog: 3000 };
  // The count is looked up at each request, so changing it in a test changes what the site answers
  // next.
  const siteOf =
    (name: string) =>
    ({ path }: { readonly path: string }) =>
      path === '/feed.xml' ? feed(name, counts[name] ?? 0) : html(PAGE);
  world = await createWorld({
    sites: { 'news.example': siteOf('news'), 'blog.example': siteOf('blog') },
  });
});
afterEach(async () => {
  await app.close();
  await world.close();
  rmSync(userData, { recursive: true, force: true });
});

/**
 * Sets the shared variable, so that ask and afterEach work with the newest run after a kill.
 */
const start = async () => {
  app = await launchApp({ userData, env: { ...world.env, TESSALINE_SKIP_LOGIN: '1' } });
};

/** Asks the reader as the application page does. */
async function ask<Name extends keyof Bridge['reader']>(name: Name, ...args: unknown[]) {
  const page = await app.page('app');
  // The arguments travel as JSON text, so they must be plain values. An undefined one would arrive
  // as null.
  const code = `tessaline.reader.${name}(...${JSON.stringify(args)})`;
  return (await page.evaluate(code)) as Awaited<
    ReturnType<Extract<Bridge['reader'][Name], (...given: never[]) => Promise<unknown>>>
  >;
}

test('everything is there again after the application was killed during a refresh', async () => {
  await start();
  // The answer is the key of the source, and the key of an article is that key, a # and the item's
  // guid.
  const news = await ask('subscribe', 'https://news.example/feed.xml');
  await ask('markRead', [`${news}#0`], true);
  expect(await ask('article', `${news}#1`)).toMatchObject({ full: true });

  await ask('syncApply', [
    {
      kind: 'source',
      key: 'rss:https://blog.example/feed.xml',
      value: { kind: 'site', url: 'https://blog.example/feed.xml', title: 'Blog', addedAt: 1 },
    },
  ]);
  counts.news = 5;
  // Not awaited, because the application is killed before it needs to finish. The catch takes the
  // rejection that this causes, which would otherwise fail the run.
  void ask('refresh').catch(() => undefined);
  // Gives the refresh time to get going. How far it is when the kill comes differs from run to
  // run, and what follows must hold in each case.
  await delay(150);
  await app.kill();

  await start();
  await ask('refresh');
  const { unread } = await ask('today', []);
  // Item 0 was marked read before the kill and stays so. Items 3 and 4 came with the raised count.
  expect(unread.filter(({ sourceKey }) => sourceKey === news).map(({ key }) => key)).toEqual(
    [1, 2, 3, 4].map((at) => `${news}#${at}`),
  );
  // Four unread items of news and 3000 of the blog.
  expect(new Set(unread.map(({ key }) => key)).size).toBe(3004);
  const found = async (words: string) =>
    (await ask('search', words)).items.map(({ title }) => title);
  // The list must have exactly this one title, so an item stored twice would show here.
  expect(await found('blogの2999番')).toEqual(['blogの2999番']);
  expect(await found('newsの0番')).toEqual(['newsの0番']);
});
