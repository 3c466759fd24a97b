import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import {
  app,
  BrowserWindow,
  ClipboardItem,
  clipboard,
  dialog,
  ipcMain,
  Menu,
  type MenuItem,
  net,
  protocol,
} from '.';
import { closeBrowsers } from './browser';
import { dragWindow, focusWindow } from './browserWindow';
import { answerNextDialog } from './dialog';
import { schemeServerPort } from './schemeServer';

/**
 * Holds the preload script, the browser's data and the file that is dropped in the last test.
 */
const folder = mkdtempSync(join(tmpdir(), 'desktop-'));
const preload = join(folder, 'preload.js');

const pages: Record<string, string> = {
  '/': '<!doctype html><title>Start</title><a id="out" target="_blank" href="/other">out</a>',
  '/other': '<!doctype html><title>Other</title>',
};

/**
 * Written by the film's handler and read by the media test, since both run in the host's process.
 */
const film = { sentBytes: 0, isStopped: false, range: '' };

/** A film that never ends: only a server that waits for its reader survives it. */
function endlessFilm(request: Request): Response {
  film.range = request.headers.get('range') ?? '';
  // A stream calls pull only while its queue has room, here for one chunk. So sentBytes grows by a
  // million per chunk made, and stands still when nobody reads.
  const body = new ReadableStream({
    pull(controller) {
      film.sentBytes += 1_000_000;
      controller.enqueue(new Uint8Array(1_000_000));
    },
    cancel() {
      film.isStopped = true;
    },
  });
  // The page asks from another origin, and its script may read the answer only with this header.
  return new Response(body, { status: 206, headers: { 'access-control-allow-origin': '*' } });
}

function openWindow(options: Electron.BrowserWindowConstructorOptions = {}) {
  // Options come last and replace a default as a whole: a caller with its own webPreferences loses
  // the preload script and the extra argument.
  return new BrowserWindow({
    width: 900,
    height: 700,
    webPreferences: { preload, additionalArguments: ['--seen'] },
    ...options,
  });
}

let window: BrowserWindow;
/**
 * Gives the value of the last statement; if that is a promise, the value it settles with. The
 * window is looked up at each call, so this may stand before beforeAll fills it.
 */
const run = (code: string) => window.webContents.executeJavaScript(code);

beforeAll(async () => {
  // The script has to be on disk before the window opens, because the page's `host` comes from it.
  writeFileSync(
    preload,
    `const { contextBridge, ipcRenderer, webUtils } = require('electron');
    contextBridge.exposeInMainWorld('host', { ...ipcRenderer, argv: process.argv, ...webUtils });`,
  );
  app.setPath('userData', join(folder, 'data'));
  // Electron quits when the last window closes unless somebody listens, so an empty listener is
  // enough to keep the host running.
  app.on('window-all-closed', () => {});
  protocol.handle('app', (request) => {
    const { host, pathname } = new URL(request.url);
    if (host === 'media') return endlessFilm(request);
    // An unknown path finds no page, which makes an empty answer with status 404.
    const page = pages[pathname];
    return new Response(page, {
      status: page ? 200 : 404,
      headers: { 'content-type': 'text/html' },
    });
  });
  window = openWindow();
  await window.loadURL('app://ui/');
});

afterAll(async () => {
  // The browser keeps its data inside the folder, so it has to end before the folder goes. The
  // retries cover files that are released a little late.
  await closeBrowsers();
  rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
});

test('a page reaches the host with its values and its address', async () => {
  const heard: unknown[] = [];
  ipcMain.handle('echo', ({ sender, senderFrame }, ...args) => {
    heard.push(sender === window.webContents, senderFrame?.url, ...args);
    return args;
  });
  // Source text, not values: the page builds them itself, among them several that plain JSON would
  // lose or change.
  const sent = `[1, undefined, null, { gone: undefined }, new Uint8Array([0, 255]), NaN, '字',
    location.href, 'app://ui/x', 'app://main/', 'app://media/film']`;
  // The handler returns its arguments, so this checks the way back. The bytes are joined to
  // '0,255', and slice(6) leaves the character and the four addresses.
  const back = await run(`host.invoke('echo', ...${sent}).then((args) => [args[4].join(),
    args[1] === undefined, 'gone' in args[3], isNaN(args[5]), ...args.slice(6)])`);
  expect(heard).toEqual([
    true,
    'app://ui/',
    1,
    undefined,
    null,
    { gone: undefined },
    new Uint8Array([0, 255]),
    Number.NaN,
    '字',
    'app://ui/',
    'app://ui/x',
    'app://main/',
    'app://media/film',
  ]);
  // Files of other hosts must be ready to load; addresses of the page's own host are compared.
  expect(back).toEqual([
    '0,255',
    true,
    true,
    true,
    '字',
    'app://ui/',
    'app://ui/x',
    'app://main/',
    'http://media.localhost/film',
  ]);
});

