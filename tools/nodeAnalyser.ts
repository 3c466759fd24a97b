// The Japanese analyser for tests and tools: its dictionary comes from the package's own folder.
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname } from 'node:path';
import { gunzipSync } from 'node:zlib';
import { loadOnce } from '../src/state/loadOnce';
import { loadAnalyser } from '../src/text/analyser';

const folder = `${dirname(createRequire(import.meta.url).resolve('kuromoji/package.json'))}/dict/`;

async function readPacked(file: string) {
  const packed = await readFile(file);
  // A gzip file ends with its unpacked length. Joining small pieces would take most of the load.
  const length = packed.readUInt32LE(packed.length - 4);
  const { buffer, byteOffset } = gunzipSync(packed, { chunkSize: length });
  return new Uint8Array(buffer as ArrayBuffer, byteOffset, length);
}

export const nodeAnalyser = loadOnce(() =>
  loadAnalyser(undefined, { folder, fetchFile: readPacked }),
);
