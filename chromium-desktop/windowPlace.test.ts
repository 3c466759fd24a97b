/*
 * Runs a window place against a fake browser session that answers a turn late, to show that a
 * height of 181 survives a refresh and also reaches the fake window.
 */
import { setImmediate as nextTurn } from 'node:timers/promises';
import { expect, onTestFinished, test, vi } from 'vitest';
import type { PageTarget } from './webContents';
import { createWindowPlace } from './windowPlace';

test('what the host wants is not lost to the size that the window has until then', async () => {
  vi.stubEnv('TESSALINE_CHROMIUM_HEADLESS', '0');
  vi.stubEnv('DISPLAY', ':0');
  onTestFinished(() => void vi.unstubAllEnvs());
  let real = { left: 0, top: 0, width: 800, height: 160, windowState: 'normal' };
  const session = {
    async send(method: string, { bounds = {} }: { bounds?: Partial<typeof real> } = {}) {
      // Taken before the wait, so an answer describes the window as it was when asked.
      const before = real;
      await nextTurn();
      if (method === 'Browser.setWindowBounds') real = { ...real, ...bounds };
      if (method === 'Page.getLayoutMetrics') return { cssLayoutViewport: { clientHeight: 160 } };
      return { windowId: 1, bounds: before };
    },
  };
  // This object is also the minimum. Later bounds go into a new object, so the floor stays at 160
  // and 181 passes it.
  const place = createWindowPlace({ x: 0, y: 0, width: 800, height: 160 }, real, () => {});
  await place.attach({ session } as unknown as PageTarget);
  place.setBounds({ height: 181 });
  await place.refresh();
  await expect.poll(() => [place.bounds().height, real.height]).toEqual([181, 181]);
});
