// How values travel between host and pages. Both ends run these functions; pages get them as
// text, so they may use nothing from outside themselves.

/** JSON text, and the byte arrays that it only points at, in their order. */
export interface Packed {
  readonly text: string;
  readonly blobs: readonly Uint8Array[];
}

/** Also keeps byte arrays, dates, `undefined` and odd numbers, which JSON would lose. */
export function packValue(value: unknown): Packed {
  const blobs: Uint8Array[] = [];
  const text = JSON.stringify(value, function (this: Record<string, unknown>, key, given) {
    // Dates and buffers have been turned into something else already.
    const raw = this[key];
    switch (typeof raw) {
      case 'undefined':
        return { $wire: 'undefined' };
      case 'number':
        return Number.isFinite(raw) ? raw : { $wire: 'number', text: String(raw) };
      case 'bigint':
        return { $wire: 'bigint', text: String(raw) };
      case 'function':
      case 'symbol':
        throw new Error('An object could not be cloned.');
      case 'object':
        break;
      default:
        return raw;
    }
    if (raw === null) return null;
    if (raw instanceof Date) return { $wire: 'date', time: raw.getTime() };
    if (raw instanceof ArrayBuffer) {
      blobs.push(new Uint8Array(raw));
      return { $wire: 'bytes', size: raw.byteLength };
    }
    if (ArrayBuffer.isView(raw)) {
      blobs.push(new Uint8Array(raw.buffer, raw.byteOffset, raw.byteLength));
      const view = Object.prototype.toString.call(raw).slice(8, -1);
      return { $wire: 'bytes', size: raw.byteLength, view };
    }
    if (raw instanceof Map || raw instanceof Set || raw instanceof Promise) {
      throw new Error('An object could not be cloned.');
    }
    return given;
  });
  return { text, blobs };
}

/** `blobs` holds the byte arrays one after the other. */
export function unpackValue(text: string, blobs: Uint8Array<ArrayBuffer> | null): unknown {
  if (!text.includes('{"$wire":')) return JSON.parse(text);
  const views: Record<string, new (buffer: ArrayBuffer) => unknown> = {
    Int8Array,
    Uint8Array,
    Uint8ClampedArray,
    Int16Array,
    Uint16Array,
    Int32Array,
    Uint32Array,
    Float32Array,
    Float64Array,
    BigInt64Array,
    BigUint64Array,
    DataView,
  };
  let taken = 0;
  const takeBytes = (size: number): ArrayBuffer => {
    if (!blobs) throw new Error('Byte arrays cannot reach this page.');
    taken += size;
    return blobs.slice(taken - size, taken).buffer;
  };
  const restore = (value: unknown): unknown => {
    if (typeof value !== 'object' || value === null) return value;
    const record = value as Record<string, unknown>;
    switch (record.$wire) {
      case 'undefined':
        return undefined;
      case 'number':
        return Number(record.text);
      case 'bigint':
        return BigInt(record.text as string);
      case 'date':
        return new Date(record.time as number);
      case 'bytes': {
        const buffer = takeBytes(record.size as number);
        const View = views[record.view as string];
        return View ? new View(buffer) : buffer;
      }
      default:
        // Not a reviver of JSON.parse: that one drops keys whose value is undefined.
        for (const key of Object.keys(record)) record[key] = restore(record[key]);
        return record;
    }
  };
  return restore(JSON.parse(text));
}

/** One piece of bytes for both: the size of the text, the text, the byte arrays. */
export function joinParcel({ text, blobs }: Packed): Uint8Array<ArrayBuffer> {
  const words = new TextEncoder().encode(text);
  const size = blobs.reduce((sum, blob) => sum + blob.byteLength, 4 + words.byteLength);
  const parcel = new Uint8Array(size);
  new DataView(parcel.buffer).setUint32(0, words.byteLength);
  let end = 4;
  for (const part of [words, ...blobs]) {
    parcel.set(part, end);
    end += part.byteLength;
  }
  return parcel;
}

export function splitParcel(parcel: Uint8Array<ArrayBuffer>): {
  readonly text: string;
  readonly blobs: Uint8Array<ArrayBuffer>;
} {
  const size = new DataView(parcel.buffer, parcel.byteOffset).getUint32(0);
  const text = new TextDecoder().decode(parcel.subarray(4, 4 + size));
  return { text, blobs: parcel.subarray(4 + size) };
}

/** The functions above, as a page gets them. */
export const WIRE = { packValue, unpackValue, joinParcel, splitParcel };
export type Wire = typeof WIRE;
