/*
 * Keeps one launched app running and lets it be driven over HTTP: the body of a request is run as
 * the body of an async function, and its result or error comes back as text. World, app and page
 * last as long as the process, so a request finds what earlier ones changed.
 */
import { createServer } from 'node:http';
import { createFullWorld } from '../fixtures/world';
import { dropFiles, makeFilm, stopFilm, writeSubtitles } from './support/film';
import { launchApp } from './support/launchApp';

const userData = process.env.UD ?? '/tmp/looks/data';
/**
 * Spread last into the environment below, so these values win over the ones set there.
 */
const env = JSON.parse(process.env.ENVJ ?? '{}');
const world = await createFullWorld();
const app = await launchApp({
  userData,
  env: {
    TESSALINE_MINI: '1',
    ...world.env,
    TESSALINE_DEV_SKIP_LOGIN: '1',
    TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
    ...env,
  },
});
const page = await app.page('app');
const settings = (values: object) => page.evaluate((v) => v, values);
const shot = async (name: string, p = page) => {
  await p.screenshot({ path: `/tmp/looks/${name}.png` });
  return name;
};
const ctx = { world, app, page, shot, makeFilm, dropFiles, writeSubtitles, stopFilm, settings };
const AsyncFunction = Object.getPrototypeOf(async () => {}).constructor;
createServer((req, res) => {
  let body = '';
  req.on('data', (c) => (body += c));
  req.on('end', async () => {
    try {
      // The names in `ctx` become parameters and its values the arguments, both in the same order.
      const f = new AsyncFunction(...Object.keys(ctx), body);
      // The race ends the waiting after a minute, not the work itself.
      const r = await Promise.race([
        f(...Object.values(ctx)),
        new Promise((_, no) => setTimeout(() => no(new Error('timeout 60s')), 60000)),
      ]);
      res.end(typeof r === 'string' ? r : (JSON.stringify(r, null, 1) ?? 'ok'));
    } catch (e) {
      res.end('ERR ' + (e as Error).stack?.slice(0, 1500));
    }
    if (body.includes('//quit')) {
      await app.close();
      await world.close();
      process.exit(0);
    }
  });
}).listen(Number(process.env.PORT ?? 4517), () => console.log('ready'));
