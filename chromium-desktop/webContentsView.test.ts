/*
 * Drives one view in a running browser against a played site, and checks what the host can do to a
 * page and what the page can see of the host. The setup gives the view a preload script, a
 * synchronous answer and request rules, then loads the site. All tests share this view and depend
 * on their order: the last one expects the title that the first one saw, with a single key added.
 */
import { mkdtempSync, rmSync, writeFileSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterAll, beforeAll, expect, test, vi } from 'vitest';
import { createWorld, html, redirect, type Site, type World } from '../fixtures/world';
import { app, ipcMain, session, WebContentsView } from '.';
import { closeBrowsers } from './browser';

const SITE = 'https://video.example';
const folder = mkdtempSync(join(tmpdir(), 'desktop-view-'));
const preload = join(folder, 'preload.js');

/** A site that allows no scripts made from text. */
const answerSite: Site = ({ path }) =>
  path === '/away'
    ? redirect('https://shop.example/', 302)
    : html(
        `<title>${path}</title><body><script>
          document.title += hook;
          addEventListener('keydown', (event) => { document.title += event.key; });
        </script>`,
        {
          'content-security-policy': "require-trusted-types-for 'script'",
        },
      );

let world: World;
let view: WebContentsView;
const run = (code: string) => view.webContents.executeJavaScript(code);
/**
 * The same partition as the view's below, so the rules set here apply to the view's requests.
 */
const { webRequest } = session.fromPartition('persist:web');

beforeAll(async () => {
  world = await createWorld({ sites: { 'video.example': answerSite } });
  vi.stubEnv('TESSALINE_CHROMIUM_SITES', world.url);
  app.setPath('userData', join(folder, 'data'));
  // The host's synchronous answer becomes `window.hook`, which the site's script adds to its
  // title. If the preload script ran later, `hook` would be missing there.
  writeFileSync(
    preload,
    `const { contextBridge, ipcRenderer, webFrame } = require('electron');
    contextBridge.executeInMainWorld({ func: (name) => { window.hook = name; },
      args: [ipcRenderer.sendSync('prefs', 'lang')] });
    globalThis.secret = 'of the host';
    addEventListener('message', ({ data }) => ipcRenderer.send('heard', data + secret));
    webFrame.insertCSS('body { color: rgb(1, 2, 3) }');`,
  );
  ipcMain.on('prefs', (event, name) => {
    // Makes " lang=ja true", where the last word shows that the sender is the view's main frame.
    event.returnValue = ` ${name}=ja ${event.senderFrame === view.webContents.mainFrame}`;
  });
  // Under /ads/, images get the text "empty" in their place and everything else is cancelled.
  webRequest.onBeforeRequest({ urls: [`${SITE}/ads/*`] }, ({ url }, answer) =>
    answer(url.endsWith('.gif') ? { redirectURL: 'data:text/plain,empty' } : { cancel: true }),
  );
  // Made after the rest, because the constructor begins to open a page at once.
  view = new WebContentsView({ webPreferences: { partition: 'persist:web', preload } });
  await view.webContents.loadURL(`${SITE}/watch`);
});

afterAll(async () => {
  // The browser's data lies in the folder, so the browser has to end before the folder is removed.
  await closeBrowsers();
  await world.close();
  vi.unstubAllEnvs();
  rmSync(folder, { recursive: true, force: true, maxRetries: 5 });
});

test('the script of a view runs before the site and has the answers of the host at once', async () => {
  expect(await run('document.title')).toBe('/watch lang=ja true');
  expect(await run('getComputedStyle(document.body).color')).toBe('rgb(1, 2, 3)');
  const key = await view.webContents.insertCSS('body { color: rgb(4, 5, 6) }');
  expect(await run('getComputedStyle(document.body).color')).toBe('rgb(4, 5, 6)');
  await view.webContents.removeInsertedCSS(key);
  expect(await run('getComputedStyle(document.body).color')).toBe('rgb(1, 2, 3)');
});

test('requests are answered as the host says, and the application is out of reach', async () => {
  const load = (address: string) =>
    run(
      `fetch('${address}', { mode: 'no-cors' }).then((answer) => answer.text(), () => 'refused')`,
    );
  expect(await load('/ads/pixel.gif')).toBe('empty');
  expect(await load('/ads/film')).toBe('refused');
  // The rules above cover only /ads/ on the site, so this refusal does not come from them.
  expect(await load('http://media.localhost/film')).toBe('refused');
});

test('the site sees nothing of the script, but can talk with it', async () => {
  expect(await run('[typeof secret, typeof require]')).toEqual(['undefined', 'undefined']);
  // Listens before the message is posted, or the answer could be missed.
  const heard = new Promise((resolve) => ipcMain.once('heard', (_event, text) => resolve(text)));
  await run(`postMessage('secrets ')`);
  expect(await heard).toBe('secrets of the host');
});

test('the site fills the screen only if the host allows it', async () => {
  const fill = () =>
    view.webContents.executeJavaScript(
      `document.body.requestFullscreen().then(() => 'full', ({ message }) => message)`,
      true,
    );
  // A page may fill the screen only after a user's gesture, which the `true` above plays; `run`
  // has none.
  const { session: own } = view.webContents;
  own.setPermissionRequestHandler((_page, _permission, answer) => answer(false));
  expect(await fill()).toBe('Permissions check failed');
  own.setPermissionRequestHandler((_page, name, answer) => answer(name === 'fullscreen'));
  expect(await fill()).toBe('full');
  await run('document.exitFullscreen()');
});

test('the host takes keys away and keeps the page on the site', async () => {
  const { webContents: page } = view;
  const wishes: string[] = [];
  page.on('before-input-event', (event, { key }) => {
    if (key === ' ') event.preventDefault();
  });
  for (const keyCode of ['Space', 'x']) page.sendInputEvent({ type: 'keyDown', keyCode });
  // The space was taken away and x came through, so only x is added to the title.
  await vi.waitFor(() => expect(page.getTitle()).toBe('/watch lang=ja truex'));

  page.setWindowOpenHandler(({ url }) => {
    wishes.push(`open ${url}`);
    return { action: 'deny' };
  });
  for (const name of ['will-navigate', 'will-redirect']) {
    page.on(name, (event, url) => {
      wishes.push(`${name} ${url}`);
      // The redirect leads off the site and is stopped, while /away itself may start.
      if (!url.startsWith(SITE)) event.preventDefault();
    });
  }
  const seen = new Promise((resolve) =>
    page.on('did-navigate-in-page', () => resolve(page.navigationHistory.getAllEntries())),
  );
  await run(`window.open('https://shop.example/'); location.href = '/away'`);
  await vi.waitFor(() =>
    expect(wishes).toEqual([
      'open https://shop.example/',
      `will-navigate ${SITE}/away`,
      'will-redirect https://shop.example/',
    ]),
  );
  await run(`history.pushState(null, '', '/next')`);
  // Two entries prove that neither /away nor the shop became part of the history.
  expect(await seen).toMatchObject([{ url: `${SITE}/watch` }, { url: `${SITE}/next` }]);
});