test('messages keep their order, however large they are', async () => {
  // Not awaited yet: the promise settles only with the fourth message, which is sent further down.
  const heard = run(`new Promise((resolve) => {
    const lengths = [];
    host.on('news', (_event, news) => lengths.push(news.length) === 4 && resolve(lengths));
  })`);
  // A round trip through the page. Once it is back, the script before it has run and its listener
  // is there, so 'one' cannot come too early.
  await run('0');
  // Small and large messages alternate. If 'last' overtook the array of two million bytes, the
  // lengths would end in 4, 2000000.
  for (const news of ['one', 'x'.repeat(100_000), new Uint8Array(2_000_000), 'last']) {
    window.webContents.send('news', news);
  }
  expect(await heard).toEqual([3, 100_000, 2_000_000, 4]);
});

test('the text of an error reaches the page as Electron words it, and the page cannot reach past its script', async () => {
  ipcMain.handle('fail', () => {
    throw new Error('kv: 来源不受信任');
  });
  expect(await run(`host.invoke('fail').catch((error) => error.message)`)).toBe(
    "Error invoking remote method 'fail': Error: kv: 来源不受信任",
  );
  // Looks for global names that would show the page how its messages travel.
  expect(await run(`Object.keys(window).filter((name) => /desktop/i.test(name))`)).toEqual([]);
  expect(await run(`host.argv.includes('--seen')`)).toBe(true);
});

test('the host decides which windows a page opens', async () => {
  const asked: string[] = [];
  // Notes each request before deciding. Only the frame name 'mini' is allowed, with a size of its
  // own.
  window.webContents.setWindowOpenHandler(({ url, frameName }) => {
    asked.push(`${frameName} ${url}`);
    return frameName === 'mini'
      ? { action: 'allow', overrideBrowserWindowOptions: { width: 360, height: 310 } }
      : { action: 'deny' };
  });
  const children: BrowserWindow[] = [];
  window.webContents.on('did-create-window', (child: BrowserWindow) => children.push(child));

  expect(await run(`window.open('/other', 'else')`)).toBe(null);
  // The second open with the same name finds the window that is there already, so it shows the
  // text written through the first. With the width of 360 this makes 'rendered360', and the host
  // is asked about 'mini' once.
  expect(
    await run(`{ const child = window.open('about:blank', 'mini');
      child.document.body.textContent = 'rendered';
      window.open('about:blank', 'mini').document.body.textContent + child.innerWidth }`),
  ).toBe('rendered360');
  await run(`document.getElementById('out').click()`);
  // The click returns before the host has been asked, hence the wait. Relative addresses arrive
  // complete, and the link's target stands in place of a frame name.
  await vi.waitFor(() =>
    expect(asked).toEqual(['else app://ui/other', 'mini about:blank', '_blank app://ui/other']),
  );
  expect(children).toHaveLength(1);
  expect(BrowserWindow.getAllWindows()).toEqual([window, ...children]);

  focusWindow(null); // whoever opens gets the focus, sooner or later
  const told: string[] = [];
  // The cast only satisfies the overloads of `on`; each event is still registered under its own
  // name.
  for (const event of ['focus', 'blur', 'hide', 'show', 'moved'] as const) {
    children[0]?.on(event as 'focus', () => told.push(event));
  }
  focusWindow('mini');
  focusWindow(null);
  focusWindow('mini');
  children[0]?.hide();
  children[0]?.showInactive();
  dragWindow('mini', { x: 40 });
  // The three focus calls give focus, blur, focus. Hiding a focused window blurs it first,
  // showInactive shows it without focus, and the drag adds only 'moved'.
  expect(told).toEqual(['focus', 'blur', 'focus', 'blur', 'hide', 'show', 'moved']);
  expect(children[0]?.getBounds()).toMatchObject({ x: 40, width: 360, height: 310 });

  children[0]?.close();
  await vi.waitFor(() => expect(children[0]?.isDestroyed()).toBe(true));
});

