// The small player beside the tray's icon, for when the window is elsewhere.
export { MiniWindow } from './MiniWindow';
