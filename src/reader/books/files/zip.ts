import { type UnzipFileInfo, unzipSync } from 'fflate';
import { BookFileFailure } from '../bookFileFailure';

const MOST_ENTRIES = 20_000;
const MOST_BYTES = 256 * 1024 * 1024;
const NO_TEXT =
  /\.(?:jpe?g|png|gif|webp|svg|bmp|tiff?|otf|ttf|woff2?|mp3|mp4|m4a|m4v|ogg|wav|css|js)$/i;

export const isZip = (bytes: Uint8Array): boolean => bytes[0] === 0x50 && bytes[1] === 0x4b;

/** Lets through what is wanted, and refuses a container that would fill the memory. */
function createFilter(isWanted: (name: string) => boolean) {
  let entries = 0;
  let bytes = 0;
  return ({ name, size, originalSize }: UnzipFileInfo) => {
    if (!isWanted(name)) return false;
    if (++entries > MOST_ENTRIES) throw new BookFileFailure('broken');
    if (NO_TEXT.test(name)) return false;
    bytes += Math.max(size, originalSize);
    if (bytes > MOST_BYTES) throw new BookFileFailure('broken');
    return true;
  };
}

/** The entries of a container by name, without pictures, fonts and the like. */
export function readZip(
  bytes: Uint8Array,
  isWanted: (name: string) => boolean = () => true,
): ReadonlyMap<string, Uint8Array> {
  try {
    return new Map(Object.entries(unzipSync(bytes, { filter: createFilter(isWanted) })));
  } catch {
    throw new BookFileFailure('broken');
  }
}

/** The first entry of that name or kind. */
export function readZipEntry(bytes: Uint8Array, isWanted: (name: string) => boolean): Uint8Array {
  const [first] = readZip(bytes, isWanted).values();
  if (!first) throw new BookFileFailure('broken');
  return first;
}
