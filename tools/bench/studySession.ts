/*
 * Measures a simulated study session in a real browser page, once for the speed of its ticks and
 * once for the growth of its heap. Each measurement gets its own page from `withStudy`, which
 * closes it even when measuring throws. The page holds the session as a promise that `play`
 * awaits, so later calls carry on with the same session.
 */
import type { Page } from 'playwright-core';
import { openBrowserPage } from '../../fixtures/browser';
import type { Measurement } from '../measurement';

const LINES = 3000;
const HOUR = 60;

const CODE = `
import { simulatePlay } from './pages/ui/session/testing/simulatedPlay';
globalThis.opened = simulatePlay(${LINES});
globalThis.play = async (minutes) => (await opened)(minutes);
`;

const play = (page: Page, minutes: number) => page.evaluate<number[]>(`play(${minutes})`);

async function heapSize(page: Page): Promise<number> {
  const session = await page.context().newCDPSession(page);
  // Without a collection first, garbage that isn't freed yet would count as growth.
  await session.send('HeapProfiler.collectGarbage');
  const { usedSize } = await session.send('Runtime.getHeapUsage');
  await session.detach();
  return usedSize;
}

async function withStudy(measure: (page: Page) => Promise<number>): Promise<number> {
  const { page, close } = await openBrowserPage('<!doctype html><body></body>', CODE);
  try {
    await play(page, 5); // everything is analysed and translated by then
    return await measure(page);
  } finally {
    await close();
  }
}

export const measurements: readonly Measurement[] = [
  {
    name: `a tick of playing an episode of ${LINES} lines, 99 of 100`,
    unit: 'ms',
    atMost: 1,
    measure: () =>
      withStudy(async (page) => {
        const ticks = (await play(page, HOUR)).sort((a, b) => a - b);
        // With 200 ticks this reads index 198, the second slowest; no ticks at all give NaN.
        return ticks[Math.floor(ticks.length * 0.99)] ?? Number.NaN;
      }),
  },
  {
    name: 'memory after an hour of play against the first minutes',
    unit: '×',
    atMost: 1.05,
    measure: () =>
      withStudy(async (page) => {
        const before = await heapSize(page);
        await play(page, HOUR);
        return (await heapSize(page)) / before;
      }),
  },
];
