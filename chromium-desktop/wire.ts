// How values travel between host and pages. Both ends run these functions; pages get them as
// text, so they may use nothing from outside themselves.

/** What the two ends do differently: a page has no `Buffer`. */
export interface Base64 {
  readonly toText: (bytes: Uint8Array) => string;
  readonly toBytes: (text: string) => Uint8Array<ArrayBuffer>;
}

/** JSON text that also keeps byte arrays, dates, `undefined` and odd numbers. */
export function encodeValue(value: unknown, base64: Base64): string {
  return JSON.stringify(value, function (this: Record<string, unknown>, key, given) {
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
      return { $wire: 'bytes', text: base64.toText(new Uint8Array(raw)) };
    }
    if (ArrayBuffer.isView(raw)) {
      const bytes = new Uint8Array(raw.buffer, raw.byteOffset, raw.byteLength);
      const kind = Object.prototype.toString.call(raw).slice(8, -1);
      return { $wire: 'bytes', view: kind, text: base64.toText(bytes) };
    }
    if (raw instanceof Map || raw instanceof Set || raw instanceof Promise) {
      throw new Error('An object could not be cloned.');
    }
    return given;
  });
}

export function decodeValue(text: string, base64: Base64): unknown {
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
        const { buffer } = base64.toBytes(record.text as string);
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

/** The host's end. `Buffer.from` may share a larger buffer, so the bytes are copied out. */
export const hostBase64: Base64 = {
  toText: (bytes) =>
    Buffer.from(bytes.buffer, bytes.byteOffset, bytes.byteLength).toString('base64'),
  toBytes: (text) => new Uint8Array(Buffer.from(text, 'base64')),
};
