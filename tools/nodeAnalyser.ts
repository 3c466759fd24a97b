// The Japanese analyser for tests and tools: its dictionary comes from the package's own folder.
import { readFile } from 'node:fs/promises';
import { createRequire } from 'node:module';
import { dirname } from 'node:path';
import { promisify } from 'node:util';
import { gunzip } from 'node:zlib';
import { type JapaneseAnalyser, loadAnalyser } from '../src/text/analyser';

const folder = `${dirname(createRequire(import.meta.url).resolve('kuromoji/package.json'))}/dict/`;

const readPacked = async (file: string) =>
  new Uint8Array(await promisify(gunzip)(await readFile(file)));

let shared: Promise<JapaneseAnalyser> | undefined;

export function nodeAnalyser(): Promise<JapaneseAnalyser> {
  shared ??= loadAnalyser(undefined, { folder, fetchFile: readPacked });
  return shared;
}
