import type { WebContents } from 'electron';
import type { Log } from '../lifecycle/fileLog';

const RELOAD_WINDOW_MS = 60_000;
const MAX_RELOADS = 3;

/** Brings a page back when its renderer died, but not one that keeps dying. */
export function reloadWhenGone(page: WebContents, { log }: { log: Log }): void {
  let deaths: number[] = [];
  page.on('render-process-gone', (_event, { reason, exitCode }) => {
    if (reason === 'clean-exit') return;
    const now = Date.now();
    deaths = [...deaths.filter((time) => now - time < RELOAD_WINDOW_MS), now];
    const giveUp = deaths.length > MAX_RELOADS;
    // no-i18n: a line of the log
    const next = giveUp ? `，一分钟内第 ${deaths.length} 次，不再自动重载` : '，重新载入';
    void log(`渲染进程没了：${reason}（退出码 ${exitCode}）${next}`);
    if (!giveUp && !page.isDestroyed()) page.reload();
  });
}
