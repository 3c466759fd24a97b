/*
 * Runs the application's own store modules inside its real pages, to see that saves made at the
 * same time don't overwrite each other and that a changed look outlives a restart. esbuild bundles
 * each module into a script, the script is evaluated in a page, and later evaluations reach the
 * module through a global variable. Both application runs use one user data folder, which carries
 * the look from the first to the second.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { build } from 'esbuild';
import { expect, test } from 'vitest';
import type * as Appearance from '../pages/ui/stores/appearance';
import type { Bridge } from '../src/bridge/channels';
import type * as Saved from '../src/saved';
import { launchApp } from './support/launchApp';

/**
 * These lines give types and no values. The page itself brings tessaline; saved and looks exist
 * after the bundle with the same global name has been evaluated there.
 */
declare const tessaline: Bridge;
declare const saved: typeof Saved;
declare const looks: typeof Appearance;

/** Code for a page that puts a module into a global variable. */
async function bundleFor(globalName: string, entry: string): Promise<string> {
  // An iife bundle assigns its exports to one global variable, so a plain script evaluation is
  // enough to load it. With write off the code stays in memory.
  const { outputFiles } = await build({
    entryPoints: [entry],
    bundle: true,
    write: false,
    format: 'iife',
    globalName,
  });
  return outputFiles[0]?.text ?? '';
}

test('both pages save words at once, and a changed look is there after a restart', async () => {
  const userData = mkdtempSync(join(tmpdir(), 'tessaline-'));
  const words = await bundleFor('saved', 'src/saved/index.ts');
  const appearance = await bundleFor('looks', 'pages/ui/stores/appearance/index.ts');

  let app = await launchApp({ userData });
  let ui = await app.page('app');
  const service = await app.page('service');
  const saveMany = async (page: typeof ui, name: string) => {
    await page.evaluate(words);
    await page.evaluate(async (name) => {
      // The page's name goes into each lemma, "ui 0" to "ui 14" for one page, so the two pages'
      // words can't be taken for duplicates.
      const lemmas = Array.from({ length: 15 }, (_, at) => `${name} ${at}`);
      await Promise.all(lemmas.map((lemma) => saved.saveWord({ lemma, reading: '' })));
    }, name);
  };
  // Two pages times 15 words make 30. If one save wrote back a list it had read before another
  // save landed, the count would fall short.
  await Promise.all([saveMany(ui, 'ui'), saveMany(service, 'service')]);
  expect(await ui.evaluate(async () => (await saved.listSavedWords()).length)).toBe(30);

  await ui.evaluate(appearance);
  await ui.evaluate(async () => {
    const store = looks.createAppearanceStore({ reader: tessaline.reader, platform: 'mac' });
    // The application closes right after the two changes, so whatever the store still holds back
    // has to be written as the page goes away.
    addEventListener('pagehide', store.flush);
    await store.load();
    store.set({ kanji: 0 });
    store.set({ level: 4 });
  });
  await app.close();

  app = await launchApp({ userData });
  ui = await app.page('app');
  const readSize = () => document.documentElement.style.getPropertyValue('--read-size');
  await expect.poll(() => ui.evaluate(readSize)).toBe('40px');
  await app.close();
  rmSync(userData, { recursive: true, force: true, maxRetries: 20 });
});
