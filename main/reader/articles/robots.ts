import type { WebBody } from '../../../src/textEncoding';
import type { Web } from '../../network';

const TOKEN = 'Tessaline';
/** Search engines read no more of them, either. */
const MOST_BYTES = 512_000;

export interface RobotsTexts {
  robotsAllow(rules: WebBody, rulesUrl: string, page: string, program: string): Promise<boolean>;
}

/** Asks sites which of their pages programs may read. Answers whether an address is allowed. */
export function createRobots({
  web,
  texts,
}: {
  readonly web: Pick<Web, 'get'>;
  readonly texts: RobotsTexts;
}): (address: string) => Promise<boolean> {
  const known = new Map<string, Promise<WebBody | null>>();

  async function load(rulesUrl: string): Promise<WebBody | null> {
    const { status, bytes, contentType } = await web.get(rulesUrl);
    // A site in trouble says nothing about its rules.
    if (status >= 500 || status === 429) throw new Error(`HTTP ${status}`);
    return status < 400
      ? { bytes: new Uint8Array(bytes.subarray(0, MOST_BYTES)), contentType }
      : null;
  }

  function rulesOf(rulesUrl: string): Promise<WebBody | null> {
    const loading = known.get(rulesUrl) ?? load(rulesUrl);
    known.set(rulesUrl, loading);
    return loading.catch(() => {
      known.delete(rulesUrl);
      return null;
    });
  }

  return async (address) => {
    const rulesUrl = new URL('/robots.txt', address).href;
    const rules = await rulesOf(rulesUrl);
    return !rules || texts.robotsAllow(rules, rulesUrl, address, TOKEN).catch(() => true);
  };
}
