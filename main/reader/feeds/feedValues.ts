import { htmlToText } from '../../../src/reader/text';

/** An empty text counts as none. */
export function plainText(value: string | undefined): string | undefined {
  return value ? htmlToText(value) || undefined : undefined;
}

const WEB = /^https?:\/\//i;
/** No server reads longer ones. */
const LONGEST_ADDRESS = 8000;

export const webAddress = (value: string | undefined): string | undefined =>
  value && value.length <= LONGEST_ADDRESS && WEB.test(value) ? value : undefined;

/** Makes addresses of a feed whole, and drops all that the web does not serve. */
export type ReadAddress = (value: string | undefined) => string | undefined;

/** Where relative addresses start from. Name and password of a private feed stay out of them. */
function baseOf(bases: readonly (string | undefined)[]): URL | null {
  const base = bases.reduceRight<URL | null>(
    (outer, inner) => (inner ? URL.parse(inner, outer?.href) : null) ?? outer,
    null,
  );
  if (base) {
    base.username = '';
    base.password = '';
  }
  return base;
}

/** The first base that is an address counts, and may be relative to those after it. */
export function addressReader(...bases: readonly (string | undefined)[]): ReadAddress {
  const base = baseOf(bases);
  return (value) => {
    const written = value?.trim();
    if (!written) return undefined;
    return (
      webAddress(written) ?? webAddress(base ? URL.parse(written, base.href)?.href : undefined)
    );
  };
}

/** A fortnight: a recording is never as long. */
const TOO_LONG_SEC = 14 * 24 * 3600;

/** Careless feeds name lengths that no recording has. */
export const lengthSec = (seconds: number | undefined): number | undefined =>
  seconds !== undefined && seconds >= 0 && seconds < TOO_LONG_SEC ? seconds : undefined;

const AUDIO_FILE = /\.(?:mp3|m4a|aac|ogg|opus|wav)(?:\?.*)?$/i;

export const isAudio = (type: string | undefined, address: string | undefined): boolean =>
  /^audio\//i.test(type ?? '') || AUDIO_FILE.test(address ?? '');