test('the host keeps a page from leaving, and hears why a load failed', async () => {
  const stay = (event: { url: string; preventDefault(): void }) => {
    if (!event.url.startsWith('app://ui/')) event.preventDefault();
  };
  window.webContents.on('will-navigate', stay);
  await run(`location.href = 'https://example.org/'`);
  await run(`location.href = '/other'`);
  // Arriving at the second address shows that only the first was held back.
  await vi.waitFor(async () => expect(await run('document.title')).toBe('Other'));
  expect(window.webContents.getURL()).toBe('app://ui/other');

  const failures: unknown[] = [];
  window.webContents.on('did-fail-load', (_event, ...details) =>
    failures.push(details.slice(0, 4)),
  );
  const nowhere = 'http://127.0.0.1:4/';
  // The listener above does not stop this load, since will-navigate concerns what a page starts,
  // not loadURL. The host hears of the failure twice: by the rejected promise and by the event.
  await expect(window.loadURL(nowhere)).rejects.toThrow('ERR_CONNECTION_REFUSED');
  expect(failures).toEqual([[-102, 'ERR_CONNECTION_REFUSED', nowhere, true]]);
  // Later tests expect the start page; the one about a crash reads its title after a reload.
  await window.loadURL('app://ui/');
});

test('media flow only as fast as the page reads, until it stops', async () => {
  // Reads five times, then pauses for 200 ms. A server that does not wait for its reader would go
  // on producing during the pause.
  const status = await run(`(async () => {
    const film = await fetch('http://media.localhost/film', { headers: { range: 'bytes=5-' } });
    const reader = film.body.getReader();
    for (let i = 0; i < 5; i++) await reader.read();
    await new Promise((resolve) => setTimeout(resolve, 200));
    await reader.cancel();
    return film.status;
  })()`);
  // The cancel has to travel from the page back to the stream in the host, so it may show a little
  // later.
  await vi.waitFor(() => expect(film).toMatchObject({ isStopped: true, range: 'bytes=5-' }));
  expect(status).toBe(206);
  // Allows a hundred chunks, far more than five reads need, because buffers on the way fill up
  // too.
  expect(film.sentBytes).toBeLessThan(100_000_000);

  const port = await schemeServerPort();
  // Goes straight to the port from Node instead of from a page, and has to be turned away.
  const stranger = await fetch(`http://127.0.0.1:${port}/`);
  expect(stranger.status).toBe(403);
});

test('the host knows whether a page plays something', async () => {
  // The recording holds 8000 samples of one byte at 8000 a second, so one second, and loops. Each
  // sample is 128, the middle of the 8-bit range: playing counts here, not loudness.
  const isAudible = () => window.webContents.isCurrentlyAudible();
  // An endless tone from a one-second recording.
  await run(`{ const size = 8000;
    const head = new DataView(new ArrayBuffer(44));
    const text = (at, value) => [...value].forEach((letter, i) => head.setUint8(at + i, letter.charCodeAt(0)));
    text(0, 'RIFF'); head.setUint32(4, 36 + size, true); text(8, 'WAVEfmt ');
    head.setUint32(16, 16, true); head.setUint16(20, 1, true); head.setUint16(22, 1, true);
    head.setUint32(24, size, true); head.setUint32(28, size, true); head.setUint16(32, 1, true);
    head.setUint16(34, 8, true); text(36, 'data'); head.setUint32(40, size, true);
    globalThis.tone = new Audio(URL.createObjectURL(new Blob([head, new Uint8Array(size).fill(128)])));
    tone.loop = true; tone.play(); }`);
  await vi.waitFor(() => expect(isAudible()).toBe(true), 5000);
  await run('tone.pause()');
  await vi.waitFor(() => expect(isAudible()).toBe(false), 5000);
});

test('the host fetches its own files, and obeys the rules that make names unknown', async () => {
  // Answered by the handler that also serves the window, without any page taking part.
  expect(await (await net.fetch('app://ui/other')).text()).toContain('Other');
  // Set when the browser has long been running, so the rule has to hold for the fetches that
  // follow, not just from the start.
  app.commandLine.appendSwitch('host-resolver-rules', 'MAP *.own.example ~NOTFOUND');
  await expect(net.fetch('https://api.own.example/')).rejects.toThrow('ERR_NAME_NOT_RESOLVED');
});

