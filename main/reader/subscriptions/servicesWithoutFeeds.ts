import { isOnDomain } from '../../../src/reader/podcastPlatforms';

/** Their shows can only be heard in their own applications. */
const CLOSED: readonly (readonly [domain: string, why: string])[] = [
  ['spotify.com', '只在 Spotify 上'],
  ['voicy.jp', '只在 Voicy 上'],
  ['stand.fm', '只在 stand.fm 上'],
];

/** Why a show can't be subscribed to. */
export const onlyThere = (address: string): string | undefined =>
  CLOSED.find(([domain]) => isOnDomain(address, domain))?.[1];
