/*
 * Measures how long the translation service takes, in a browser page, to answer a batch that it
 * has cached. One untimed call fills the cache, then the same page repeats the same batch, since a
 * new page would start with a new service.
 */
import { openBrowserPage } from '../../fixtures/browser';
import { bestOf, type Measurement } from '../measurement';

const LINES = 1000;

/**
 * This `fetch` drops the first two characters of the body and returns the rest, decoded, as the
 * translation. A right reply therefore equals its source, which `translateAll` checks on the last
 * text, so a failed batch throws.
 */
const CODE = `
import { createGoogleLines } from './src/text/katakana';
import { openTranslateCache } from './pages/background/translation/translateCache';
import { createTranslateService } from './pages/background/translation/translateService';

const texts = Array.from({ length: ${LINES} }, (_, at) => 'これは' + at + '番目の字幕です。');
const service = createTranslateService({
  vault: { get: async () => ({ enabled: true, provider: 'google' }), set: async () => {} },
  cache: openTranslateCache(),
  googleLines: createGoogleLines(),
  fetch: async (_address, { body }) => {
    const lines = decodeURIComponent(body.slice(2));
    return Response.json([[[lines]]]);
  },
  hasPermission: async () => true,
  publishStatus: async () => {},
  publishUsage: async () => {},
  official: { usable: async () => false },
});
const translate = () =>
  service.translateBatch({ sourceLang: 'ja', lang: 'zh-Hans', episode: 'e', texts });

globalThis.translateAll = async () => {
  const start = performance.now();
  const reply = await translate();
  if (reply.texts[${LINES - 1}] !== texts[${LINES - 1}]) throw new Error(JSON.stringify(reply));
  return performance.now() - start;
};`;

async function cachedBatch(): Promise<number> {
  const { page, close } = await openBrowserPage('<!doctype html>', CODE);
  // The clock runs inside the page: the trip between Node and the browser isn't counted.
  const translateAll = () => page.evaluate<number>('translateAll()');
  try {
    await translateAll(); // fills the cache
    return await bestOf(25, translateAll);
  } finally {
    await close();
  }
}

export const measurements: readonly Measurement[] = [
  {
    name: `a batch of ${LINES} cached translations`,
    unit: 'ms',
    atMost: 100,
    measure: cachedBatch,
  },
];
