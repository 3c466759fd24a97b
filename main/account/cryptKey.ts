// On Windows the first encryption makes the browser engine's key, which only the engine's own
// shut-down writes to its "Local State" file. These tell whether the process may skip that.
import { isRecord } from '../../src/outsideData/checks';
import type { Cipher } from './secureStore';

let encrypted = false;

/** To be called by all code that encrypts without `trackCipher`. */
function noteEncrypted(): void {
  encrypted = true;
}

export const encryptedThisRun = () => encrypted;

export function trackCipher(cipher: Cipher): { used(): boolean; cipher: Cipher } {
  let used = false;
  return {
    used: () => used,
    cipher: {
      isAvailable: () => cipher.isAvailable(),
      decrypt: (bytes) => cipher.decrypt(bytes),
      encrypt(text) {
        used = true;
        noteEncrypted();
        return cipher.encrypt(text);
      },
    },
  };
}

/** Takes the text of the engine's "Local State" file. */
function keyOnDisk(localState: string): boolean {
  let state: unknown;
  try {
    state = JSON.parse(localState);
  } catch {
    return false;
  }
  const crypt = isRecord(state) ? state.os_crypt : undefined;
  const key = isRecord(crypt) ? crypt.encrypted_key : undefined;
  return typeof key === 'string' && key !== '';
}

export function canExitFast(run: {
  readonly platform: string;
  readonly cipherUsed: boolean;
  /** Null when the file cannot be read. */
  readonly readLocalState: () => string | null;
}): boolean {
  return run.platform !== 'win32' || !run.cipherUsed || keyOnDisk(run.readLocalState() ?? '');
}
