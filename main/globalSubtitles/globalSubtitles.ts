import { type BrowserWindow, ipcMain, type Rectangle, screen, type WebContents } from 'electron';
import {
  global as channels,
  type GlobalWindowPlace,
  type SavedPlaces,
} from '../../src/bridge/channels/global';
import { clamp } from '../../src/core/clamp';
import { isFlag, isNumber, isRecord } from '../../src/outsideData/checks';
import { DEFAULT_FLOAT } from '../../src/settings/allDefaults';
import { GLOBAL_SUBTITLE_WIDTHS } from '../../src/settings/choices/textSizeRanges';
import { createHear, hearSend, readEach, tellPage } from '../bridge/hostChannels';
import type { HostFamily } from '../host';
import { makeSeeThrough } from '../windows/seeThrough';
import { createBackdrops } from './backdrops';
import {
  growUpward,
  isPos,
  isRect,
  moveBy,
  placeGlobal,
  type ScreenPart,
  savedDisplay,
} from './placeOnScreen';
import { createWantedBounds } from './unroundedBounds';
import { GLOBAL_WINDOW } from './windowOptions';

const MOST_BACKDROPS = 4;
/** A drag reports once it rests. */
const REPORT_MS = 200;

const isTint = (value: unknown): value is string =>
  typeof value === 'string' && /^(transparent|#[\da-f]{3,8}|rgba?\([\d., ]+\))$/i.test(value);

const readSaved = (saved: unknown): SavedPlaces =>
  Object.fromEntries(
    Object.entries(isRecord(saved) ? saved : {}).filter(
      (entry): entry is [string, SavedPlaces[string]] => isPos(entry[1]),
    ),
  );

function readPlace([place]: readonly unknown[]): [GlobalWindowPlace] {
  const { widthRatio, saved, display } = isRecord(place) ? place : {};
  const ratio =
    typeof widthRatio === 'number' && Number.isFinite(widthRatio)
      ? widthRatio
      : DEFAULT_FLOAT.globalWidth;
  return [
    {
      widthRatio: clamp(ratio, GLOBAL_SUBTITLE_WIDTHS.min, GLOBAL_SUBTITLE_WIDTHS.max),
      saved: readSaved(saved),
      display: typeof display === 'string' ? display : undefined,
    },
  ];
}

const displays = (): readonly ScreenPart[] =>
  screen.getAllDisplays().map(({ id, workArea }) => ({ id: String(id), workArea }));

/** The window itself: its place, its ground, and whom to tell where it stands. */
function floatingWindow(window: BrowserWindow, platform: NodeJS.Platform) {
  const backdrops = platform === 'darwin' ? createBackdrops(window) : null;
  let parts: readonly Rectangle[] = [];
  let tint = 'transparent';
  const wanted = createWantedBounds(window);
  let hearer: WebContents | null = null;
  let timer: ReturnType<typeof setTimeout> | undefined;

  const drawBackdrops = () => backdrops?.show(window.isVisible() ? parts : [], tint);
  function report() {
    clearTimeout(timer);
    if (window.isDestroyed()) return;
    const bounds = wanted.get();
    const { id } = screen.getDisplayMatching(bounds);
    tellPage(hearer, channels.onPlaced, String(id), { x: bounds.x, y: bounds.y + bounds.height });
  }
  function reportSoon() {
    clearTimeout(timer);
    timer = setTimeout(report, REPORT_MS);
  }

  window.setAlwaysOnTop(true, 'screen-saver');
  // Without the transformation the application would leave the dock for a moment; a panel floats
  // over full-screen spaces as it is.
  window.setVisibleOnAllWorkspaces(true, {
    visibleOnFullScreen: true,
    skipTransformProcessType: true,
  });
  const { takeMouse } = makeSeeThrough(window, platform);
  window.on('move', drawBackdrops);
  window.on('show', drawBackdrops);
  window.on('hide', drawBackdrops);
  window.on('moved', () => {
    // The system moves it, too, when a display goes.
    wanted.follow();
    drawBackdrops();
    reportSoon();
  });
  window.once('closed', () => {
    clearTimeout(timer);
    backdrops?.close();
  });

  return {
    window,
    takeMouse,
    configure({ widthRatio, saved, display: last }: GlobalWindowPlace, sender: WebContents) {
      const display = savedDisplay(displays(), String(screen.getPrimaryDisplay().id), saved, last);
      const { height } = wanted.get();
      const width = Math.round((display?.workArea.width ?? GLOBAL_WINDOW.width) * widthRatio);
      wanted.set(
        display ? placeGlobal(display, saved, { width, height }) : { x: 0, y: 0, width, height },
      );
      window.showInactive();
      drawBackdrops();
      hearer = sender;
      report();
    },
    resize(height: number) {
      const bounds = wanted.get();
      if (Math.round(height) === bounds.height) return;
      const { workArea } = screen.getDisplayMatching(bounds);
      wanted.set(growUpward(bounds, height, workArea));
      drawBackdrops();
    },
    setBackdrops(wanted: readonly Rectangle[], colour: string) {
      parts = wanted;
      tint = colour;
      drawBackdrops();
    },
    move(dx: number, dy: number, sender: WebContents) {
      wanted.set(moveBy(wanted.get(), dx, dy, displays()));
      drawBackdrops();
      hearer = sender;
      reportSoon();
    },
  };
}

/** The current line over every other application; the application page draws it. */
export const globalSubtitles: HostFamily = {
  name: 'subtitles over other applications',
  start({ childWindows, platform }) {
    let shown: ReturnType<typeof floatingWindow> | null = null;

    childWindows.set('tessaline-global', {
      options: () => GLOBAL_WINDOW,
      adopt(window) {
        const opened = floatingWindow(window, platform);
        shown = opened;
        window.once('closed', () => {
          if (shown === opened) shown = null;
        });
      },
    });

    hearSend(ipcMain, channels.configure, { read: readPlace }, ([place], { sender }) => {
      shown?.configure(place, sender);
    });
    const hear = createHear(ipcMain);
    hear(channels.size, [isNumber], (height) => shown?.resize(height));
    hearSend(
      ipcMain,
      channels.backdrops,
      {
        read: ([parts, tint]): [Rectangle[], string] | null =>
          Array.isArray(parts)
            ? [parts.filter(isRect).slice(0, MOST_BACKDROPS), isTint(tint) ? tint : 'transparent']
            : null,
      },
      ([parts, tint]) => shown?.setBackdrops(parts, tint),
    );
    hear(channels.hover, [isFlag], (on) => shown?.takeMouse(on));
    hear(channels.focus, [isFlag], (on) => {
      if (on) shown?.window.focus();
      else if (shown?.window.isFocused()) shown.window.blur();
    });
    hearSend(
      ipcMain,
      channels.move,
      { read: readEach([isNumber, isNumber]) },
      ([dx, dy], { sender }) => shown?.move(dx, dy, sender),
    );
    return undefined;
  },
};
