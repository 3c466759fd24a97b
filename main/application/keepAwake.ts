import type { PowerSaveBlocker } from 'electron';

/** Keeps the display from sleeping while something plays. */
export function createKeepAwake(blocker: PowerSaveBlocker): (on: boolean) => void {
  let id: number | null = null;
  return (on) => {
    if (on) {
      id ??= blocker.start('prevent-display-sleep');
    } else if (id !== null) {
      blocker.stop(id);
      id = null;
    }
  };
}
