/*
 * Finds one main colour for each cover address and remembers it in a map that is mirrored to a
 * JSON file. A request drops repeated addresses, then looks for each among the known colours, the
 * recent failures and the work under way before it fetches anything. A colour found goes into the
 * map and starts a delayed write. Failures are kept in memory only, with their time, so a restart
 * tries them again.
 */
import { mkdir, readFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import pLimit from 'p-limit';
import { isRecord } from '../../../src/outsideData/checks';
import { parseJson } from '../../../src/outsideData/parseJson';
import type { Hsl } from '../../../src/reader/records';
import { loadOnce } from '../../../src/state/loadOnce';
import { createSerialQueue } from '../../../src/state/serialQueue';
import { replaceFile } from '../../data/durableFiles';
import type { WebFetch } from '../../network';
import type { Bitmap } from './decodeCover';
import { dominantHsl } from './dominantHsl';
import { imageHeader, isDecodableMagic } from './imageHeader';

const MAX_BYTES = 4_194_304;
const MAX_PARALLEL = 6;
const SAVE_DELAY_MS = 1000;
const RETRY_AFTER_MS = 600_000;
const MAX_SIDE = 4096;
const MAX_PIXELS = 16_000_000;
const FETCH_MS = 15_000;

export interface CoverColors {
  /** The main colour of each cover; null where there is none to be had. */
  colors(addresses: readonly string[]): Promise<Record<string, Hsl | null>>;
  /** Writes what is not written yet. */
  flush(): Promise<void>;
}

export interface CoverColorsDeps {
  readonly fetch: WebFetch;
  /** Decodes to a few pixels; null or a failure for a picture that can't be read. */
  readonly decode: (bytes: Uint8Array) => Promise<Bitmap | null>;
  readonly file: string;
  readonly now?: () => number;
  readonly timeoutMs?: number;
}

/**
 * `Number.isFinite` is false for anything but a number, so missing fields and texts fail as well.
 */
const isHsl = (value: unknown): value is Hsl =>
  isRecord(value) && [value.h, value.s, value.l].every(Number.isFinite);

/** Stops at the first sign that this is no picture, or too large a one. */
async function readCapped(response: Response): Promise<Uint8Array | null> {
  // A missing length counts as 0 and passes here, which is why the bytes are counted again below.
  if (!response.ok || Number(response.headers.get('content-length')) > MAX_BYTES) {
    await response.body?.cancel();
    return null;
  }
  const chunks: Uint8Array[] = [];
  let total = 0;
  for await (const chunk of response.body ?? []) {
    // A first chunk of fewer than 4 bytes is too short to judge and passes; `isSmallEnough` reads
    // the header again once all is there.
    if (chunks.length === 0 && chunk.length >= 4 && !isDecodableMagic(chunk)) return null;
    total += chunk.length;
    if (total > MAX_BYTES) return null;
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}

function isSmallEnough(bytes: Uint8Array): boolean {
  const { width = 0, height = 0 } = imageHeader(bytes) ?? {};
  const pixels = width * height;
  // Both limits are needed: 4000 by 4001 has sides that fit but 16,004,000 pixels, while 5000 by
  // 100 has few pixels but too long a side. Without a readable header the product is 0, which is
  // refused.
  return pixels > 0 && pixels <= MAX_PIXELS && Math.max(width, height) <= MAX_SIDE;
}

/** Finds the colours that the reader's screens take from covers, and keeps them in a file. */
export function createCoverColors(deps: CoverColorsDeps): CoverColors {
  const { fetch, decode, file, now = Date.now, timeoutMs = FETCH_MS } = deps;
  const failedAt = new Map<string, number>();
  const inFlight = new Map<string, Promise<Hsl | null>>();
  const limit = pLimit(MAX_PARALLEL);
  const inTurn = createSerialQueue();
  let saveTimer: NodeJS.Timeout | undefined;

  const load = loadOnce(async () => {
    const stored = parseJson(await readFile(file, 'utf8').catch(() => ''));
    const entries = Object.entries(isRecord(stored) ? stored : {});
    // Entries are judged one by one, so a bad one doesn't cost the others.
    return new Map(entries.filter((entry): entry is [string, Hsl] => isHsl(entry[1])));
  });

  const save = () => {
    // Cleared before the write starts, so that a colour found while it runs sets a new timer.
    clearTimeout(saveTimer);
    saveTimer = undefined;
    return inTurn(async () => {
      await mkdir(dirname(file), { recursive: true });
      await replaceFile(file, JSON.stringify(Object.fromEntries(await load())));
    }).catch(() => undefined); // the colours can be found again
  };

  async function compute(address: string): Promise<Hsl | null> {
    try {
      const bytes = await readCapped(
        await fetch(address, { signal: AbortSignal.timeout(timeoutMs) }),
      );
      // The size is checked before decoding, since a small file can unpack to a huge picture.
      const bitmap = bytes && isSmallEnough(bytes) ? await decode(bytes) : null;
      return bitmap && dominantHsl(bitmap.bgra, bitmap.width, bitmap.height);
    } catch {
      return null;
    }
  }

  async function colorOf(address: string, known: Map<string, Hsl>): Promise<Hsl | null> {
    if (!/^https?:$/.test(URL.parse(address)?.protocol ?? '')) return null;
    const colour = known.get(address);
    if (colour) return colour;
    // An address that never failed gives infinity and goes on. The absolute value matters when the
    // clock is set back: an hour back gives -3,600,000, which would otherwise block the address
    // until the clock had caught up.
    const sinceFailure = now() - (failedAt.get(address) ?? Number.NEGATIVE_INFINITY);
    if (Math.abs(sinceFailure) < RETRY_AFTER_MS) return null;
    const pending = inFlight.get(address);
    if (pending) return pending;
    const computing = limit(() => compute(address));
    // Nothing is awaited between the lookup above and this line, so two requests for one address
    // can't both start a fetch.
    inFlight.set(address, computing);
    const found = await computing;
    // This line is reached after failures too, because `compute` turns them into null.
    inFlight.delete(address);
    if (found) {
      known.set(address, found);
      // A timer that already runs is kept, so one write gathers what is found within the second.
      // It doesn't hold the process open, so `flush` has to be called before the end.
      saveTimer ??= setTimeout(save, SAVE_DELAY_MS).unref();
    } else {
      failedAt.set(address, now());
    }
    return found;
  }

  return {
    async colors(addresses) {
      const known = await load();
      const found = [...new Set(addresses)].map(
        async (address) => [address, await colorOf(address, known)] as const,
      );
      return Object.fromEntries(await Promise.all(found));
    },
    // Without a timer a write may still be running; the empty job waits for its turn behind it.
    flush: () => (saveTimer ? save() : inTurn(() => undefined)),
  };
}
