/*
 * Expands single bytes, plain runs, blanks joined to a letter, and references to text already
 * written.
 */
import { createByteBuffer } from './byteBuffer';
import { uint16 } from './palmDatabase';

/** Unpacks one text record of the older compression. */
export function unpackPalmDoc(data: Uint8Array): Uint8Array {
  const text = createByteBuffer();
  for (let at = 0; at < data.length; ) {
    const byte = data[at++] ?? 0;
    if (byte === 0 || (byte > 8 && byte < 0x80)) text.add(byte);
    else if (byte <= 8) {
      text.addAll(data.subarray(at, at + byte));
      at += byte;
    } else if (byte >= 0xc0) {
      text.add(0x20);
      text.add(byte ^ 0x80);
    } else {
      if (at >= data.length) break;
      // The bytes 0x80 0x0f give 0x800f: distance 1 and length 7 + 3, so the last byte is repeated
      // ten times.
      const pair = uint16(data, at - 1);
      at++;
      const distance = (pair >> 3) & 0x7ff;
      if (distance > 0 && distance <= text.length) text.repeat(distance, (pair & 7) + 3);
    }
  }
  return text.bytes();
}
