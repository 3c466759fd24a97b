import {
  createPrivateKey,
  createPublicKey,
  generateKeyPairSync,
  type KeyObject,
  sign,
} from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { relative, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';

const root = fileURLToPath(new URL('../..', import.meta.url));

/** Signs everything that reaches installed applications. */
export interface ReleaseKey {
  /** For `updatePublicKey` of the deployment. */
  readonly publicKey: string;
  /** Base64. */
  sign(text: string): string;
}

function keyOf(privateKey: KeyObject): ReleaseKey {
  return {
    publicKey: createPublicKey(privateKey)
      .export({ type: 'spki', format: 'der' })
      .toString('base64'),
    sign: (text) => sign(null, Buffer.from(text), privateKey).toString('base64'),
  };
}

/** A key that is gone with this process, for tests. */
export const passingKey = (): ReleaseKey => keyOf(generateKeyPairSync('ed25519').privateKey);

/** Makes a key and writes it where only its owner reads it, never over another one. */
export function createReleaseKey(file: string): ReleaseKey {
  if (!relative(root, resolve(file)).startsWith('..')) {
    throw new Error('Keep the key outside of the project, or it will be committed one day.');
  }
  const { privateKey } = generateKeyPairSync('ed25519');
  const text = privateKey.export({ type: 'pkcs8', format: 'pem' });
  writeFileSync(file, text, { mode: 0o600, flag: 'wx' });
  return keyOf(privateKey);
}

export const readReleaseKey = (file: string): ReleaseKey =>
  keyOf(createPrivateKey(readFileSync(file)));
