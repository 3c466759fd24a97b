// A row of the queue, in a real document.
import { afterAll, beforeAll, test } from 'vitest';
import { type BrowserPage, openBrowserPage } from '../../../../fixtures/browser';

const CODE = `
import { createElement } from 'react';
import { createRoot } from 'react-dom/client';
import { useQueueItem } from './pages/ui/listening/queue/useQueueItem';
import { createReaderStore } from './pages/ui/stores/reader';

let state = 'queued';
const none = () => () => {};
const reader = {
  sources: async () => [],
  continuing: async () => [],
  setting: async () => null,
  itemChanges: async () => ({ version: 1, isWhole: false, removed: [], put: [], hasMore: false }),
  onChanged: (listener) => { globalThis.finish = () => { state = 'done'; listener(); }; },
  onPosition: none,
  onProgress: none,
};
const subscriptions = createReaderStore({
  reader,
  appearance: { get: () => ({ hideMembers: false }), subscribe: none },
});
const readItem = async (key) => ({ key, prepState: state });
const entry = { kind: 'episode', key: 'a' };
const Row = () => useQueueItem({ subscriptions, readItem }, entry)?.prepState;
createRoot(document.getElementById('root')).render(createElement(Row));`;

let browser: BrowserPage;
beforeAll(async () => {
  browser = await openBrowserPage('<!doctype html><div id="root"></div>', CODE);
});
// The browser is still undefined if opening it failed, and the optional call then does nothing.
afterAll(() => browser?.close());

test('a row follows its item, also where the shown list doesn’t hold it', async () => {
  const { page } = browser;
  await page.getByText('queued').waitFor();
  // A load still under way could make the row read again by itself, and `done` would then prove
  // nothing about the change.
  await page.waitForTimeout(300); // the first load is over
  await page.evaluate('finish()');
  await page.getByText('done').waitFor();
});
