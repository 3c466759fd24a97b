/*
 * Connects global shortcuts, a native helper and the lens window. A shortcut finds an anchor and
 * the work area of its display, remembers that area and tells the application page, which later
 * sends `present` to have the adopted window laid over the area and shown. A box drawn for
 * recognition comes back over the `ocr` channel, is captured into a temporary file and read by the
 * helper. The window, the area and the busy flag live in the closure of `createLens`, so handlers
 * must cope with a window that is not there yet or has closed.
 */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as delay } from 'node:timers/promises';
import type {
  BrowserWindow,
  BrowserWindowConstructorOptions,
  Screen,
  SystemPreferences,
} from 'electron';
import {
  lens as channels,
  type LensOcrResult,
  type LensPermission,
  type LensRect,
} from '../../src/bridge/channels/lens';
import { isFlag, isOneOf } from '../../src/outsideData/checks';
import { SMALLEST_LENS_BOX } from '../../src/settings/smallestLensBox';
import {
  answerCall,
  asTheyCame,
  createAnswer,
  createHear,
  type HostIpc,
  hearSend,
} from '../bridge/hostChannels';
import { type ChannelSender, isTrusted } from '../guards/ipcGuard';
import type { Host } from '../host';
import { BARE_WINDOW } from '../windows/titleBars';
import type { AskUser } from './askUser';
import { type CaptureRegion, captureBy } from './captureRegion';
import type { HelperProgram } from './helperProgram';
import { readOcrLines, readRect, readSelection, type Selection } from './helperRecords';

/**
 * Handed to the helper with each selection request. `pick` awaits that request while `isBusy` is
 * set, so a longer limit also means a longer time in which further presses are dropped.
 */
const SELECTION_TIMEOUT_MS = 4000;
const OCR_TIMEOUT_MS = 20_000;
/** Until a hidden window has really gone from the screen. */
const HIDE_SETTLE_MS = 150;
const RECOGNITION_FAILED = '认字没成功';

/**
 * The size holds until `present` sets the bounds to a display's work area. The window is shown
 * without taking focus but has to stay focusable for the `focus` channel.
 */
export const LENS_WINDOW = {
  ...BARE_WINDOW,
  width: 800,
  height: 600,
  type: 'panel',
  hasShadow: false,
  movable: false,
  focusable: true,
} as const satisfies BrowserWindowConstructorOptions;

const PRIVACY_PANE = 'x-apple.systempreferences:com.apple.preference.security';
/**
 * Looked up by permission in both `guide` and `openPrivacy`. A further permission needs an entry
 * here and a place in the list that the `openPrivacy` channel checks.
 */
const PERMISSIONS = {
  accessibility: {
    address: `${PRIVACY_PANE}?Privacy_Accessibility`,
    message: '允许 Tessaline 读取选中的文字',
    detail: '在「系统设置 › 隐私与安全性 › 辅助功能」里打开 Tessaline，回来再按一次快捷键。',
  },
  screen: {
    address: `${PRIVACY_PANE}?Privacy_ScreenCapture`,
    message: '允许 Tessaline 截取屏幕来认字',
    detail: '在「系统设置 › 隐私与安全性 › 录屏与系统录音」里打开 Tessaline，然后重开 Tessaline。',
  },
} as const;

export interface LensDeps extends Pick<Host, 'window' | 'tellApp'> {
  readonly helper: Pick<HelperProgram, 'ask' | 'exists'>;
  readonly screen: Pick<Screen, 'getCursorScreenPoint' | 'getDisplayNearestPoint'>;
  readonly systemPreferences: Pick<
    SystemPreferences,
    'isTrustedAccessibilityClient' | 'getMediaAccessStatus'
  >;
  /** Asks for the list of screens: that puts the application into the system's list of recorders. */
  readonly askScreen: () => Promise<unknown>;
  readonly openExternal: (address: string) => Promise<void>;
  readonly ask: AskUser;
  /** On macOS only. */
  readonly isEnabled: boolean;
  /** The window is never shown. */
  readonly isQuiet: boolean;
  /**
   * Left out, it falls back to `captureBy()` without a program of its own.
   */
  readonly capture?: CaptureRegion;
  readonly ipc: HostIpc;
}

