/*
 * Plays renderer deaths on a bare event emitter under a fake clock, and checks how many lead to a
 * reload and what the log says.
 */
import { EventEmitter } from 'node:events';
import type { WebContents } from 'electron';
import { afterEach, expect, test, vi } from 'vitest';
import { reloadWhenGone } from './reloadWhenGone';

afterEach(() => void vi.useRealTimers());

test('reloads a page three times a minute, then leaves it and says so', () => {
  vi.useFakeTimers();
  const lines: string[] = [];
  let reloads = 0;
  const page = Object.assign(new EventEmitter(), {
    isDestroyed: () => false,
    reload: () => void reloads++,
  });
  reloadWhenGone(page as unknown as WebContents, { log: async (line) => void lines.push(line) });
  const die = (reason = 'killed') => page.emit('render-process-gone', {}, { reason, exitCode: 9 });

  // Neither counted nor logged, so the four deaths below are the first to fill the list; the
  // fourth exceeds the limit of three.
  die('clean-exit');
  for (let death = 1; death <= 4; death++) die();
  expect(reloads).toBe(3);
  expect(lines).toEqual([
    ...Array(3).fill('渲染进程没了：killed（退出码 9），重新载入'),
    '渲染进程没了：killed（退出码 9），一分钟内第 4 次，不再自动重载',
  ]);

  // The age is now exactly 60,000 ms, which is no longer below the window, so the old deaths drop
  // out and the next counts as the first.
  vi.advanceTimersByTime(60_000);
  die();
  expect(reloads).toBe(4);
});
