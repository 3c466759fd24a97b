import { type Size, screen } from 'electron';

/**
 * A window's size, or what the screen has room for. Windows opens larger ones all the same, with the
 * lower edge under the taskbar: most laptops magnify everything, and have less room than they have pixels.
 */
export function fitScreen({ width, height }: Size): Size {
  const { workAreaSize: room } = screen.getPrimaryDisplay();
  return { width: Math.min(width, room.width), height: Math.min(height, room.height) };
}
