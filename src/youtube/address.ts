const HOME = 'https://www.youtube.com';
export const YOUTUBE_HOST = /^(?:www\.|m\.|music\.)?youtube\.com$/i;
const SHORT_LINK_HOST = /^youtu\.be$/i;

export const CHANNEL_ID = /^UC[\w-]{22}$/;
export const VIDEO_ID = /^[\w-]{11}$/;
const HANDLE = /^@[\p{L}\p{M}\p{N}_.·-]{3,30}$/u;

/** What an address of the video site leads to. */
export type YoutubeTarget =
  | { readonly videoId: string }
  | { readonly channelId: string }
  /** A channel's path, such as "/@name". */
  | { readonly path: string };

const asVideo = (id: string | null | undefined) =>
  id && VIDEO_ID.test(id) ? { videoId: id } : null;
const asChannel = (id: string | null | undefined) =>
  id && CHANNEL_ID.test(id) ? { channelId: id } : null;

function segmentsOf(pathname: string): readonly string[] | null {
  try {
    return pathname.split('/').filter(Boolean).map(decodeURIComponent);
  } catch {
    return null; // not valid percent-encoding
  }
}

/** Whether the address is one of the site's, whatever it leads to. */
export const isYoutubeUrl = (address: string): boolean => {
  const host = URL.parse(address)?.hostname ?? '';
  return YOUTUBE_HOST.test(host) || SHORT_LINK_HOST.test(host);
};

export function parseYoutubeUrl(address: string): YoutubeTarget | null {
  const url = URL.parse(address);
  if (url?.protocol !== 'http:' && url?.protocol !== 'https:') return null;
  const segments = segmentsOf(url.pathname);
  if (!segments) return null;
  const [first = '', second = ''] = segments;
  if (SHORT_LINK_HOST.test(url.hostname)) return asVideo(first);
  if (!YOUTUBE_HOST.test(url.hostname)) return null;

  switch (first) {
    case 'feeds':
      return asChannel(url.searchParams.get('channel_id'));
    case 'channel':
      return asChannel(second);
    case 'watch':
      return asVideo(url.searchParams.get('v'));
    case 'shorts':
    case 'live':
    case 'embed':
    case 'v':
      return asVideo(second);
    case 'c':
    case 'user':
      return second ? { path: `/${first}/${second}` } : null;
    default:
      return first.startsWith('@') && first.length > 1 ? { path: `/${first}` } : null;
  }
}

export function channelIdOf(address: string): string | null {
  const target = parseYoutubeUrl(address);
  return target && 'channelId' in target ? target.channelId : null;
}

export const channelFeedUrl = (channelId: string): string =>
  `${HOME}/feeds/videos.xml?channel_id=${channelId}`;

/** The page of a video; `ms` is where it begins, in whole seconds. */
export function watchUrl(videoId: string, ms?: number): string {
  const start = ms === undefined ? '' : `&t=${Math.floor(ms / 1000)}s`;
  return `${HOME}/watch?v=${encodeURIComponent(videoId)}${start}`;
}

export const thumbnailUrl = (videoId: string): string =>
  `https://i.ytimg.com/vi/${videoId}/hqdefault.jpg`;

/** The page that shows what an address leads to. */
export function pageUrlOf(target: YoutubeTarget): string {
  if ('videoId' in target) return watchUrl(target.videoId);
  return 'path' in target ? `${HOME}${target.path}` : `${HOME}/channel/${target.channelId}`;
}

/** The channel page of a handle such as "@name"; null when the text is none. */
export function channelHandleUrl(text: string): string | null {
  const handle = text.trim();
  return HANDLE.test(handle) ? `${HOME}/${handle}` : null;
}

/** Where a channel's page names its id, the surest place first. */
const CHANNEL_ID_PLACES = [
  /"externalId":"(UC[\w-]{22})"/,
  /<link rel="canonical" href="https:\/\/www\.youtube\.com\/channel\/(UC[\w-]{22})"/,
  /"videoDetails":\{[^{}]*?"channelId":"(UC[\w-]{22})"/,
  /<meta itemprop="(?:identifier|channelId)" content="(UC[\w-]{22})"/,
];

export function channelIdInPage(html: string): string | null {
  for (const place of CHANNEL_ID_PLACES) {
    const id = html.match(place)?.[1];
    if (id) return id;
  }
  return null;
}

const AVATAR_HOST = /^yt\d\.(?:googleusercontent|ggpht)\.com$/;

/** A channel's picture; on a watch page the same place holds a picture of the video. */
export function avatarInPage(html: string): string | null {
  if (!/"externalId":"UC/.test(html)) return null;
  const tag = html.match(/<meta [^<>]*>/g)?.find((text) => text.includes('property="og:image"'));
  const address = tag?.match(/\bcontent="([^"]*)"/)?.[1]?.replaceAll('&amp;', '&') ?? '';
  const url = URL.parse(address);
  return url?.protocol === 'https:' && AVATAR_HOST.test(url.hostname) ? address : null;
}

/** The video that a watch page shows. */
export function youtubeWatchId(pathname: string, search: string): string | null {
  return pathname === '/watch' ? new URLSearchParams(search).get('v') || null : null;
}
