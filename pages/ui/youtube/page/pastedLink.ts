/*
 * Turns pasted text into an address on the main site, reducing video links to their id and start
 * time.
 */
import { watchUrl, YOUTUBE_HOST } from '../../../../src/youtube/address';

const SITE = 'https://www.youtube.com';
const SHORT_LINK = /^(?:www\.)?youtu\.be$/i;
/**
 * The leading dot keeps out hosts that merely end in the same letters.
 */
const SUBDOMAIN = /\.youtube\.com$/i;
const SHORT_ID = /^[\w-]{6,}$/;
const VIDEO_PATH = /^\/(?:embed|live|shorts)\/([^/]+)/;

const watchAddress = (id: string, time: string | null) =>
  `${watchUrl(id)}${time ? `&t=${encodeURIComponent(time)}` : ''}`;

/** The address on the site that a pasted link means; null when it leads elsewhere. */
export function parseYoutubeLink(text: string): string | null {
  const link = text.trim();
  if (!link) return null;
  // Links are often pasted without a scheme, which parsing needs; text that still doesn't parse
  // gives null.
  const url = URL.parse(/^https?:\/\//i.test(link) ? link : `https://${link}`);
  if (!url) return null;
  const { hostname, pathname, search, searchParams } = url;
  const time = searchParams.get('t');
  if (SHORT_LINK.test(hostname)) {
    const id = pathname.split('/')[1] ?? '';
    return SHORT_ID.test(id) ? watchAddress(id, time) : null;
  }
  if (!YOUTUBE_HOST.test(hostname) && !SUBDOMAIN.test(hostname)) return null;
  const id = pathname === '/watch' ? searchParams.get('v') : VIDEO_PATH.exec(pathname)?.[1];
  // Other pages keep path and query but move to the main host.
  return id ? watchAddress(id, time) : `${SITE}${pathname}${search}`;
}
