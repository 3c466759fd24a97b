// Menus are kept, not drawn. Their accelerators work, and tests can click any item.
import type { MenuItemConstructorOptions, PopupOptions } from 'electron';
import { appEvents } from './appEvents';
import { BrowserWindow } from './browserWindow';
import { createEvent } from './events';
import { record } from './records';
import { parseAccelerator, setShortcuts } from './shortcuts';

/**
 * The framework's options with two fields retyped for this module: click receives this MenuItem,
 * and submenu may be nested options or a finished Menu.
 */
type Options = Omit<MenuItemConstructorOptions, 'click' | 'submenu'> & {
  readonly click?: (item: MenuItem, window: BrowserWindow | undefined, event: unknown) => void;
  readonly submenu?: readonly Options[] | Menu;
};

/** What the standard items do; text commands work in the page without a menu. */
const ROLES: Readonly<Record<string, (window: BrowserWindow | undefined) => void>> = {
  quit: () => appEvents.emit('quit-wished'),
  close: (window) => window?.close(),
  minimize: (window) => window?.minimize(),
  // A toggle: a maximized window goes back to its former size, any other is maximized. Without a
  // window nothing happens.
  zoom: (window) => (window?.isMaximized() ? window.unmaximize() : window?.maximize()),
  togglefullscreen: (window) => window?.setFullScreen(!window.isFullScreen()),
};

export class MenuItem {
  readonly id: string;
  readonly type: string;
  readonly role: string | undefined;
  readonly accelerator: string | undefined;
  readonly registerAccelerator: boolean;
  readonly submenu: Menu | undefined;
  label: string;
  enabled: boolean;
  visible: boolean;
  checked: boolean;
  readonly #click: Options['click'];

  constructor(options: Options) {
    const { submenu } = options;
    this.id = options.id ?? '';
    this.type = options.type ?? (submenu ? 'submenu' : 'normal');
    this.role = options.role?.toLowerCase();
    this.accelerator = options.accelerator as string | undefined;
    this.registerAccelerator = options.registerAccelerator !== false;
    // A finished Menu is kept as the same object, so items appended to it later also appear under
    // this item. Plain options are built into a new Menu, level by level.
    this.submenu = submenu instanceof Menu || !submenu ? submenu : Menu.buildFromTemplate(submenu);
    this.label = options.label ?? '';
    this.enabled = options.enabled !== false;
    this.visible = options.visible !== false;
    this.checked = options.checked === true;
    this.#click = options.click;
  }

  /**
   * Accelerators hand in their window; clickMenuItem hands in none, so the focused one is taken. A
   * checkbox flips before its handler runs, so the handler reads the new state. A handler of the
   * item's own replaces the role: a "quit" item with a click function runs only that function.
   */
  click(window: BrowserWindow | undefined = BrowserWindow.getFocusedWindow() ?? undefined): void {
    if (!this.enabled) return;
    if (this.type === 'checkbox') this.checked = !this.checked;
    if (this.#click) this.#click(this, window, createEvent({}));
    else ROLES[this.role ?? '']?.(window);
  }
}

let applicationMenu: Menu | null = null;
/**
 * The popup shown last and not yet closed or clicked; clickMenuItem searches it before the
 * application menu.
 */
let openMenu: Menu | null = null;

export class Menu {
  readonly items: MenuItem[] = [];

  static buildFromTemplate(template: readonly (Options | MenuItem)[]): Menu {
    const menu = new Menu();
    for (const item of template) {
      menu.items.push(item instanceof MenuItem ? item : new MenuItem(item));
    }
    return menu;
  }

  static getApplicationMenu = (): Menu | null => applicationMenu;

  /**
   * Accelerators are gathered once, at this call, so an item appended afterwards has no shortcut
   * until the menu is set again. Null leads to an empty set of keys.
   */
  static setApplicationMenu(menu: Menu | null): void {
    applicationMenu = menu;
    const keys = new Map<string, (window: unknown) => void>();
    for (const item of menu?.allItems() ?? []) {
      if (!item.accelerator || !item.registerAccelerator) continue;
      // When two items parse to the same keys, the later one wins. Whether the item is enabled is
      // checked at the press, inside click, so switching it needs no new call here.
      keys.set(parseAccelerator(item.accelerator), (window) => item.click(window as BrowserWindow));
    }
    setShortcuts('menu', keys);
  }

  append = (item: MenuItem): void => void this.items.push(item);

  /** Every item, those of submenus after the one that opens them. */
  allItems(): readonly MenuItem[] {
    // Depth first: File holding Open and Quit, followed by Help, gives File, Open, Quit, Help.
    return this.items.flatMap((item) => [item, ...(item.submenu?.allItems() ?? [])]);
  }

  getMenuItemById = (id: string): MenuItem | null =>
    this.allItems().find((item) => item.id === id) ?? null;

  popup(options: PopupOptions = {}): void {
    openMenu = this;
    record(
      'menu.popup',
      { x: options.x, y: options.y },
      this.allItems().map(({ label }) => label),
    );
  }

  closePopup(): void {
    // A menu that a newer popup has replaced must not close that newer one.
    if (openMenu === this) openMenu = null;
  }
}

/** What the menu shows at the moment, submenus after the item that opens them. */
export const shownMenu = () =>
  (applicationMenu?.allItems() ?? []).map(
    ({ id, label, type, role, enabled, checked, accelerator }) => ({
      id,
      label,
      type,
      role,
      enabled,
      checked,
      accelerator,
    }),
  );

/** Plays the user, who finds an item by its label or its id, first in the menu that is open. */
export function clickMenuItem(name: string): void {
  // With "Copy" in both menus, the popup's item is found first. An unknown name throws before the
  // popup is forgotten.
  const items = [openMenu, applicationMenu].flatMap((menu) => menu?.allItems() ?? []);
  const item = items.find(({ id, label }) => id === name || label === name);
  if (!item) throw new Error(`No menu item "${name}"`);
  // Cleared before the click, so that a popup opened by the handler stays open.
  openMenu = null;
  item.click();
}