test('accelerators of the menu work in pages, unless the page uses the keys itself', async () => {
  const clicked: string[] = [];
  const click = ({ id }: MenuItem) => void clicked.push(id);
  Menu.setApplicationMenu(
    Menu.buildFromTemplate([
      {
        label: 'File',
        submenu: [
          { id: 'search', accelerator: 'Control+K', click },
          { id: 'read', accelerator: 'Shift+Control+A', click },
          { id: 'off', accelerator: 'Control+E', click, enabled: false },
          { id: 'hint', accelerator: 'Space', registerAccelerator: false, click },
        ],
      },
    ]),
  );
  // dispatchEvent gives false when somebody has called preventDefault, so false means that the
  // menu took the key. For 'k' the code becomes 'KeyK', for a blank 'Space'.
  const press = (key: string, modifiers: string) =>
    run(`document.body.dispatchEvent(new KeyboardEvent('keydown', { key: '${key}',
      code: '${key === ' ' ? 'Space' : `Key${key.toUpperCase()}`}', ${modifiers},
      bubbles: true, cancelable: true }))`);
  expect(await press('k', 'ctrlKey: true')).toBe(false);
  expect(await press('A', 'ctrlKey: true, shiftKey: true')).toBe(false);
  await press('e', 'ctrlKey: true');
  // An accelerator that is not registered is only shown in the menu, so the key stays with the
  // page.
  expect(await press(' ', 'repeat: false')).toBe(true);
  // Listens in the capture phase on the window, ahead of the body, and so claims each key for the
  // page. The next Control+K must not add a second 'search'.
  await run(`addEventListener('keydown', (event) => event.preventDefault(), true)`);
  await press('k', 'ctrlKey: true');
  await vi.waitFor(() => expect(clicked).toEqual(['search', 'read']));
});

test('a crashed page is reported and can be loaded again', async () => {
  const gone = new Promise((resolve) =>
    window.webContents.once('render-process-gone', (_event, details) => resolve(details.reason)),
  );
  // A page that hangs is ended in the same way.
  void run('for (;;) {}').catch(() => {});
  // The endless loop keeps the page from answering anything, so it can only be ended from outside.
  window.webContents.forcefullyCrashRenderer();
  expect(await gone).toBe('crashed');
  // Registered before the reload, or the event could pass unheard.
  const loaded = new Promise((resolve) => window.webContents.once('did-finish-load', resolve));
  window.webContents.reload();
  await loaded;
  // 'Start' is the title and 'function' the type of host.invoke: the preload script has run again
  // as well.
  expect(await run(`document.title + typeof host.invoke`)).toBe('Startfunction');
});

test('dialogs take the answers that a test gives, and are cancelled without', async () => {
  // Answers are used up in order: 1 goes to the first message box, the folder to the open dialog.
  // The last two dialogs find none, so one gives its cancelId 2 and the other an empty path.
  answerNextDialog(1);
  answerNextDialog(['/films']);
  const buttons = ['Move', 'Later', 'Never'];
  expect([
    await dialog.showMessageBox({ message: 'Move?', buttons, cancelId: 2 }),
    await dialog.showOpenDialog(window, { properties: ['openDirectory'] }),
    await dialog.showMessageBox({ message: 'Move?', buttons, cancelId: 2 }),
    await dialog.showSaveDialog({ defaultPath: 'list.opml' }),
  ]).toEqual([
    { response: 1, checkboxChecked: false },
    { canceled: false, filePaths: ['/films'] },
    { response: 2, checkboxChecked: false },
    { canceled: true, filePath: '' },
  ]);
});

test('the clipboard carries text and pictures', async () => {
  await clipboard.writeText('澄汐');
  expect(await clipboard.readText()).toBe('澄汐');
  const pixel =
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';
  const picture = new Blob([Buffer.from(pixel, 'base64')], { type: 'image/png' });
  await clipboard.write([new ClipboardItem({ 'image/png': picture })]);
  // Read by the page, though written by the host: both have to see the same clipboard.
  expect(await run(`navigator.clipboard.read().then(([item]) => item.types)`)).toEqual([
    'image/png',
  ]);
});

test('a dropped file arrives with its path, a made one is left out', async () => {
  const file = join(folder, 'film.mkv');
  writeFileSync(file, 'x');
  // Listens before the page gets its script, so the message cannot be missed.
  const paths = new Promise((resolve) => ipcMain.once('dropped', (_event, list) => resolve(list)));
  // Without preventDefault on dragover a page gets no drop event. The made file has no path on
  // disk, and filter(Boolean) removes its empty answer.
  await run(`addEventListener('dragover', (event) => event.preventDefault());
    addEventListener('drop', (event) => { event.preventDefault();
      const files = [...event.dataTransfer.files, new File(['x'], 'made.txt')];
      host.send('dropped', files.map((file) => host.getPathForFile(file)).filter(Boolean)); })`);
  const { session } = await window.webContents.target;
  const data = { items: [], files: [file], dragOperationsMask: 1 };
  // The same order as a real drag: a drop counts only after the page has accepted the drag over
  // it.
  for (const type of ['dragEnter', 'dragOver', 'drop'] as const) {
    await session.send('Input.dispatchDragEvent', { type, x: 50, y: 50, data });
  }
  expect(await paths).toEqual([file]);
});
