// The small player beside the tray's icon, for when the window is elsewhere.
export { showLineInTray } from './lineInTray';
export { MiniWindow } from './MiniWindow';
export { createTrayCommands } from './trayAndMiniPlayerCommands';
