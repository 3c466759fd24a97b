export interface ImageHeader {
  readonly format: 'png' | 'jpeg';
  readonly width: number;
  readonly height: number;
}

const isPng = (bytes: Uint8Array) =>
  bytes[0] === 137 && bytes[1] === 0x50 && bytes[2] === 0x4e && bytes[3] === 0x47;
const isJpeg = (bytes: Uint8Array) => bytes[0] === 255 && bytes[1] === 216;

/** Whether a file begins like one that we decode. */
export const isDecodableMagic = (bytes: Uint8Array): boolean => isPng(bytes) || isJpeg(bytes);

type Size = Pick<ImageHeader, 'width' | 'height'>;

const HEADER_CHUNK = 0x49484452;

function pngSize(view: DataView): Size | null {
  if (view.byteLength < 29 || view.getUint32(12) !== HEADER_CHUNK) return null;
  // The decoder would unpack an interlaced one without end, whatever size it names.
  if (view.getUint8(28) !== 0) return null;
  return { width: view.getUint32(16), height: view.getUint32(20) };
}

/** Baseline, extended and progressive; other ways of coding are rare and not decoded. */
const DECODABLE_FRAMES: readonly number[] = [192, 193, 194];
const isFrame = (marker: number) =>
  marker >= 192 && marker <= 207 && ![196, 200, 204].includes(marker);
const standsAlone = (marker: number) =>
  marker === 216 || marker === 1 || (marker >= 208 && marker <= 215);

function jpegSize(view: DataView): Size | null {
  let at = 2;
  while (at + 4 <= view.byteLength) {
    const marker = view.getUint8(at + 1);
    if (view.getUint8(at) !== 255) return null;
    if (marker === 255) {
      at += 1; // a fill byte
    } else if (standsAlone(marker)) {
      at += 2;
    } else if (marker === 218 || marker === 217) {
      return null; // the picture begins or ends without a frame header
    } else if (isFrame(marker)) {
      if (!DECODABLE_FRAMES.includes(marker) || at + 9 > view.byteLength) return null;
      return { width: view.getUint16(at + 7), height: view.getUint16(at + 5) };
    } else {
      const length = view.getUint16(at + 2);
      if (length < 2) return null;
      at += 2 + length;
    }
  }
  return null;
}

/** Tells the size without decoding; null for anything but a PNG or JPEG with pixels. */
export function imageHeader(bytes: Uint8Array): ImageHeader | null {
  const view = new DataView(bytes.buffer, bytes.byteOffset, bytes.byteLength);
  const png = isPng(bytes);
  const size = png ? pngSize(view) : isJpeg(bytes) ? jpegSize(view) : null;
  return size?.width && size.height ? { format: png ? 'png' : 'jpeg', ...size } : null;
}
