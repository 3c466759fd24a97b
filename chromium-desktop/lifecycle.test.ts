/*
 * Runs a small host as a real process and watches how it starts and ends. The host is bundled
 * once, with `electron` replaced by this folder's index, and prints a line for each event; the
 * tests read those lines, exit codes and process ids. All starts share one data folder, so they
 * compete for the same lock, and the second test begins with what the killed host of the first
 * left behind.
 */
import { spawn } from 'node:child_process';
import { mkdtempSync, readlinkSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build } from 'esbuild';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';

const folder = mkdtempSync(join(tmpdir(), 'desktop-life-'));
const host = join(folder, 'host.mjs');
const userData = join(folder, 'data');

/** A host that prints what happens to it. */
const HOST = `
  import { app, BrowserWindow, ipcMain, protocol } from 'electron';
  app.setPath('userData', ${JSON.stringify(userData)});
  const tell = (...words) => console.log(words.join(' '));
  for (const name of ['before-quit', 'will-quit', 'quit']) app.on(name, () => tell(name));
  app.once('before-quit', (event) => {
    event.preventDefault();
    setTimeout(app.quit, 50);
  });
  if (!app.requestSingleInstanceLock()) app.exit(3);
  app.on('second-instance', (_event, argv) => tell('second', argv.at(-1)));
  app.whenReady().then(async () => {
    protocol.handle('app', () => new Response('<script>onpagehide = () => say("last words")</script>',
      { headers: { 'content-type': 'text/html' } }));
    ipcMain.on('say', (_event, words) => tell(words));
    const preload = ${JSON.stringify(join(folder, 'preload.js'))};
    const window = new BrowserWindow({ webPreferences: { preload } });
    await window.loadURL('app://ui/');
    tell('loaded');
  });
`;

beforeAll(async () => {
  // The alias is what puts the modules under test into the bundle.
  await build({
    stdin: { contents: HOST, resolveDir: folder },
    outfile: host,
    bundle: true,
    platform: 'node',
    format: 'esm',
    target: 'node24',
    alias: { electron: fileURLToPath(new URL('index.ts', import.meta.url)) },
  });
  // Lets the page send its words over a channel, so that they show up in the host's output.
  writeFileSync(
    join(folder, 'preload.js'),
    `const { contextBridge, ipcRenderer } = require('electron');
    contextBridge.exposeInMainWorld('say', (words) => ipcRenderer.send('say', words));`,
  );
});

// Processes that are just ending may still write here, so removal is tried several times.
afterAll(() => rmSync(folder, { recursive: true, force: true, maxRetries: 5 }));

function start(...args: string[]) {
  const child = spawn(process.execPath, [host, ...args], {
    env: { ...process.env, TESSALINE_CHROMIUM_HEADLESS: '1' },
  });
  const lines: string[] = [];
  const keep = (chunk: Buffer) => lines.push(...chunk.toString().split('\n').filter(Boolean));
  child.stdout.on('data', keep);
  child.stderr.on('data', keep);
  // 'close' comes after the output streams have ended, so the lines are complete by then. A child
  // killed by a signal gives null instead of a code.
  const ended = new Promise<number | null>((resolve) => child.once('close', resolve));
  const loaded = () => vi.waitFor(() => expect(lines).toContain('loaded'), { timeout: 30_000 });
  return { child, lines, ended, loaded };
}

/** Chromium marks its folder with a link that names its process. */
const browserPid = () => Number(readlinkSync(join(userData, 'SingletonLock')).split('-').at(-1));

test('a killed host leaves no browser behind', async () => {
  const { child, ended, loaded } = start();
  await loaded();
  // Read while the host still lives, so that the right process is watched after the kill.
  const browser = browserPid();
  child.kill('SIGKILL');
  await ended;
  // Signal 0 only asks whether the process exists; ESRCH means that it is gone.
  await vi.waitFor(() => expect(() => process.kill(browser, 0)).toThrow('ESRCH'), 20_000);
});

test('after that one of three starts runs, quits in order and lets its pages finish', async () => {
  // A power cut can leave zeros in the file that they lock.
  writeFileSync(join(userData, 'single-instance.lock'), Buffer.alloc(4096));
  const starts = [start(), start(), start()];
  const running = () => starts.filter(({ child }) => child.exitCode === null);
  // Which of the three gets the lock is left open; the test only needs the other two to exit.
  await vi.waitFor(() => expect(running()).toHaveLength(1), { timeout: 30_000 });
  const [first = expect.fail('None runs')] = running();
  await first.loaded();
  // This start loses to the running host: it exits with 3, and its last argument reaches the first
  // host as 'second film.mkv'.
  const second = start('film.mkv');
  expect(await second.ended).toBe(3);
  await vi.waitFor(() => expect(first.lines).toContain('second film.mkv'));
  first.child.kill('SIGTERM');
  expect(await first.ended).toBe(0);
  // 'before-quit' comes twice because the host prevents the first one and quits again 50 ms later.
  // The page's last words must arrive before 'will-quit', which shows that pages are closed while
  // their messages are still heard.
  expect(first.lines.slice(first.lines.indexOf('before-quit'))).toEqual([
    'before-quit',
    'before-quit',
    'last words',
    'will-quit',
    'quit',
  ]);
});
