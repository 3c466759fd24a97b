import { createPublicKey, verify } from 'node:crypto';

/** Whether `signature` (base64) is the Ed25519 signature of the text's UTF-8 bytes. */
export function isSignedBy(publicKeySpkiB64: string, text: string, signature: string): boolean {
  const key = createPublicKey({
    key: Buffer.from(publicKeySpkiB64, 'base64'),
    format: 'der',
    type: 'spki',
  });
  return verify(null, Buffer.from(text), key, Buffer.from(signature, 'base64'));
}
