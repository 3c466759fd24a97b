/*
 * Puts finished dictionary data into the dict folder, replacing a file of the same name. Both
 * writers take a bare file name and a value that JSON can hold. The plain one breaks lines only
 * between top-level members and the entries of objects directly under them; the gzipped one is
 * compact throughout.
 */
import { writeFileSync } from 'node:fs';
import { fileURLToPath } from 'node:url';
import { gzipSync } from 'node:zlib';

const folder = fileURLToPath(new URL('../../dict/', import.meta.url));

/** One entry on a line keeps the file's changes readable. */
export function writeEntriesJson(name: string, file: Readonly<Record<string, unknown>>) {
  const members = Object.entries(file).map(([key, value]) => {
    const rows =
      value && typeof value === 'object' && !Array.isArray(value)
        ? `{\n${Object.entries(value)
            .map(([word, entry]) => `${JSON.stringify(word)}:${JSON.stringify(entry)}`)
            .join(',\n')}\n}`
        : JSON.stringify(value);
    return `${JSON.stringify(key)}:${rows}`;
  });
  writeFileSync(`${folder}${name}`, `{${members.join(',\n')}}\n`);
}

/** Returns the size of the written file in bytes. */
export function writeGzippedJson(name: string, value: unknown): number {
  const bytes = gzipSync(JSON.stringify(value), { level: 9 });
  writeFileSync(`${folder}${name}`, bytes);
  return bytes.length;
}
