/*
 * Hashes a text's UTF-8 bytes with Web Crypto; lone surrogates count as U+FFFD.
 */
import { toHex } from './toHex';

/** Lower-case hex. */
export async function sha256(text: string): Promise<string> {
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text));
  return toHex(new Uint8Array(digest));
}
