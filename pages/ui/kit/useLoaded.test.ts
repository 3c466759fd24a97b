/*
 * Drives two chained `useLoaded` calls inside a real browser page and settles their promises from
 * outside. The script puts `show` and `answer` on the global object, and the test calls them in a
 * chosen order, waiting after each step for the text that results.
 */
import { afterAll, beforeAll, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../fixtures/browser';

const CODE = `
import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { useLoaded } from './pages/ui/kit/useLoaded';

const answers = {};
const load = (name) => new Promise((resolve) => { answers[name] = resolve; });
const Loading = ({ name }) => {
  const last = useLoaded(() => load(name), [name]);
  const own = useLoaded(async () => last, [last], { of: name });
  return 'last ' + last + ', own ' + own;
};
const root = createRoot(document.getElementById('root'));
globalThis.show = (name) => root.render(createElement(Loading, { name }));
globalThis.answer = (name, value) => answers[name](value);`;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage('<!doctype html><div id="root"></div>', CODE);
});
afterAll(() => browser?.close());

test('keeps the last value until the next one, and drops what comes too late', async () => {
  const { page } = browser;
  const see = (text: string) => page.getByText(text, { exact: true }).waitFor();
  await page.evaluate("show('a')");
  await see('last undefined, own undefined');
  await page.evaluate("answer('a', 1)");
  await see('last 1, own 1');
  await page.evaluate("show('b')");
  // `last` has no `of` and stays 1. `own` was stored for a, and its only input did not change, so
  // nothing loads for b.
  await see('last 1, own undefined');
  await page.evaluate("show('c')");
  await see('last 1, own undefined');
  // The inputs are at c by now, so 2 comes for a run whose cleanup has marked it gone.
  await page.evaluate("answer('c', 3); answer('b', 2)");
  await see('last 3, own 3');
  // Gives a wrongly accepted 2 time to replace the 3.
  await page.waitForTimeout(50);
  await see('last 3, own 3');
});
