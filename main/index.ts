// The host's entry: its state, what runs at load, the start-up chain and the way out.
import { existsSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import {
  app,
  type BrowserWindow,
  ipcMain,
  nativeTheme,
  powerSaveBlocker,
  protocol,
  session,
  shell,
} from 'electron';
import { app as appEvents } from '../src/bridge/channels/app';
import { fs as fsEvents } from '../src/bridge/channels/fs';
import { vault as vaultEvents } from '../src/bridge/channels/vault';
import type { KvStore } from '../src/data/kv';
import { registerAppChannels } from './appChannels';
import { handleAppRequest } from './appProtocol';
import { createAppWindow } from './appWindow';
import { type BackgroundPageHost, createBackgroundPage } from './backgroundPage';
import { prepareFramework } from './beforeReady';
import { createChildWindows } from './childWindows';
import { canExitFast, encryptedThisRun, trackCipher } from './cryptKey';
import { DEV_ACCOUNT, withDevLogin } from './devLogin';
import { grantReal } from './fileAccess';
import { registerFileIpc } from './fileIpc';
import { fileLog, logUnhandled } from './fileLog';
import { createHandOver, withoutHandOvers } from './handOver';
import { tellPage } from './hostChannels';
import { createKeepAwake } from './keepAwake';
import { broadcastKv, registerKvIpc } from './kvIpc';
import { menuColor, setMenuEnabled } from './menu';
import { loadNativeAuth } from './nativeAuth';
import { withNearbySubs } from './nearbySubs';
import { openAnswersTo } from './openAnswers';
import { type OpenData, openData } from './openData';
import { createOpenPage } from './openPage';
import { limitPermissions } from './permissions';
import { createQuitSequence, flushStorage } from './quit';
import { registerReader } from './reader/registerReader';
import { readRunMode } from './runMode';
import { noteRunVersion } from './runVersion';
import { claimNewMachine } from './scope';
import { createSecureStore, registerVaultIpc, systemCipher } from './secureStore';
import { registerSystemHandOvers } from './systemHandOvers';
import { mainUiLang } from './uiLang';
import { reloadWhenBuilt } from './watchPages';
import { createWindowChrome } from './windowChrome';

const { env, platform } = process;
const mode = readRunMode({ packaged: app.isPackaged, platform, env });
prepareFramework(mode, env);

const userData = app.getPath('userData');
const log = fileLog(join(userData, 'logs', 'main.log'));
logUnhandled(process, log);

const HOST_DIR = import.meta.dirname;
const PROJECT_DIR = join(HOST_DIR, '..', '..');
const UI_DIR = join(HOST_DIR, '..', 'renderer');
const scripts = {
  bridgeScript: join(HOST_DIR, 'page-scripts', 'app.js'),
  pageArgs: mode.pageArgs,
};

let win: BrowserWindow | null = null;
/** The application page has finished its first load. */
let uiLoaded = false;
let data: OpenData | null = null;
let background: BackgroundPageHost | null = null;
let reader: ReturnType<typeof registerReader> | null = null;
let relaunching = false;

const appPage = () => win?.webContents ?? null;
const darkNow = () => menuColor() === 'dark' || nativeTheme.shouldUseDarkColors;
const chrome = createWindowChrome({ platform, darkNow });
const children = createChildWindows({ mode, platform, chrome, darkNow });
const keepAwake = createKeepAwake(powerSaveBlocker);
const vaultCipher = trackCipher(systemCipher);
const nativeAuth = loadNativeAuth({
  platform,
  env,
  addOnFile: app.isPackaged
    ? join(process.resourcesPath, 'native', 'sign_in.node')
    : join(PROJECT_DIR, 'native', 'sign-in', 'build', 'Release', 'sign_in.node'),
});

const handOver = createHandOver({
  page: () => (uiLoaded && !quit.isQuitting() ? appPage() : null),
  withNearbySubs,
  async grant(path) {
    if (data) await grantReal(data.grants, path);
  },
  showWindow() {
    if (!mode.inactive) win?.show();
  },
});

const openPage = createOpenPage({
  openExternal: (address) => shell.openExternal(address),
  route: (path) => tellPage(appPage(), appEvents.onRoute, path),
  openFeed: handOver.feedFromSystem,
});

const quit = createQuitSequence({
  app,
  stopWork() {
    keepAwake(false);
    background?.stop();
  },
  flushStorage: () => flushStorage([session.defaultSession]),
  closeStores() {
    reader?.close();
    data?.kv.close();
  },
  canExitFast: () =>
    canExitFast({ platform, cipherUsed: encryptedThisRun(), readLocalState: readEngineState }),
});

function readEngineState(): string | null {
  try {
    return readFileSync(join(userData, 'Local State'), 'utf8');
  } catch {
    return null;
  }
}

function toFront() {
  if (!win || mode.inactive) return;
  if (win.isMinimized()) win.restore();
  win.focus();
}

/** Whatever arrived too late for this run is for the next one. */
function relaunchOnce() {
  if (relaunching) return;
  relaunching = true;
  const args = withoutHandOvers(process.argv, process.cwd());
  app.relaunch({ args: [...args, ...handOver.waiting()] });
}

/** The next start opens another account. */
function relaunchForScope() {
  if (!(mode.dev && env.TESSALINE_NO_RELAUNCH === '1')) relaunchOnce();
  app.quit();
}

/** The user asked for the application while it runs. */
function reopen() {
  if (quit.isQuitting()) relaunchOnce();
  else if (win) toFront();
  else if (data) openWindow();
}

function openWindow() {
  win = createAppWindow({
    mode,
    platform,
    scripts,
    chrome,
    darkNow,
    children,
    log,
    onClosed() {
      win = null;
      uiLoaded = false;
      app.quit();
    },
    onLoaded() {
      uiLoaded = true;
      handOver.flush();
      background?.start();
    },
  });
}

/**
 * The start-up chain, in order. Each family of the host has its step, and may rely on those before
 * it.
 */
const startSteps: readonly (readonly [name: string, run: (data: OpenData) => void])[] = [
  ['permissions', () => limitPermissions(session.defaultSession)],
  [
    'answers of other servers',
    () =>
      openAnswersTo(
        session.defaultSession,
        (id) => id !== undefined && id === background?.window()?.webContents.id,
      ),
  ],
  [
    'page files and media',
    ({ grants }) =>
      protocol.handle('app', (request) =>
        handleAppRequest(request, {
          uiDir: UI_DIR,
          mediaPath: grants.pathOf,
          onMediaMissing: (token) => tellPage(appPage(), fsEvents.onMediaMissing, token),
        }),
      ),
  ],
  ['key-value store', ({ kv }) => registerKvIpc(kv)],
  ['files', ({ grants }) => registerFileIpc(grants, () => win)],
  [
    'reader',
    ({ scopes, kv }) => {
      const syncSoon = () => broadcastKv(kv.set('local', { readerSyncTick: Date.now() }));
      reader = registerReader({ dir: scopes.dir, syncSoon });
    },
  ],
  [
    'application',
    ({ kv }) =>
      registerAppChannels(ipcMain, {
        app,
        shell,
        noticesFile: join(
          app.isPackaged ? process.resourcesPath : PROJECT_DIR,
          'THIRD_PARTY_NOTICES.md',
        ),
        window: () => win,
        nativeAuth,
        openPage,
        toFront,
        keepAwake,
        onMenuState(state) {
          setMenuEnabled(state);
          chrome.paintOverlays();
          rememberUiLang(kv);
        },
        updatedNotice: noteRunVersion(kv, { version: app.getVersion(), packaged: app.isPackaged }),
      }),
  ],
  ['theme', () => nativeTheme.on('updated', chrome.paintOverlays)],
  [
    'service page',
    () => {
      background = createBackgroundPage({ ...scripts, appPage });
    },
  ],
  ['accounts', registerAccounts],
  [
    'development account',
    ({ kv }) => {
      if (mode.skipLogin) kv.set('local', { accountStatus: { state: 'signed-in' } });
    },
  ],
  ['application window', openWindow],
  ['command line', () => handOver.takeCommandLine(process.argv, process.cwd())],
  [
    'dock icon',
    () => {
      const icon = join(UI_DIR, 'icon', '128.png');
      if (mode.dev && !mode.inactive && existsSync(icon)) app.dock?.setIcon(icon);
    },
  ],
  [
    'page watch',
    () => {
      if (mode.dev && env.TESSALINE_WATCH === '1') reloadWhenBuilt(UI_DIR);
    },
  ],
];

function rememberUiLang(kv: KvStore) {
  const { desktopUiLang } = kv.get('local', ['desktopUiLang']);
  if (desktopUiLang !== mainUiLang()) kv.set('local', { desktopUiLang: mainUiLang() });
}

function registerAccounts({ kv, scopes }: OpenData) {
  const store = createSecureStore(kv, vaultCipher.cipher, () =>
    tellPage(appPage(), vaultEvents.onFailed),
  );
  const isServicePage = background?.isSender ?? (() => false);
  registerVaultIpc(ipcMain, mode.skipLogin ? withDevLogin(store) : store, isServicePage);
  scopes.register(ipcMain, isServicePage);
}

async function onAppReady() {
  if (quit.isQuitting()) return;
  // Else the first start would end at once, to open the account's data.
  if (mode.skipLogin) claimNewMachine(userData, DEV_ACCOUNT, Date.now());
  data = await openData(userData, relaunchForScope);
  if (!data) {
    app.exit(1);
    return;
  }
  for (const [name, run] of startSteps) {
    try {
      run(data);
    } catch (error) {
      // One family that cannot start leaves the others their work.
      void log(`启动步骤「${name}」出错：${error instanceof Error ? error.stack : error}`);
    }
  }
}

if (app.requestSingleInstanceLock()) {
  registerSystemHandOvers(app, { handOver, toFront, reopen });
  void app.whenReady().then(onAppReady);
} else {
  app.quit();
}
