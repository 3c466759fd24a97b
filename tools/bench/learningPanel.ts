/*
 * Measures how much work the study page does for one step of scrolling through a script of 3000
 * lines, as a share of a frame. framesOfAStep opens the sample with its panel, lengthens the
 * script and waits for rows; workOfAStep then reads the work counter before and after each burst
 * of scrolling.
 */
import { type BrowserPage, openBrowserPage } from '../../fixtures/browser';
import { type Measurement, median } from '../measurement';
import { FRAME_MS, watchWork } from '../pageWork';

const LINES = 3000;
const STEPS = 20;
const STEP_PIXELS = 240;

const CODE = `
import { createRoot } from 'react-dom/client';
import { lengthenScript } from './pages/ui/gallery/study/longScript';
import { StudySample } from './pages/ui/gallery/study/StudySample';
import { installMemoryStorage } from './src/browser/memoryStorage';

installMemoryStorage();
createRoot(document.getElementById('root')).render(<StudySample lang="ja" hasPanel />);
globalThis.lengthen = () => lengthenScript(study.store, ${LINES});`;

/** Moves the script on, a third of what is seen in each frame. */
const scroll = `(async () => {
  const list = document.querySelector('[data-index]').closest('[role="tabpanel"]');
  for (let step = 0; step < ${STEPS}; step++) {
    list.scrollTop += ${STEP_PIXELS};
    await new Promise(requestAnimationFrame);
  }
})()`;

async function workOfAStep({ page }: BrowserPage): Promise<number> {
  const workMs = await watchWork(page);
  return median(9, async () => {
    const before = await workMs();
    await page.evaluate(scroll);
    // The counter runs on, so a burst costs the difference of two readings. One burst is 20 steps
    // of 240 pixels, 4800 in all, and the next goes on from where it stopped, so rows keep being
    // new.
    return ((await workMs()) - before) / STEPS;
  });
}

async function framesOfAStep(): Promise<number> {
  const html = '<!doctype html><html class="light"><div id="root"></div>';
  const browser = await openBrowserPage(html, CODE, { isForUsers: true });
  try {
    await browser.page.setViewportSize({ width: 1440, height: 920 });
    // The lines can be lengthened only once the sample has rendered, and the tab shows that it
    // has.
    await browser.page.getByRole('tab', { name: '文稿' }).waitFor();
    await browser.page.evaluate('lengthen()');
    await browser.page.locator('[data-index]').first().waitFor();
    return (await workOfAStep(browser)) / FRAME_MS;
  } finally {
    await browser.close();
  }
}

export const measurements: readonly Measurement[] = [
  {
    name: `work for a frame of scrolling through ${LINES} lines`,
    unit: 'frames',
    atMost: 1,
    measure: framesOfAStep,
  },
];
