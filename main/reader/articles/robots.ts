import parseRobots from 'robots-parser';
import { textOf, type Web } from '../network';

const TOKEN = 'Tessaline';

interface Rules {
  /** Undefined where the rules say nothing. */
  isAllowed(address: string, program: string): boolean | undefined;
}

/** Asks sites which of their pages programs may read. Answers whether an address is allowed. */
export function createRobots(web: Pick<Web, 'get'>): (address: string) => Promise<boolean> {
  const known = new Map<string, Promise<Rules | null>>();

  async function load(robotsUrl: string): Promise<Rules | null> {
    const reply = await web.get(robotsUrl);
    // A site in trouble says nothing about its rules.
    if (reply.status >= 500 || reply.status === 429) throw new Error(`HTTP ${reply.status}`);
    return reply.status < 400 ? parseRobots(robotsUrl, textOf(reply)) : null;
  }

  function rulesOf(robotsUrl: string): Promise<Rules | null> {
    const loading = known.get(robotsUrl) ?? load(robotsUrl);
    known.set(robotsUrl, loading);
    return loading.catch(() => {
      known.delete(robotsUrl);
      return null;
    });
  }

  return async (address) => {
    const rules = await rulesOf(new URL('/robots.txt', address).href);
    return rules?.isAllowed(address, TOKEN) ?? true;
  };
}
