import {
  type BrowserWindow,
  type BrowserWindowConstructorOptions,
  ipcMain,
  type Rectangle,
} from 'electron';
import { stage as channels } from '../../src/bridge/channels/stage';
import { isFlag } from '../../src/outsideData/checks';
import { createHear, hearSend } from '../bridge/hostChannels';
import { isRect } from '../globalSubtitles/placeOnScreen';
import type { HostFamily } from '../host';
import { makeSeeThrough, type SeeThrough } from '../windows/seeThrough';
import { BARE_WINDOW } from '../windows/titleBars';

const STAGE_WINDOW = {
  ...BARE_WINDOW,
  width: 10,
  height: 10,
  hasShadow: false,
  movable: false,
  title: 'tessaline-stage',
} as const satisfies BrowserWindowConstructorOptions;

/** Where the slot is on the screen. `content` is the application window's content area. */
const stageBounds = (
  content: Readonly<Pick<Rectangle, 'x' | 'y'>>,
  slot: Readonly<Rectangle>,
): Rectangle => ({
  x: Math.round(content.x + slot.x),
  y: Math.round(content.y + slot.y),
  width: Math.round(slot.width),
  height: Math.round(slot.height),
});

const PLACING = ['move', 'resize', 'enter-full-screen', 'leave-full-screen', 'show', 'restore'];
const HIDING = ['hide', 'minimize'];

/**
 * A transparent window over the video of the video site: its view covers the application page, so
 * subtitles inside the picture need a window of their own.
 */
export const stageWindow: HostFamily = {
  name: 'subtitles over the video',
  start({ childWindows, window: application, platform }) {
    const onLinux = platform === 'linux';
    let stage: BrowserWindow | null = null;
    let seeThrough: SeeThrough | null = null;
    let slot: Rectangle | null = null;

    function place() {
      const opener = application();
      if (!stage) return;
      if (!slot || !opener || opener.isDestroyed()) {
        stage.hide();
        return;
      }
      stage.setBounds(stageBounds(opener.getContentBounds(), slot));
      if (opener.isVisible() && !opener.isMinimized()) stage.showInactive();
      else stage.hide();
    }

    childWindows.set('tessaline-stage', {
      // On Linux one that can't be focused lies over all other programs, and nobody can type in it.
      options: () => ({ ...STAGE_WINDOW, focusable: onLinux }),
      adopt(opened) {
        const opener = application();
        if (!opener) return;
        const hide = () => opened.hide();
        const follow = (change: 'on' | 'off') => {
          for (const event of PLACING) opener[change](event as 'move', place);
          for (const event of HIDING) opener[change](event as 'hide', hide);
        };
        stage = opened;
        opened.setParentWindow(opener);
        seeThrough = makeSeeThrough(opened, platform);
        follow('on');
        opened.once('closed', () => {
          if (stage === opened) stage = null;
          if (!opener.isDestroyed()) follow('off');
        });
        place();
      },
    });

    hearSend(
      ipcMain,
      channels.place,
      { read: ([rect]): [Rectangle | null] => [isRect(rect) ? rect : null] },
      ([to]) => {
        slot = to && { x: to.x, y: to.y, width: to.width, height: to.height };
        place();
      },
    );
    const hear = createHear(ipcMain);
    hear(channels.hover, [isFlag], (on) => {
      if (stage) seeThrough?.takeMouse(on);
    });
    hear(channels.focus, [isFlag], (on) => {
      if (!stage) return;
      // There the learner may have gone on to another program, which keeps the focus.
      if (onLinux && !on && !stage.isFocused()) return;
      if (!onLinux) stage.setFocusable(on);
      if (on) stage.focus();
      else application()?.focus();
    });
    return undefined;
  },
};
