import { createFullWorld, feedAddress, shows } from '../fixtures/world';

const ANSWER_LIMIT_MS = 1_500;

const isOnline = () =>
  fetch('https://itunes.apple.com/', {
    method: 'HEAD',
    signal: AbortSignal.timeout(ANSWER_LIMIT_MS),
  }).then(
    () => true,
    () => false,
  );

/** Podcasts, news and blogs on this machine. Sites that exist are played only where no network is. */
export async function startLocalWorld(port?: number) {
  const world = await createFullWorld({ port, isOpen: true, isInvented: await isOnline() });
  const feeds = shows
    .filter(({ host }) => world.sites.has(host))
    .map((show) => ({ title: show.title, url: feedAddress(show) }));
  return { ...world, feeds };
}
