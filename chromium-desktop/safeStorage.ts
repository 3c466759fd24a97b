// Encrypts secrets with a key file that only the user can read. The system's own credential store
// is out of reach here, so this protects against other users, not against other programs.
import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { mkdirSync, readFileSync, renameSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { appPaths } from './appPaths';

const ALGORITHM = 'aes-256-gcm';
const KEY_BYTES = 32;
const NONCE_BYTES = 12;
const TAG_BYTES = 16;

let key: Buffer | undefined;

/** Undefined also for what a power cut can leave of a file: nothing, or zeros. */
function readKey(file: string): Buffer | undefined {
  try {
    const stored = readFileSync(file);
    return stored.length === KEY_BYTES && stored.some((byte) => byte !== 0) ? stored : undefined;
  } catch (error) {
    if ((error as NodeJS.ErrnoException).code === 'ENOENT') return undefined;
    throw error;
  }
}

function getKey(): Buffer {
  if (key) return key;
  const folder = appPaths.get('userData');
  const file = join(folder, 'secret.key');
  mkdirSync(folder, { recursive: true });
  let found = readKey(file);
  if (!found) {
    found = randomBytes(KEY_BYTES);
    // Half a key would lock the user's secrets away for good.
    writeFileSync(`${file}.new`, found, { mode: 0o600, flush: true });
    renameSync(`${file}.new`, file);
  }
  console.error(`Secrets are encrypted with the key file ${file}, not with the system's keychain.`);
  key = found;
  return key;
}

function encrypt(text: string): Buffer {
  const nonce = randomBytes(NONCE_BYTES);
  const cipher = createCipheriv(ALGORITHM, getKey(), nonce);
  const body = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]);
  return Buffer.concat([nonce, cipher.getAuthTag(), body]);
}

function decrypt(bytes: Buffer): string {
  const nonce = bytes.subarray(0, NONCE_BYTES);
  const decipher = createDecipheriv(ALGORITHM, getKey(), nonce, { authTagLength: TAG_BYTES });
  decipher.setAuthTag(bytes.subarray(NONCE_BYTES, NONCE_BYTES + TAG_BYTES));
  const body = bytes.subarray(NONCE_BYTES + TAG_BYTES);
  return Buffer.concat([decipher.update(body), decipher.final()]).toString('utf8');
}

export const safeStorage = {
  isAsyncEncryptionAvailable: async () => true,
  encryptStringAsync: async (text: string) => encrypt(text),
  decryptStringAsync: async (bytes: Buffer) => ({
    result: decrypt(bytes),
    shouldReEncrypt: false,
  }),
};
