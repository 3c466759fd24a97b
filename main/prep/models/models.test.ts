/*
 * Tests loading, resuming, refusing, repairing and linking a model, with the application's own
 * downloader against sites that a fixture world answers for. The entry of "large-v3" is replaced
 * by a text of 23 bytes, so sizes and digests are compared for real without large files. The tests
 * share the world, the `sites` variable and the file for resuming, while the folder of models is
 * emptied before each of them.
 */
import { createHash } from 'node:crypto';
import { existsSync, mkdtempSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { session } from 'electron';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import { createWorld, type World } from '../../../fixtures/world';
import { createWebFetch } from '../../network';
import { createDownloader } from '../downloads';
import { createModelFiles, MODELS } from '.';
import { createFetchVerified } from './verifiedFile';

const folder = mkdtempSync(join(tmpdir(), 'tessaline-models-'));
const dir = join(folder, 'models');
const GOOD = 'The weights of a model.';
/**
 * Size and digest both have to come from GOOD, since a file is only accepted when the two agree
 * with the table.
 */
const model = {
  ...MODELS['large-v3'],
  bytes: GOOD.length,
  sha256: createHash('sha256').update(GOOD).digest('hex'),
};
const table = { ...MODELS, 'large-v3': model };

let world: World;
/** What each site answers for the model. */
let sites: Readonly<Record<string, string | undefined>> = {};
/**
 * Looks into `sites` when a request comes in, so a test can change the answers by assigning it. A
 * site that isn't named there answers 404.
 */
const answerOf = (site: string) => () => {
  const body = sites[site];
  return body === undefined ? { status: 404 } : { body, headers: { etag: '"1"' } };
};
beforeAll(async () => {
  world = await createWorld({
    sites: {
      'models.tessaline.example': answerOf('own'),
      'models-mirror.tessaline.example': answerOf('mirror'),
      'huggingface.co': answerOf('public'),
    },
  });
  vi.stubEnv('TESSALINE_CHROMIUM_SITES', world.url);
});
afterAll(async () => {
  await world.close();
  rmSync(folder, { recursive: true, force: true });
});
// Takes the marks and the links along, as they are in the same folder. The file for resuming is
// outside it and stays.
beforeEach(() => rmSync(dir, { recursive: true, force: true }));

const ses = session.fromPartition('models') as never;
const downloader = createDownloader({
  ses,
  // A host without addresses counts as out of reach, which is how a test takes single sites away.
  check: async (address) => (await world.resolve(new URL(address).hostname)).length > 0,
  fetch: createWebFetch(ses),
});
const files = createModelFiles({
  dir,
  shippedDir: undefined,
  fetchVerified: createFetchVerified(downloader, join(folder, 'resume.json')),
  models: table,
});
const file = join(dir, model.file);

// In the second case the first site sends 99 × 23 = 2277 bytes, more than the 23 + 1024 = 1047
// that a load allows. The mirror has nothing, so the public site has to serve it.
test.each([
  { answers: { own: GOOD }, asked: 2 },
  { answers: { own: `${GOOD.repeat(99)}`, public: GOOD }, asked: 5 },
])('loads a model from the first site that has it', async ({ answers, asked }) => {
  sites = answers;
  const before = world.requests.length;
  // Nothing is there yet, and "vad" keeps its published size: 23 + 885_098 = 885_121.
  expect(await files.missingBytes()).toBe(model.bytes + MODELS.vad.bytes);
  expect(await files.ensure('large-v3')).toBe(file);
  expect(readFileSync(file, 'utf8')).toBe(GOOD);
  expect(world.requests.length - before).toBe(asked);
  expect(await files.status()).toEqual({ state: 'ready', path: file });

  // A mark without its file says nothing.
  rmSync(file);
  expect(await files.status()).toEqual({ state: 'missing', path: null });
});

test('a model that was stopped goes on where it came from', async () => {
  for (const name of ['models', 'models-mirror']) {
    world.addresses.set(`${name}.tessaline.example`, []);
  }
  // At this speed 23 bytes take over a second, which leaves time to stop in between.
  const slowly = { body: GOOD, headers: { etag: '"1"' }, bytesPerSecond: 20 };
  world.sites.set('huggingface.co', () => slowly);
  const stop = new AbortController();
  // Stops at the first progress above zero, when a part of the file has arrived.
  const stopped = files.ensure('large-v3', stop.signal, (percent) => percent > 0 && stop.abort());
  await expect(stopped).rejects.toThrow('stopped');
  // A hotel's network answers everything with its own page until somebody signs in.
  const page = { body: '<h1>Welcome</h1>', headers: { 'content-type': 'text/html' } };
  world.sites.set('huggingface.co', () => page);
  // This failure has to leave the part from before alone, or the next load would begin at nothing.
  await expect(files.ensure('large-v3')).rejects.toThrow('offline');
  world.sites.set('huggingface.co', () => slowly);
  const percents: number[] = [];
  await files.ensure('large-v3', undefined, (percent) => percents.push(percent));
  // The first number heard already counts the bytes kept from before.
  expect(percents[0]).toBeGreaterThan(0);
  // Makes the first two sites reachable again for the tests that follow.
  world.addresses.clear();
});

test('refuses a model that is not what its publisher put out', async () => {
  // Upper case keeps the length, so only the digest can tell the difference.
  sites = { own: GOOD.toUpperCase() };
  await expect(files.ensure('large-v3')).rejects.toThrow('model-checksum');
  expect(existsSync(file)).toBe(false);
  sites = { own: GOOD };
  expect(await files.ensure('large-v3')).toBe(file);
});

test('loads a model again that was damaged after it had been compared', async () => {
  sites = { own: GOOD };
  await files.ensure('large-v3');
  // "vad" was never loaded and is passed over, and the other one is still whole.
  expect(await files.dropDamaged(['vad', 'large-v3'])).toBe(false);
  // Size and mark stay as they were, so a lookup would still call it ready. Only computing the
  // digest again finds the damage.
  writeFileSync(file, GOOD.replaceAll(/./g, '\0'));
  expect(await files.dropDamaged(['vad', 'large-v3'])).toBe(true);
  await files.ensure('large-v3');
  expect(readFileSync(file, 'utf8')).toBe(GOOD);
});

test('uses a model that the user has already, as long as it is the right one', async () => {
  const own = join(folder, 'my model.bin');
  writeFileSync(own, GOOD.toLowerCase());
  expect(await files.linkFile(own)).toEqual({
    ok: false,
    reason: `不是 ${model.file} 里的一个：大小或校验和对不上`,
  });
  writeFileSync(own, GOOD);
  expect(await files.linkFile(own)).toEqual({ ok: true, model: 'large-v3' });
  expect(await files.status()).toEqual({ state: 'linked', path: own });
  // 5 bytes instead of 23: the link no longer counts, and no loaded file can take its place.
  writeFileSync(own, 'moved');
  expect(await files.status()).toEqual({ state: 'missing', path: null });
});
