/*
 * Measures the page's work for moving to another line while the word card is open, as a share of a
 * frame. framesOfAChange renders the study sample, opens the card and hands the page to
 * workOfAChange, which walks through seven lines per round and takes the median of nine rounds.
 */
import { type BrowserPage, openBrowserPage } from '../../fixtures/browser';
import { type Measurement, median } from '../measurement';
import { FRAME_MS, watchWork } from '../pageWork';

const LINES = 7;
const ROUNDS = 9;

const CODE = `
import { createRoot } from 'react-dom/client';
import { StudySample } from './pages/ui/gallery/study/StudySample';
import { installMemoryStorage } from './src/browser/memoryStorage';

installMemoryStorage();
createRoot(document.getElementById('root')).render(<StudySample lang="ja" />);`;

/** Shows all lines of the scene in turn, each until it is painted. */
const showLines = `(async () => {
  for (let line = 0; line < ${LINES}; line++) {
    study.show(line);
    for (let frame = 0; frame < 2; frame++) await new Promise(requestAnimationFrame);
  }
})()`;

/** The page's computing time for one line. */
async function workOfAChange({ page }: BrowserPage): Promise<number> {
  const workMs = await watchWork(page);
  return median(ROUNDS, async () => {
    const before = await workMs();
    await page.evaluate(showLines);
    // The counter is cumulative, so the difference covers the whole walk and is shared among its 7
    // lines. Waiting for frames adds no computing by itself, since work is counted and not elapsed
    // time.
    return ((await workMs()) - before) / LINES;
  });
}

async function framesOfAChange(): Promise<number> {
  const html = '<!doctype html><html class="light"><div id="root"></div>';
  const browser = await openBrowserPage(html, CODE, { isForUsers: true });
  try {
    await browser.page.setViewportSize({ width: 1440, height: 920 });
    // A click on a word opens the card, and the wait makes sure that it is there before counting
    // begins, so its opening isn't charged to the lines.
    await browser.page.locator('button[data-block]').first().click();
    await browser.page.getByRole('dialog').waitFor();
    return (await workOfAChange(browser)) / FRAME_MS;
  } finally {
    await browser.close();
  }
}

export const measurements: readonly Measurement[] = [
  {
    name: 'work for another line with the word card open',
    unit: 'frames',
    atMost: 1,
    measure: framesOfAChange,
  },
];
