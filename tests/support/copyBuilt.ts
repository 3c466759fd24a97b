import { cpSync } from 'node:fs';
import { fileURLToPath } from 'node:url';

export const BUILT = fileURLToPath(new URL('../../dist', import.meta.url));

/** What the application starts without: dictionaries, and the maps of its code. */
const SPARED = /\.map$|renderer\/dict\/./;

/** Copies the built application, or a part of it, for tests that pack it and send it around. */
export function copyBuilt(part: string, target: string): void {
  const filter = (file: string) => !SPARED.test(file.replaceAll('\\', '/'));
  cpSync(`${BUILT}${part}`, target, { recursive: true, filter });
}