export interface Lens {
  /** Reads the text selected in another program, and shows the lens beside it. */
  pick(): Promise<void>;
  /** Lets the learner draw a box on the screen, whose text is then read. */
  snip(): Promise<void>;
  /** Takes over the window that the application page opens for the lens. */
  adopt(window: BrowserWindow): void;
}

/** The region between two corners, whichever way the box was drawn. */
function regionOf({ x, y, width, height }: LensRect): LensRect {
  // The edges are rounded, and the size is taken from the rounded edges. With x 10.4 and width 7.4
  // the edges become 10 and 18, so the width is 8; rounding the width by itself would give 7 and
  // cut the right edge short.
  const left = Math.round(Math.min(x, x + width));
  const top = Math.round(Math.min(y, y + height));
  return {
    x: left,
    y: top,
    width: Math.round(Math.max(x, x + width)) - left,
    height: Math.round(Math.max(y, y + height)) - top,
  };
}

/** The reading aid for text in other programs: what only the host can do for it. */
export function createLens(deps: LensDeps): Lens {
  const { helper, screen, systemPreferences, isEnabled, ipc, tellApp } = deps;
  const { capture = captureBy() } = deps;
  // Null before `adopt` and again after that window has closed.
  let lensWindow: BrowserWindow | null = null;
  /** What the lens window covers when it is shown. */
  let area: LensRect | null = null;
  // Shared by `pick` and `snip`, so either one blocks the other. Recognising a region does not go
  // through it.
  let isBusy = false;

  async function openPrivacy(permission: LensPermission) {
    // With `true` the system may prompt the user; the calls with `false` elsewhere merely look.
    if (permission === 'accessibility') systemPreferences.isTrustedAccessibilityClient(true);
    else {
      // A failure here is logged and the settings are opened all the same.
      await deps.askScreen().catch((error) => {
        console.warn('[Tessaline] 没能登记屏幕录制：', error);
      });
    }
    await deps.openExternal(PERMISSIONS[permission].address).catch((error) => {
      console.warn('[Tessaline] 系统设置没打开：', error);
    });
  }

  async function guide(permission: LensPermission) {
    const { message, detail } = PERMISSIONS[permission];
    const buttons = ['打开系统设置', '取消'] as const;
    // The answer is awaited inside `oneAtATime`, so pressing the shortcut again while the question
    // is open does not ask a second time.
    if (await deps.ask({ message, detail, buttons })) await openPrivacy(permission);
  }

  function areaAround({ x, y, width, height }: LensRect): LensRect {
    // Rounded up it might lie on the next display.
    const middle = { x: Math.floor(x + width / 2), y: Math.floor(y + height / 2) };
    // Besides returning the area this stores it for `present`. An anchor at x -1 with width 1 has
    // its middle at -0.5: floored it stays on the left display at -1, rounded it would be 0 and
    // belong to the right one.
    area = screen.getDisplayNearestPoint(middle).workArea;
    return area;
  }

  function besidePointer(): LensRect {
    const { x, y } = screen.getCursorScreenPoint();
    // A strip 20 high with the pointer at half its height: for y 300 it runs from 290 to 310.
    return { x, y: y - 10, width: 1, height: 20 };
  }

  async function askForSelection(): Promise<Selection> {
    // A rejection is logged and leaves `record` undefined, which `readSelection` takes as a failed
    // selection. `pick` thus goes on and shows a lens without text.
    const record = await helper.ask(['selection'], SELECTION_TIMEOUT_MS).catch((error) => {
      console.warn('[Tessaline] 小帮手没跑起来：', error);
    });
    return readSelection(record);
  }

  async function pick() {
    if (!systemPreferences.isTrustedAccessibilityClient(false)) return guide('accessibility');
    // The system looks for the selection where the keyboard is.
    if (lensWindow?.isFocused()) lensWindow.hide();
    const selection = await askForSelection();
    // The helper can be refused even though the check above passed for this process, so its record
    // is examined as well.
    if (selection.kind === 'denied') return guide('accessibility');
    if (selection.kind === 'failed') {
      console.warn(`[Tessaline] 没取到选中的字：${selection.reason}`);
    }
    // Finding nothing and failing both end in null: the lens opens either way, beside the pointer.
    const picked = selection.kind === 'picked' ? selection.pick : null;
    // One side above 0 is enough, so a rectangle 0 wide and 20 high still counts as a place.
    const isPlaced = picked?.rect && (picked.rect.width > 0 || picked.rect.height > 0);
    const anchor = isPlaced && picked.rect ? picked.rect : besidePointer();
    // `areaAround` runs while the message is being built, so `area` is set before the page can
    // answer with `present`.
    tellApp(channels.onShow, { mode: 'pick', pick: picked, anchor, area: areaAround(anchor) });
  }

  async function snip() {
    if (systemPreferences.getMediaAccessStatus('screen') !== 'granted') return guide('screen');
    const pointer = screen.getCursorScreenPoint();
    // This just opens the lens for drawing. The text is read later, when the page sends the
    // finished box over `ocr`.
    tellApp(channels.onShow, {
      mode: 'snip',
      area: areaAround({ ...pointer, width: 0, height: 0 }),
    });
  }

  /** Keys pressed meanwhile are forgotten. */
  async function oneAtATime(run: () => Promise<void>) {
    if (!isEnabled || isBusy) return;
    // Set before the first await, so a second call in the same tick already finds it. The
    // `finally` below clears it after errors too; otherwise one failed press would block the
    // shortcuts until a restart.
    isBusy = true;
    try {
      await run();
    } catch (error) {
      console.warn('[Tessaline] 系统全局澄汐体出错：', error);
    } finally {
      isBusy = false;
    }
  }

  async function recognise(region: LensRect): Promise<LensOcrResult> {
    // A fresh folder per call keeps overlapping recognitions apart and lets one recursive removal
    // take the picture along. The removal is started but not awaited, so a slow disk does not
    // delay the answer.
    const folder = await mkdtemp(join(tmpdir(), 'tessaline-lens-'));
    try {
      const picture = join(folder, 'region.png');
      await capture(region, picture);
      const lines = readOcrLines(await helper.ask(['ocr', picture], OCR_TIMEOUT_MS));
      // An empty array is truthy and counts as success without text; null means that the record
      // was unusable.
      return lines ? { ok: true, lines, region } : { ok: false, reason: RECOGNITION_FAILED };
    } finally {
      // It shows what was on the learner's screen.
      rm(folder, { recursive: true, force: true }).catch((error) => {
        console.warn('[Tessaline] 截图没删掉：', error);
      });
    }
  }

  async function readRegion(drawn: LensRect | null): Promise<LensOcrResult> {
    if (!drawn) return { ok: false, reason: '框的位置不对' };
    const region = regionOf(drawn);
    // Checked on the rounded region, and before the window is hidden, so that a box that is too
    // small leaves the lens on the screen.
    if (Math.min(region.width, region.height) < SMALLEST_LENS_BOX) {
      return { ok: false, reason: '框得太小了' };
    }
    // The lens lies over the region and would end up in the picture, so it has to be gone before
    // capturing starts.
    lensWindow?.hide();
    await delay(HIDE_SETTLE_MS);
    return recognise(region).catch((error) => {
      console.warn('[Tessaline] 框选认字失败：', error);
      return { ok: false, reason: RECOGNITION_FAILED };
    });
  }

  /** Where a field of the application window stands on the screen. */
  function placeField(field: LensRect | null) {
    const application = deps.window();
    if (!isEnabled || !application || !field) return null;
    const content = application.getContentBounds();
    // Field coordinates are relative to the page, so the origin of the window's content is added:
    // 100 + 10.4 becomes 110. Sizes are at least 1, since a width of 0.2 would round to 0.
    const anchor = {
      x: Math.round(content.x + field.x),
      y: Math.round(content.y + field.y),
      width: Math.max(1, Math.round(field.width)),
      height: Math.max(1, Math.round(field.height)),
    };
    return { anchor, area: areaAround(anchor) };
  }

  // Clicks reach the program underneath, while `forward` still delivers mouse movement to the
  // page. That lets the page notice the pointer over its content and send `hover` to receive
  // clicks.
  const passMouseThrough = (window: BrowserWindow) =>
    window.setIgnoreMouseEvents(true, { forward: true });

  // Being trusted is not enough: the sender must be the page of the current application window.
  // The window is looked up at each call, so a replaced one is recognised.
  const isApplicationPage = (sender: ChannelSender) =>
    isTrusted(sender) && sender.sender === deps.window()?.webContents;
  const fromApplication = { accepts: isApplicationPage };
  const hear = createHear(ipc, fromApplication);

  hear(channels.hover, [isFlag], (on) => {
    if (on) lensWindow?.setIgnoreMouseEvents(false);
    else if (lensWindow) passMouseThrough(lensWindow);
  });
  hearSend(
    ipc,
    channels.present,
    { ...fromApplication, read: ([capturing]): [boolean] => [capturing === true] },
    ([capturing]) => {
      // Without an adopted window, or before a shortcut or field has set the area, there is
      // nothing to place and the message is dropped.
      if (!lensWindow || !area) return;
      lensWindow.setBounds(area);
      if (capturing) lensWindow.setIgnoreMouseEvents(false);
      else passMouseThrough(lensWindow);
      // Bounds and mouse handling are set first, so the window does not appear at its old place.
      // Showing it inactive leaves the keyboard in the program where the text is selected.
      if (!deps.isQuiet) lensWindow.showInactive();
    },
  );
  hear(channels.focus, [], () => {
    if (lensWindow?.isVisible() && !lensWindow.isFocused()) lensWindow.focus();
  });
  hear(channels.hide, [], () => lensWindow?.hide());
  answerCall(
    ipc,
    channels.typed,
    // Whoever may not ask gets the answer of a machine without a lens.
    { accepts: () => true, read: asTheyCame },
    ([field], sender) => (isApplicationPage(sender) ? placeField(readRect(field)) : null),
  );
  answerCall(ipc, channels.ocr, { ...fromApplication, read: asTheyCame }, ([region]) =>
    readRegion(readRect(region)),
  );
  // On other systems the permissions are reported as false and 'unknown' without asking the
  // system.
  createAnswer(ipc)(channels.status, [], () => ({
    accessibility: isEnabled && systemPreferences.isTrustedAccessibilityClient(false),
    screen: isEnabled ? systemPreferences.getMediaAccessStatus('screen') : 'unknown',
    helper: helper.exists(),
  }));
  answerCall(ipc, channels.openPrivacy, { read: asTheyCame }, async ([permission]) => {
    // The argument arrives unchecked, and any other value would find no entry in `PERMISSIONS`.
    if (isEnabled && isOneOf(['accessibility', 'screen'], permission)) {
      await openPrivacy(permission);
    }
  });

  return {
    pick: () => oneAtATime(pick),
    snip: () => oneAtATime(snip),
    adopt(opened) {
      lensWindow = opened;
      opened.setAlwaysOnTop(true, 'pop-up-menu');
      opened.setVisibleOnAllWorkspaces(true, {
        visibleOnFullScreen: true,
        // Or the application would leave the Dock.
        skipTransformProcessType: true,
      });
      // A new window starts out letting clicks through until `hover` or `present` says otherwise.
      passMouseThrough(opened);
      opened.on('blur', () => tellApp(channels.onBlur));
      opened.once('closed', () => {
        // If another window was adopted before this one closed, the newer reference must survive.
        if (lensWindow === opened) lensWindow = null;
      });
    },
  };
}
