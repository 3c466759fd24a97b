import { type BrowserWindow, Menu } from 'electron';
import type { MenuState } from '../../src/bridge/channels/app';
import { isUiLang } from '../../src/i18n';
import { isRecord } from '../../src/outsideData/checks';
import { onMainTextsReady, setMainUiLang } from '../uiLang';
import { type MenuActions, type MenuView, menuTemplate } from './menuEntries';

export type { MenuActions };

const FIRST_VIEW: MenuView = { playing: false, layout: 'list', repeat: false, color: 'system' };

let view: MenuView = FIRST_VIEW;
/** As the page reported it last. */
let reported = JSON.stringify(view);
/** By command. What was never reported is enabled. */
let enabled: Readonly<Record<string, boolean>> = {};
let rebuild = () => {};

function applyEnabled() {
  const menu = Menu.getApplicationMenu();
  for (const [id, isOn] of Object.entries(enabled)) {
    const item = menu?.getMenuItemById(id);
    if (!item) continue;
    if (id === 'tray') item.checked = isOn;
    else item.enabled = isOn;
  }
}

/** Builds the menu, and again whenever its texts are to change. */
export function installMenu(platform: NodeJS.Platform, actions: MenuActions): void {
  const system = platform === 'win32' ? 'win' : 'mac';
  rebuild = () => {
    Menu.setApplicationMenu(Menu.buildFromTemplate([...menuTemplate(system, view, actions)]));
    applyEnabled();
  };
  onMainTextsReady(rebuild);
  rebuild();
}

function readView(stored: Readonly<Record<string, unknown>>): MenuView {
  return {
    playing: stored.playing === true,
    layout: stored.layout === 'grid' ? 'grid' : 'list',
    repeat: stored.repeat === true,
    color: stored.color === 'dark' ? 'dark' : 'system',
  };
}

/** The application page tells what its commands can do now, and what the menu mirrors of it. */
export function setMenuEnabled({ view: next, ...commands }: MenuState): void {
  const states = Object.entries(commands).map(([id, isOn]) => [id, isOn === true]);
  enabled = { ...enabled, ...Object.fromEntries(states) };
  if (isRecord(next)) {
    // Every time: a load of its texts that failed is tried again.
    if (isUiLang(next.ui)) setMainUiLang(next.ui);
    if (JSON.stringify(next) !== reported) {
      reported = JSON.stringify(next);
      view = readView(next);
      rebuild();
    }
  }
  applyEnabled();
}

/** The page colour chosen in the interface. */
export const menuColor = () => view.color;

/** Opens the whole menu in the window, at a point of its page. */
export function popUpMenu(window: BrowserWindow, x: number, y: number): void {
  Menu.getApplicationMenu()?.popup({ window, x: Math.round(x), y: Math.round(y) });
}
