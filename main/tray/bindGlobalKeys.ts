import type { GlobalShortcut } from 'electron';
import type { ExtrasConfig, GlobalKeyId } from '../../src/keys/whatGlobalKeysDo';

interface Key {
  readonly id: GlobalKeyId;
  readonly keys: string;
}

/** Replaces all global shortcuts, and answers those that could not be taken. */
export function bindGlobalKeys(
  shortcut: Pick<GlobalShortcut, 'register' | 'unregisterAll'>,
  { global, keys }: Pick<ExtrasConfig, 'global' | 'keys'>,
  table: readonly Key[],
  fire: (id: GlobalKeyId) => void,
): readonly GlobalKeyId[] {
  shortcut.unregisterAll();
  if (!global) return [];

  function isTaken({ id, keys: usual }: Key): boolean {
    try {
      return !shortcut.register(keys[id] ?? usual, () => fire(id));
    } catch {
      // The system cannot read these keys.
      return true;
    }
  }
  return table.filter(isTaken).map(({ id }) => id);
}
