export interface PodcastPlatform {
  readonly key: string;
  readonly name: string;
}

const PLATFORMS: readonly (PodcastPlatform & { readonly domains: readonly string[] })[] = [
  { key: 'xiaoyuzhou', name: '小宇宙', domains: ['xiaoyuzhoufm.com', 'xyzfm.space'] },
  { key: 'ximalaya', name: '喜马拉雅', domains: ['ximalaya.com'] },
  { key: 'lizhi', name: '荔枝', domains: ['lizhi.fm'] },
  // Shows made there have their feeds on the second domain.
  { key: 'spotify', name: 'Spotify', domains: ['spotify.com', 'anchor.fm'] },
  { key: 'firstory', name: 'Firstory', domains: ['firstory.me'] },
  { key: 'soundon', name: 'SoundOn', domains: ['soundon.fm'] },
  { key: 'soundcloud', name: 'SoundCloud', domains: ['soundcloud.com'] },
];

export function isOnDomain(address: string, domain: string): boolean {
  const host = URL.parse(address)?.hostname.toLowerCase().replace(/\.$/, '');
  return host === domain || (host?.endsWith(`.${domain}`) ?? false);
}

/** The platform that publishes a feed. */
export function podcastPlatformOf(feedUrl: string | null | undefined): PodcastPlatform | null {
  if (!feedUrl) return null;
  const platform = PLATFORMS.find(({ domains }) =>
    domains.some((domain) => isOnDomain(feedUrl, domain)),
  );
  return platform ? { key: platform.key, name: platform.name } : null;
}
