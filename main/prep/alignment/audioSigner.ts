/*
 * Signs the sound of a file by reading it in windows through one open handle. The probed codec
 * decides the way: mp3 is signed straight from the file, or from its `mdat` range when it sits in
 * an MP4, and everything else goes to `signatureFromMp4`.
 */
import { open } from 'node:fs/promises';
import {
  type AudioSignature,
  mdatRange,
  type ReadBytes,
  signatureFrom,
  signatureFromMp4,
} from '../audio';
import type { Media } from '../media';

/** Signs the sound of a file. `total` is its final size while it is still arriving. */
export type SignatureOf = (
  file: string,
  options?: { readonly total?: number },
) => Promise<AudioSignature | undefined>;

/** Hashing more at once would hold up the host. */
const WINDOW_BYTES = 2 * 1024 * 1024;

export const createAudioSigner =
  ({ probe }: Pick<Media, 'probe'>): SignatureOf =>
  async (path, { total = 0 } = {}) => {
    const { streams } = await probe(path);
    const codec = streams.find(({ codec_type }) => codec_type === 'audio')?.codec_name;
    const file = await open(path);
    try {
      const { size } = await file.stat();
      const read: ReadBytes = async (offset, length) => {
        // Cut to the size measured above: of 100 bytes, 50 asked at 80 give 20, and at 120 none.
        const bytes = new Uint8Array(Math.max(0, Math.min(length, size - offset)));
        const { bytesRead } = await file.read(bytes, 0, bytes.length, offset);
        return bytes.subarray(0, bytesRead);
      };
      if (codec !== 'mp3') {
        const isArriving = total > size;
        // The `await` matters: without it `finally` would close the file while it is still being
        // read.
        return await signatureFromMp4(read, isArriving ? total : size, WINDOW_BYTES, isArriving);
      }
      const isInMp4 = Buffer.from(await read(4, 4)).toString('latin1') === 'ftyp';
      if (!isInMp4) return await signatureFrom(read, size, WINDOW_BYTES);
      const range = await mdatRange(read, size);
      return range && (await signatureFrom(read, size, WINDOW_BYTES, range));
    } finally {
      await file.close();
    }
  };
