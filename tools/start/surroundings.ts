// What surrounds a newcomer's application: the product's servers, and whatever this machine lacks.
import { existsSync } from 'node:fs';
import { resolve } from 'node:path';
import { fetchByProxy, userProxyFlags } from '../../chromium-desktop/proxy';
import { sitesProxyFlags } from '../../chromium-desktop/sites';
import { isOnline } from '../network';
import { cache, root } from './folders';

/** What the application must be told to find the servers of this machine. */
export interface Surroundings {
  readonly env: NodeJS.ProcessEnv;
  /** For Electron itself. */
  readonly flags: readonly string[];
}

/** In the place of the programs that a release brings along, as long as nobody has put them there. */
async function playPrograms(sites?: string): Promise<NodeJS.ProcessEnv> {
  if (process.platform !== 'linux' || existsSync(resolve(root, 'sidecars/bin'))) return {};
  const { createSidecars } = await import('../../fixtures/sidecars');
  const { TESSALINE_YTDLP, ...others } = createSidecars(resolve(cache, 'sidecars')).env;
  // That one only knows made-up videos.
  return sites ? { ...others, TESSALINE_YTDLP } : others;
}

/** The sites of others, for who can't reach them. */
async function playWorld() {
  if (await isOnline()) return undefined;
  console.log(`There is no network, so podcasts, articles and videos are made up on this machine. If there is one
by way of a proxy, name it in HTTPS_PROXY.`);
  const { startLocalWorld } = await import('../localWorld');
  return startLocalWorld({ isOnline: false });
}

async function flagsFor(sites?: string): Promise<readonly string[]> {
  if (!sites) return userProxyFlags();
  return sitesProxyFlags(sites).catch(() => {
    console.log(`Nobody plays sites at ${sites}.`);
    return [];
  });
}

/** Where a newcomer begins: with the product's servers on this machine, and a film to study. */
export async function playSurroundings(): Promise<Surroundings> {
  const { TESSALINE_DEPLOYMENT, TESSALINE_CHROMIUM_SITES } = process.env;
  // Whoever names other servers wants no others.
  if (TESSALINE_DEPLOYMENT) {
    return {
      env: await playPrograms(TESSALINE_CHROMIUM_SITES),
      flags: await flagsFor(TESSALINE_CHROMIUM_SITES),
    };
  }
  const { startLocalServices, writeDeployment } = await import('../localServices');
  const world = await playWorld();
  const services = await startLocalServices({ fetch: world?.fetch ?? fetchByProxy });
  // Made-up translations and beeps would pass for the real thing.
  for (const on of ['/ai/v1/', '/tts/v1/']) {
    services.faults.add({
      on,
      times: Number.POSITIVE_INFINITY,
      answer: { status: 503, body: { error: 'off' } },
    });
  }
  const { translationHosts, ...deployment } = services.deployment;
  const sites = world?.url ?? TESSALINE_CHROMIUM_SITES;
  return {
    env: {
      TESSALINE_DEPLOYMENT: writeDeployment(cache, 'started', deployment),
      TESSALINE_SAMPLE: resolve(root, 'fixtures/films/夕方の港'),
      ...world?.env,
      ...(await playPrograms(sites)),
    },
    flags: await flagsFor(sites),
  };
}
