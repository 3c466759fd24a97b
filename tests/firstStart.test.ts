/*
 * Starts with an empty data folder and opens the sample film, reads the explanation of one line,
 * and then types that line in the practice sheet. It watches both what the sheet shows and where
 * the focus is, because typing and the sheet's own buttons share the keyboard.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { expect, onTestFinished, test } from 'vitest';
import { ruleNotes } from '../src/text/rules/builtin/notes';
import { startLocalServices, writeDeployment } from '../tools/localServices';
import { stopFilm } from './support/film';
import { launchApp } from './support/launchApp';

test('a newcomer without a film or an account studies an explained line', async () => {
  const folder = mkdtempSync(join(tmpdir(), 'tessaline-first-'));
  const services = await startLocalServices();
  const app = await launchApp({
    userData: join(folder, 'data'),
    env: {
      TESSALINE_DEV_SKIP_LOGIN: '1',
      TESSALINE_DEPLOYMENT: writeDeployment(folder, 'servers', services.deployment),
      TESSALINE_SAMPLE: fileURLToPath(new URL('../fixtures/films/夕方の港', import.meta.url)),
      TESSALINE_CHROMIUM_FLAGS: '--mute-audio --accept-lang=zh-CN',
    },
  });
  onTestFinished(async () => {
    await app.close();
    await services.close();
    rmSync(folder, { recursive: true, force: true, maxRetries: 20 });
  });

  const page = await app.page('app');
  await page.getByRole('button', { name: '夕方の港', exact: true }).click();
  await page.getByRole('button', { name: '开始看' }).click();
  // The third line has めっちゃ.
  await stopFilm(page, 5);
  const notes = page.getByRole('tabpanel', { name: '讲解' });
  await notes.getByText('とても', { exact: true }).first().waitFor();
  // The text is taken from the rule itself, so new wording there does not break this test.
  await notes.getByText(ruleNotes['zokugo.meccha'].mean ?? '').waitFor();
  expect(await page.getByText('联网后才能看这条讲解').count()).toBe(0);

  // The line is typed, and the next one comes by itself.
  await page.getByRole('button', { name: '练习', exact: true }).click();
  const sheet = page.getByRole('group', { name: '练习：边听边照读音打假名' });
  await sheet.getByText('わ', { exact: true }).waitFor();
  // A screen reader leaves the letters to what has the focus here.
  await expect
    .poll(() => sheet.getByRole('application').evaluate((field) => field.matches(':focus')))
    .toBe(true);
  // Who has gone to its tools with Tab can press them.
  const sounds = sheet.getByRole('button', { name: '打字音效' });
  // Enter must reach the button here and not be taken as input for the line.
  await sounds.press('Enter');
  await expect.poll(() => sounds.getAttribute('aria-pressed')).toBe('false');
  // The handle keeps pointing to the array in the page, so jsonValue() later reads what has been
  // added since. The observer has to stand before the typing, because a tone may be replaced
  // before a poll sees it.
  const tones = await sheet.evaluateHandle((sheet) => {
    const tones: (string | null)[] = [];
    const note = () => tones.push(sheet.getAttribute('data-tone'));
    new MutationObserver(note).observe(sheet, { attributeFilter: ['data-tone'] });
    return tones;
  });
  // The reading わあめっちゃきれいじゃん in Latin letters; the double c gives the small っ.
  await page.keyboard.type('waamecchakireijan');
  await page.keyboard.press('Enter');
  await expect.poll(() => tones.jsonValue()).toContain('ok');
  await sheet.getByText('夕日').waitFor();
  // The sound was switched off on the line before, and has to stay off on the next.
  expect(await sounds.getAttribute('aria-pressed')).toBe('false');
});
