/*
 * Runs the highlight in a real browser page, because its geometry comes from laid-out elements.
 * One box is moved through five steps with one shared state, and after each the inline styles and
 * the number of ghosts are read.
 */
import { afterAll, beforeAll, expect, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';
import type * as highlight from './movingHighlight';

/**
 * Only the type is known here; the script given to the page below sets the value on its
 * `globalThis`.
 */
declare const app: typeof highlight;

/** Three words of 50 by 20 pixels in the first row, one in the second. */
const HTML = `<!doctype html><style>
  div { position: relative; width: 160px; line-height: 20px }
  i { position: absolute }
  span { display: inline-block; width: 50px; height: 20px; vertical-align: top }
</style><div><i></i><span>a</span><span>b</span><span>c</span><span>d</span></div>`;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage(
    HTML,
    "import * as app from './pages/ui/kit/line/movingHighlight'; globalThis.app = app;",
  );
});
afterAll(() => browser?.close());

test('the box stands around the lit words of one row and leaves a ghost in the other', async () => {
  const seen = await browser.page.evaluate(() => {
    const line = document.querySelector('div');
    const box = document.querySelector('i');
    if (!line || !box) throw new Error('The page has changed');
    const words = [...document.querySelectorAll('span')];
    // Kept through all steps: whether the box glides or leaves a ghost depends on where it stood
    // before.
    const state = app.newHighlightState();
    return [
      [0, 0, 2],
      [1, 0, 2],
      [2, 2, 4],
      [3, 2, 4],
      [-1, 0, 0],
    ].map(([lit = -1, from, to]) => {
      const group = words.slice(from, to);
      // Index -1 finds no word and gives null, which puts the box out.
      const word = words[lit] ?? null;
      app.animateSenseHighlight(line, box, word, group, state, line, true, app.GROUP_HIGHLIGHT_PAD);
      // The inline styles hold the goal at once, so nothing has to wait for the animations.
      const { left, top, width, height, opacity } = box.style;
      return [left, top, width, height, opacity, line.querySelectorAll('[data-ghost]').length];
    });
  });
  // With 4 pixels of padding on each side, two words of 50 give 108 from -4, and the third alone
  // 58 from 96. Going out changes only the opacity, and the ghost stays in the line.
  expect(seen).toEqual([
    ['-4px', '0px', '108px', '20px', '1', 0],
    ['-4px', '0px', '108px', '20px', '1', 0],
    ['96px', '0px', '58px', '20px', '1', 0], // the rest of its group is in the next row
    ['-4px', '20px', '58px', '20px', '1', 1],
    ['-4px', '20px', '58px', '20px', '0', 1],
  ]);
});
