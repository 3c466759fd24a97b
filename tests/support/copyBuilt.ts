import { cpSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

export const BUILT = fileURLToPath(new URL('../../dist', import.meta.url));

/** What it starts without in English: dictionaries, maps of its code, the host's other languages. */
const SPARED = /\.map$|renderer\/dict\/.|chunks\/(?!en)[a-z]{2}-[A-Z0-9]{8}\.js$/;

/** Copies the built application, or a part of it, for tests that pack it and send it around. */
export function copyBuilt(part: string, target: string): void {
  const filter = (file: string) => !SPARED.test(file.replaceAll('\\', '/'));
  cpSync(`${BUILT}${part}`, target, { recursive: true, filter });
}
