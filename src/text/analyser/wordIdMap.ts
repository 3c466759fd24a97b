/** Which dictionary entries ("word ids") stand behind each key of the word trie. */
export interface WordIdMap {
  /** The key may also come as text. Do not change the answer: it can be a view of the file. */
  get(key: number | string): Int32Array | undefined;
}

function asIntegers(bytes: Uint8Array): Int32Array {
  const whole = bytes.byteLength >> 2;
  return bytes.byteOffset % 4 === 0
    ? new Int32Array(bytes.buffer, bytes.byteOffset, whole)
    : new Int32Array(bytes.slice().buffer, 0, whole);
}

/**
 * Reads a word-id map without a list object for each of its hundreds of thousands of keys: the
 * file's integers stay as they are, and two arrays tell where each key's ids stand.
 *
 * The file: one header integer, then records of key, count and that many ids.
 */
export function compactTargetMap(bytes: Uint8Array): WordIdMap {
  const file = asIntegers(bytes);
  const records = function* () {
    for (let at = 1; at + 1 < file.length; ) {
      const count = Math.max(file[at + 1] ?? 0, 0);
      if (count > 0) yield { key: file[at] ?? 0, begin: at + 2, count };
      at += 2 + count;
    }
  };

  let maxKey = -1;
  for (const { key } of records()) maxKey = Math.max(maxKey, key);
  const begins = new Int32Array(maxKey + 1);
  const counts = new Int32Array(maxKey + 1);
  const repeated = new Map<number, number[]>();
  for (const { key, begin, count } of records()) {
    const ids = file.subarray(begin, begin + count);
    const known = repeated.get(key);
    if (known) {
      known.push(...ids);
    } else if (counts[key]) {
      const first = begins[key] ?? 0;
      repeated.set(key, [...file.subarray(first, first + counts[key]), ...ids]);
    } else {
      begins[key] = begin;
      counts[key] = count;
    }
  }

  return {
    get(asked) {
      const key = typeof asked === 'number' ? asked : /^\d+$/.test(asked) ? Number(asked) : -1;
      const count = counts[key];
      if (!count) return undefined;
      const all = repeated.size > 0 ? repeated.get(key) : undefined;
      if (all) return Int32Array.from(all);
      const begin = begins[key] ?? 0;
      return file.subarray(begin, begin + count);
    },
  };
}
