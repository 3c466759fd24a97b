/*
 * Keeps the callbacks of global shortcuts, keyed by the parsed accelerator, so that spellings
 * which parse alike count as one. Each change hands the whole map to setShortcuts, not just the
 * difference.
 */
import { record } from './records';
import { parseAccelerator, setShortcuts } from './shortcuts';

const registered = new Map<string, () => void>();

export const globalShortcut = {
  /** Raises when it cannot read the accelerator. */
  register(accelerator: string, callback: () => void): boolean {
    const keys = parseAccelerator(accelerator);
    // The first callback stays in place; a second one for the same keys is turned down, not
    // swapped in.
    if (registered.has(keys)) return false;
    record('globalShortcut.register', accelerator);
    registered.set(keys, callback);
    setShortcuts('global', registered);
    return true;
  },
  isRegistered: (accelerator: string): boolean => registered.has(parseAccelerator(accelerator)),
  unregister(accelerator: string): void {
    registered.delete(parseAccelerator(accelerator));
    setShortcuts('global', registered);
  },
  unregisterAll(): void {
    registered.clear();
    setShortcuts('global', registered);
  },
};

/** Plays the user who presses the keys in another program. */
export const pressGlobalShortcut = (accelerator: string): void =>
  registered.get(parseAccelerator(accelerator))?.();
