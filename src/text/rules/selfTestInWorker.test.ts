/*
 * Runs the real worker script on a Node thread, since the self-test needs a thread that can be
 * ended from outside. The script is bundled once, and `startThread` wraps it so that
 * `selfTestInWorker` can drive it like a browser worker.
 */
import { fileURLToPath } from 'node:url';
import { Worker } from 'node:worker_threads';
import { build } from 'esbuild';
import { beforeAll, expect, test } from 'vitest';
import { builtinChecks } from './builtin';
import { type SelfTestWorker, selfTestInWorker } from './selfTestInWorker';

let script = '';

beforeAll(async () => {
  const entry = fileURLToPath(new URL('./selfTestWorker.ts', import.meta.url));
  // The thread gets its code as one plain script string, so the imports have to be bundled in.
  const built = await build({ entryPoints: [entry], bundle: true, write: false, format: 'iife' });
  script = built.outputFiles[0]?.text ?? '';
});

/** The page's worker script on a thread of this process. */
function startThread(): SelfTestWorker {
  // Must run before the bundled script, which uses `self` as soon as it loads.
  const page = `
    const { parentPort } = require('node:worker_threads');
    globalThis.self = { postMessage: (reply) => parentPort.postMessage(reply) };
    parentPort.on('message', (data) => self.onmessage({ data }));
  `;
  const thread = new Worker(page + script, { eval: true });
  const worker: SelfTestWorker = {
    postMessage: (checks) => thread.postMessage(checks),
    terminate: () => thread.terminate(),
    onmessage: null,
    onerror: null,
  };
  // Looks the handler up per message, because `selfTestInWorker` sets it after this function
  // returns.
  thread.on('message', (data) => worker.onmessage?.({ data }));
  thread.on('error', (error) => worker.onerror?.(error as Error));
  return worker;
}

test('the built-in rules pass the self-test', async () => {
  await expect(selfTestInWorker(builtinChecks, { start: startThread })).resolves.toBeUndefined();
});

test('a pattern that runs away is ended and refused', async () => {
  // Nested repeats over the same letters, then a `Z` that no sample contains: the ways to split
  // the text multiply.
  const runaway = {
    id: 'casual.runaway',
    cat: 'casual',
    re: '(?:(?:[ぁ-ん]|[ぁ-んァ-龯])+)+Z',
    to: 'x',
  };
  const checks = { ...builtinChecks, rules: [runaway, ...builtinChecks.rules] };
  const result = selfTestInWorker(checks, { start: startThread, limitMs: 300 });
  await expect(result).rejects.toThrow(/^样句跑得太慢（\d+ 毫秒）$/);
});
