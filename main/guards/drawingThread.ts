import { join } from 'node:path';
import { Worker } from 'node:worker_threads';
import { decodeDocument } from '../../src/textEncoding';
import { readBody, type WebFetch } from '../network';
import { createJobRunner } from '../threads';
import type { isPlainDrawing } from './drawings';

const LIMIT_MS = 10_000;
const MEMORY_MB = 512;
const FETCH_MS = 15_000;
const MOST_BYTES = 2 * 1024 * 1024;
const MOST_KEPT = 30;

/** Loads drawings (SVG) of strangers for the pages. `threadDir` holds the built worker threads. */
export function startDrawingThread(threadDir: string, fetch: WebFetch) {
  const start = () =>
    new Worker(join(threadDir, 'drawings.js'), {
      resourceLimits: { maxOldGenerationSizeMb: MEMORY_MB },
    });
  const { run, stop } = createJobRunner<{ isPlainDrawing: typeof isPlainDrawing }>({
    start,
    limitMs: LIMIT_MS,
  });

  async function load(address: string): Promise<string | null> {
    const { headers, body } = await fetch(address, { signal: AbortSignal.timeout(FETCH_MS) });
    if (!/svg/i.test(headers.get('content-type') ?? '')) {
      await body?.cancel();
      return null;
    }
    const svg = decodeDocument(await readBody(body, MOST_BYTES));
    if (!(await run('isPlainDrawing', svg))) return null;
    return `data:image/svg+xml;base64,${Buffer.from(svg).toString('base64')}`;
  }
  const kept = new Map<string, Promise<string | null>>();
  return {
    /**
     * The whole drawing as an address: a server that the page asked itself might send it another one
     * than was looked at. Null for other pictures, and for drawings that may freeze a page.
     */
    load(address: string): Promise<string | null> {
      if (kept.size >= MOST_KEPT) kept.clear();
      const drawing = kept.get(address) ?? load(address);
      kept.set(address, drawing);
      void drawing.catch(() => null).then((shown) => shown ?? kept.delete(address));
      return drawing;
    },
    stop,
  };
}
