import { join } from 'node:path';
import { Menu, type MenuItemConstructorOptions, nativeImage, type Rectangle, Tray } from 'electron';

interface TrayIcon {
  show(): void;
  hide(): void;
  /** Where it stands on the screen; null while it is hidden. */
  bounds(): Rectangle | null;
}

/** The icon in the system's bar: its picture, what is said of it, and what clicks do. */
export function createTrayIcon({
  uiDir,
  isWindows,
  onClick,
  menu,
}: {
  readonly uiDir: string;
  readonly isWindows: boolean;
  readonly onClick: (icon: Rectangle) => void;
  /** Opens at a click with the other button. */
  readonly menu: () => MenuItemConstructorOptions[];
}): TrayIcon {
  // Held here, since an icon that nobody holds disappears.
  let tray: Tray | null = null;

  function open(): Tray {
    const size = isWindows ? 16 : 18;
    const image = nativeImage
      .createFromPath(join(uiDir, 'icon', '32.png'))
      .resize({ width: size, height: size });
    image.setTemplateImage(false);
    const shown = new Tray(image);
    shown.setToolTip('Tessaline');
    shown.on('click', () => onClick(shown.getBounds()));
    shown.on('right-click', () => shown.popUpContextMenu(Menu.buildFromTemplate(menu())));
    return shown;
  }

  return {
    show() {
      tray ??= open();
    },
    hide() {
      tray?.destroy();
      tray = null;
    },
    bounds: () => tray?.getBounds() ?? null,
  };
}
