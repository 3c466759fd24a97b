// The small player beside the tray's icon, for when the window is elsewhere.
export { MiniPlayer, type MiniPlayerProps } from './MiniPlayer';
export { MiniWindow } from './MiniWindow';
