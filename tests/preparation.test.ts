import { mkdtempSync, rmSync, statSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test } from 'vitest';
import { createSidecars, type Program } from '../fixtures/sidecars';
import { type Speech, speak } from '../fixtures/speech';
import { createWorld, mp3, type World, xml } from '../fixtures/world';
import type { Bridge } from '../src/bridge/channels';
import type { PreparedFiles } from '../src/reader/records';
import { dropFiles } from './support/film';
import { launchApp, type RunningApp } from './support/launchApp';

/**
 * The states waited for are short, so they are looked for every 20 milliseconds.
 */
const often = { interval: 20 };

const folder = mkdtempSync(join(tmpdir(), 'tessaline-preparation-'));
const sidecars = createSidecars(join(folder, 'programs'));
const userData = join(folder, 'data');
const FEED = 'https://show.example/feed.xml';
const feed = `<rss version="2.0"><channel><title>Harbour</title><language>en</language><item>
  <guid>1</guid><title>The ferry</title><enclosure url="https://show.example/1.mp3" type="audio/mpeg"/>
  </item></channel></rss>`;

let speech: Speech;
let world: World;
beforeAll(async () => {
  const lines = ['I missed the ferry yesterday.', 'That is a long way to go at night.'];
  speech = await speak({ language: 'en', lines });
  // The sound is sent slowly to leave time for a kill while it arrives: at 20,000 bytes a second,
  // 60,000 bytes take three seconds.
  const sound = { ...mp3(speech.mp3, { etag: '"1"' }), bytesPerSecond: 20_000 };
  const show = ({ path }: { path: string }) => (path === '/feed.xml' ? xml(feed) : sound);
  world = await createWorld({ sites: { 'show.example': show } });
});
afterAll(async () => {
  await world.close();
  rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
});

const start = () =>
  launchApp({
    userData,
    env: {
      ...world.env,
      ...sidecars.env,
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
    },
  });

/** Asks the host as the application's page. */
async function ask<Answer>(app: RunningApp, name: keyof Bridge['reader'], ...args: unknown[]) {
  const page = await app.page('app');
  // The function runs in the page and can take one argument only, so the name and the arguments
  // travel together as a pair.
  return page.evaluate(
    ([name, args]) => {
      const { reader } = (globalThis as unknown as { tessaline: Bridge }).tessaline;
      // The methods take different parameters, so the one chosen by name is cast to a general
      // signature; the caller states the type of the answer.
      return (reader[name] as (...args: readonly unknown[]) => Promise<unknown>)(...args);
    },
    [name, args] as const,
  ) as Promise<Answer>;
}

test('an episode becomes lines under its sound, although the host dies at every step', async () => {
  let app = await start();
  const source = await ask<string>(app, 'subscribe', FEED);
  const [item] = await ask<{ key: string }[]>(app, 'sourceItems', source);
  // The variable app is read at each call, so after a restart the same function asks the new run.
  const study = () => ask<PreparedFiles>(app, 'study', item?.key);

  // This request is cut off by the kill below. Its rejection is swallowed here, as it would
  // otherwise count as unhandled and fail the run.
  study().catch(() => {});
  const media = join(userData, 'reader-media');
  // Before the folder exists statSync gives undefined instead of throwing, and the poll simply
  // goes on.
  const isArriving = () => statSync(media, { throwIfNoEntry: false })?.isDirectory();
  await expect.poll(isArriving, often).toBe(true);
  await app.kill();

  // From then on it goes on by itself.
  for (const program of ['whisper-vad', 'whisper-cli'] satisfies Program[]) {
    // Planned before the start, because the program may be called as soon as the host is up. Five
    // seconds of waiting keep it busy until the kill.
    sidecars.plan(program, { waitMs: 5000 });
    // The last recorded call tells how far the work has come. Before the first call there is none,
    // and the result is undefined.
    const isWorking = () => sidecars.calls().at(-1)?.program;
    app = await start();
    await expect.poll(isWorking, often).toBe(program);
    await app.kill();
  }

  app = await start();
  // Asking again for the same episode gives the finished files, this time without a kill in
  // between.
  const prepared = await study();
  expect(prepared).toMatchObject({ ok: true });
  const page = await app.page('app');
  await dropFiles(page, prepared.ok ? prepared.paths : []);
  await page.getByRole('button', { name: '开始看' }).click();
  await page.getByRole('button', { name: 'English' }).click();
  await page.getByText('That is a long way to go at night.').first().waitFor();
  // The value returned is the exit code, so this also checks that the host ends properly after all
  // the kills.
  expect(await app.close()).toBe(0);
});

test('a recording without subtitles gets its lines where it is studied', async () => {
  const recording = join(folder, '港の夜.mp3');
  // Renamed because mp3 is already the imported helper that wraps a sound for the fake site.
  const { mp3: sound } = await speak({ language: 'ja', lines: ['霧の日は、音だけがたより。'] });
  writeFileSync(recording, sound);
  const app = await start();
  const page = await app.page('app');
  await dropFiles(page, [recording]);
  await page.getByRole('button', { name: '开始看' }).click();
  // Without the delay the transcription could be over before the button that stops it is seen.
  sidecars.plan('whisper-cli', { waitMs: 1500 });
  await page.getByRole('button', { name: '转写这集' }).click();
  await page.getByRole('button', { name: '停止转写' }).waitFor();
  await page.getByRole('tab', { name: '文稿' }).click();
  // As it was heard first, then as it is read.
  await page
    .getByRole('tabpanel')
    .getByText(/霧の日|きり/)
    .first()
    .waitFor();
  expect(await app.close()).toBe(0);
});
