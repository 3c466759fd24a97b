import { afterAll, beforeAll, expect, test } from 'vitest';
import { createFullWorld, type World } from '../../../fixtures/world';
import { createHostGate, type FetchReply, Unreachable } from '../../network';
import { createPodcastDirectory, type PodcastDirectory } from './podcastDirectory';

let world: World;
let directory: PodcastDirectory;
async function get(address: string): Promise<FetchReply> {
  const answer = await world.fetch(address);
  const { status, headers } = answer;
  const contentType = headers.get('content-type') ?? '';
  const bytes = new Uint8Array(await answer.arrayBuffer());
  return { url: address, keptUrl: address, status, headers, contentType, bytes };
}
beforeAll(async () => {
  world = await createFullWorld();
  const now = Date.now;
  directory = createPodcastDirectory({
    web: { get },
    gate: createHostGate({ now }),
    now,
    studyLang: () => 'ja',
  });
});
afterAll(() => world.close());

test('finds shows by name, by chart and by their pages', async () => {
  const { searchShows, topShows, podcastGenres, resolveApple } = directory;
  const [found] = await searchShows('港町ラジオ');
  expect(found).toMatchObject({ title: '港町ラジオ', author: expect.any(String) });
  const page = `https://podcasts.apple.com/jp/podcast/x/id${found?.appleId}?i=1000700000000`;
  expect(await resolveApple(page)).toBe(found?.feedUrl);
  expect(await topShows('jp')).toContainEqual(found);
  const [first] = await podcastGenres('jp');
  expect((await topShows('jp', first?.id)).length).toBeGreaterThan(0);
  expect(await topShows('xx')).toEqual([]);
});

test('says that the charts are out of reach, and has them when the network is back', async () => {
  const unreachable = () => Promise.reject(new Unreachable('off'));
  const loginPage = async (address: string): Promise<FetchReply> => ({
    ...(await get(address)),
    bytes: Buffer.from('<p>Welcome to our hotel!'),
  });
  let answer: typeof get = unreachable;
  const { topShows } = createPodcastDirectory({
    web: { get: (address) => answer(address) },
    gate: createHostGate(),
    now: Date.now,
    studyLang: () => 'ja',
  });
  await expect(topShows('jp')).rejects.toThrow();
  answer = loginPage;
  await expect(topShows('jp')).rejects.toThrow();
  answer = get;
  expect((await topShows('jp')).length).toBeGreaterThan(0);
});

test('finds the feed of a show whose platform names none', async () => {
  const page = (id: string) => `https://www.xiaoyuzhoufm.com/podcast/${id}?s=abc`;
  const feed = await directory.feedForXiaoyuzhou(page('5e0000000000000000000001'));
  expect(feed).toMatch(/^https:\/\/feed\.xyzfm\.space\//);
  expect(await directory.feedForXiaoyuzhou(page('5e0000000000000000000002'))).toBeNull();
});
