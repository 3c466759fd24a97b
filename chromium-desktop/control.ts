// Lets the process that started the application read what was recorded and play the user: it
// opens a channel to this one, which nobody else can reach.
import { appEvents } from './appEvents';
import { dragWindow, focusWindow } from './browserWindow';
import { answerNextDialog } from './dialog';
import { createEvent } from './events';
import { pressGlobalShortcut } from './globalShortcut';
import { clickMenuItem, shownMenu } from './menu';
import { nativeTheme, noteTheme } from './nativeTheme';
import { clickNotification } from './notification';
import { powerMonitor } from './power';
import { recordedCalls } from './records';
import { setDisplays, setPointer } from './screen';
import { setPermissions } from './systemPreferences';
import { clickTray } from './tray';

const sources = { app: appEvents, nativeTheme, powerMonitor };

const controls = {
  calls: recordedCalls,
  answerNextDialog,
  setDark: noteTheme,
  clickMenuItem,
  shownMenu,
  clickTray,
  clickNotification,
  pressGlobalShortcut,
  focusWindow,
  dragWindow,
  setDisplays,
  setPointer,
  setPermissions,
  /** Fires an event that comes from the system. */
  emit: (source: keyof typeof sources, event: string, ...args: readonly unknown[]) =>
    sources[source].emit(event, createEvent({}), ...args),
};

export type Controls = typeof controls;

export type ControlRequest = {
  readonly id: number;
  readonly control: keyof Controls;
  readonly args: readonly unknown[];
};

export type ControlMessage = {
  readonly id: number;
  readonly value?: unknown;
  readonly error?: string;
};

export const hasStarter = (): boolean => process.send !== undefined;

const tellStarter = (message: ControlMessage): void => void process.send?.(message);

/** Answers the starter for as long as it lives; without it the application ends. */
export function obeyStarter(quit: () => void): void {
  if (!hasStarter()) return;
  process.on('message', (message: Partial<ControlRequest>) => {
    const { id, control, args = [] } = message;
    if (id === undefined || control === undefined) return;
    try {
      const run = controls[control] as (...args: readonly unknown[]) => unknown;
      tellStarter({ id, value: run(...args) });
    } catch (error) {
      tellStarter({ id, error: String(error) });
    }
  });
  process.once('disconnect', quit);
  // The channel alone does not keep the process alive.
  process.channel?.unref();
}
