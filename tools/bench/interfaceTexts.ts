/*
 * Measures how long a page of 2000 paragraphs takes to switch to English. CODE fills the page and
 * localises it once while it loads; convertPage then times only the synchronous setUiLang call,
 * after ensureUiLang has been awaited.
 */
import { openBrowserPage } from '../../fixtures/browser';
import { bestOf, type Measurement } from '../measurement';

const TEXTS = 2000;

/** Every text differs, as nowhere in the application: nothing comes out of a cache. */
const CODE = `
import { ensureUiLang, setUiLang } from './src/i18n';
import { localizeDom } from './src/i18n/dom';
import { EN_TABLES } from './src/i18n/enTables';

const keys = EN_TABLES.flatMap(Object.keys);
for (let index = 0; index < ${TEXTS}; index++) {
  const row = document.createElement('p');
  row.textContent = keys[index].replace(/{n\\d*}/g, index).replace(/{s\\d*}/g, 'Title ' + index);
  document.body.append(row);
}
localizeDom(document.documentElement);

globalThis.convertPage = async () => {
  await ensureUiLang('en');
  const start = performance.now();
  setUiLang('en');
  return performance.now() - start;
};`;

async function convertPage(): Promise<number> {
  const { page, close } = await openBrowserPage('<!doctype html><body></body>', CODE);
  try {
    return await page.evaluate<number>('convertPage()');
  } finally {
    await close();
  }
}

export const measurements: readonly Measurement[] = [
  {
    name: `showing a page of ${TEXTS} texts in another language`,
    unit: 'ms',
    atMost: 16,
    // Each round opens a page of its own, so every conversion starts from texts that have not been
    // switched yet.
    measure: () => bestOf(8, convertPage),
  },
];
