/*
 * Plays a whole quit against the real sequence, with an event emitter as the application. The
 * first quit is held back, the work stops and asks again, and only the quit after the flush gets
 * through to close the stores.
 */
import { EventEmitter } from 'node:events';
import { setTimeout as delay } from 'node:timers/promises';
import type { App } from 'electron';
import { expect, test } from 'vitest';
import { createQuitSequence } from './quit';

test('stops the work once, though the last window asks to quit again when it goes', async () => {
  const done: string[] = [];
  const app = Object.assign(new EventEmitter(), {
    isReady: () => true,
    releaseSingleInstanceLock: () => {},
    quit() {
      let isPrevented = false;
      const preventDefault = () => {
        isPrevented = true;
      };
      // Listeners run synchronously, so the flag is settled before the next line reads it.
      app.emit('before-quit', { preventDefault });
      if (!isPrevented) app.emit('will-quit');
    },
  });
  const closed = new Promise<void>((resolve) => {
    createQuitSequence({
      app: app as unknown as App,
      stopWork() {
        done.push('stop');
        app.quit();
      },
      async flushStorage() {
        done.push('flush');
        // The wait would let a close that came too early show up in the order.
        await delay(20);
      },
      closeStores() {
        done.push('close');
        resolve();
      },
      canExitFast: () => false,
    });
  });
  app.quit();
  await closed;
  expect(done).toEqual(['stop', 'flush', 'close']);
});
