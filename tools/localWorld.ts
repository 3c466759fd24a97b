import { createFullWorld, feedAddress, shows } from '../fixtures/world';

/** Podcasts, news and blogs on this machine. Sites that exist are played only where no network is. */
export async function startLocalWorld({ port, isOnline }: { port?: number; isOnline: boolean }) {
  const world = await createFullWorld({ port, isOpen: true, isInvented: isOnline });
  const feeds = shows
    .filter(({ host }) => world.sites.has(host))
    .map((show) => ({ title: show.title, url: feedAddress(show) }));
  return { ...world, feeds };
}
