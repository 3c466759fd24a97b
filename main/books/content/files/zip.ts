import { type UnzipFileInfo, unzipSync } from 'fflate';
import { BookFileFailure } from '../bookFileFailure';
import { LARGEST_UNPACKED_BYTES } from '../largestBook';

const MOST_ENTRIES = 20_000;
const NO_TEXT =
  /\.(?:jpe?g|png|gif|webp|svg|bmp|tiff?|otf|ttf|woff2?|mp3|mp4|m4a|m4v|ogg|wav|css|js)$/i;

/** A text can begin with the same two letters. */
export const isZip = ([first, second, third = 0]: Uint8Array): boolean =>
  first === 0x50 && second === 0x4b && third < 0x09;

/** Lets through what is wanted, and refuses a container that would fill the memory. */
function createFilter(isWanted: (name: string) => boolean) {
  let entries = 0;
  let bytes = 0;
  return ({ name, size, originalSize }: UnzipFileInfo) => {
    if (!isWanted(name)) return false;
    if (++entries > MOST_ENTRIES) throw new BookFileFailure('broken');
    if (NO_TEXT.test(name)) return false;
    bytes += Math.max(size, originalSize);
    if (bytes > LARGEST_UNPACKED_BYTES) throw new BookFileFailure('broken');
    return true;
  };
}

/**
 * Many programs write names in UTF-8 and don't say so; those arrive with a character for each byte.
 * macOS writes accents apart from their letters.
 */
function readName(name: string): string {
  if (/[^\0-\xff]/.test(name)) return name.normalize('NFC');
  try {
    const bytes = Uint8Array.from(name, (character) => character.charCodeAt(0));
    return new TextDecoder('utf-8', { fatal: true }).decode(bytes).normalize('NFC');
  } catch {
    return name;
  }
}

/** The entries of a container by name, without pictures, fonts and the like. */
export function readZip(
  bytes: Uint8Array,
  isWanted: (name: string) => boolean = () => true,
): ReadonlyMap<string, Uint8Array> {
  try {
    const entries = Object.entries(unzipSync(bytes, { filter: createFilter(isWanted) }));
    return new Map(entries.map(([name, entry]) => [readName(name), entry]));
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
