// Blocks advertisements in the view of the video site.
import { readFile, stat } from 'node:fs/promises';
import type { Request as FilterRequest, FiltersEngine } from '@ghostery/adblocker';
import type { CallbackResponse, OnBeforeRequestListenerDetails, Session } from 'electron';
import { sharedRun } from '../../../src/state/sharedRun';
import type { AdblockCosmetics } from '../../../src/youtube/viewMessages';
import { replaceFile } from '../../data/durableFiles';
import type { FilterSources } from './buildRules';
import { digestOf, FILTER_RESOURCES, type FilterResources } from './resources';

type Library = typeof import('@ghostery/adblocker');
type Details = Pick<
  OnBeforeRequestListenerDetails,
  'id' | 'url' | 'referrer' | 'resourceType' | 'webContentsId'
>;

const STALE_MS = 7 * 24 * 3600 * 1000;

/** The site proves through them that its player is a real one; without that there are no captions. */
const NEEDED = new Set(['jnn-pa.googleapis.com', 'www.google.com']);

export interface Adblock {
  /** Reads the stored rules, and starts to fetch new ones when they are old. */
  load(): Promise<void>;
  /** What hides the advertisements of a page; null when nothing does. */
  cosmetics(url: string): AdblockCosmetics | null;
  /** The session must have no other listeners for its requests. */
  install(session: Pick<Session, 'webRequest'>): void;
}

export function createAdblock(deps: {
  readonly cacheFile: string;
  readonly enabled: () => boolean;
  readonly fetch: (address: string) => Promise<Response>;
  readonly build: (sources: FilterSources) => Promise<Uint8Array>;
  readonly now?: () => number;
  readonly resources?: FilterResources | null;
}): Adblock {
  const { cacheFile, enabled, now = Date.now, resources = FILTER_RESOURCES } = deps;
  let library: Library | undefined;
  let engine: FiltersEngine | undefined;
  let tried = false;

  const active = () => (enabled() ? engine : undefined);

  async function loadText(address: string): Promise<string> {
    const answer = await deps.fetch(address);
    // The library would take an error page for a list.
    if (answer.status !== 200) throw new Error(`${address}: HTTP ${answer.status}`);
    return answer.text();
  }

  async function loadResources({ address, sha256 }: FilterResources) {
    const text = await loadText(address);
    if (digestOf(text) !== sha256) throw new Error(`${address}: 内容和登记的不一样`);
    return { text, sha256 };
  }

  async function rebuild({ FiltersEngine, adsLists }: Library): Promise<void> {
    const lists = await Promise.all(adsLists.map(loadText));
    const scripts = resources ? await loadResources(resources) : undefined;
    const rules = await deps.build({ lists, resources: scripts });
    await replaceFile(cacheFile, rules);
    engine = FiltersEngine.deserialize(rules);
  }

  /** Whether the stored rules are new enough. */
  async function readCache({ FiltersEngine }: Library): Promise<boolean> {
    try {
      const [bytes, { mtimeMs }] = await Promise.all([readFile(cacheFile), stat(cacheFile)]);
      engine = FiltersEngine.deserialize(new Uint8Array(bytes));
      const ageMs = now() - mtimeMs;
      return ageMs >= 0 && ageMs <= STALE_MS;
    } catch {
      return false; // there is none yet, or another version of the library has written it
    }
  }

  const load = sharedRun(async () => {
    try {
      // Half a megabyte: who never opens the view never pays for it.
      library ??= await import('@ghostery/adblocker');
      if (await readCache(library)) return;
      rebuild(library).catch((error) => console.warn('[Tessaline] 广告规则没更新成：', error));
    } finally {
      tried = true;
    }
  });

  function describe(details: Details): FilterRequest | undefined {
    const { id, url, referrer, resourceType, webContentsId } = details;
    const request = library?.Request.fromRawDetails({
      requestId: String(id),
      sourceUrl: referrer,
      ...(webContentsId !== undefined && { tabId: webContentsId }),
      type: resourceType || 'other',
      url,
    });
    if (request?.type === 'other') request.guessTypeOfRequest();
    return request;
  }

  function judge(details: Details): CallbackResponse {
    const request = active() && describe(details);
    if (!request || request.isMainFrame() || NEEDED.has(request.hostname)) return {};
    const { match, redirect } = active()?.match(request) ?? {};
    if (redirect) return { redirectURL: redirect.dataUrl };
    return match ? { cancel: true } : {};
  }

  return {
    load,
    cosmetics(url) {
      const page = active() && library?.Request.fromRawDetails({ url, type: 'mainFrame' });
      if (!page || !URL.canParse(url)) return null;
      const found = active()?.getCosmeticsFilters({
        url,
        hostname: page.hostname,
        domain: page.domain,
        getBaseRules: true,
        getInjectionRules: true,
        getRulesFromHostname: true,
        getExtendedRules: false,
        getRulesFromDOM: false,
      });
      return found?.active ? { styles: found.styles, scripts: found.scripts } : null;
    },
    install({ webRequest }) {
      webRequest.onBeforeRequest({ urls: ['<all_urls>'] }, (details, answer) => {
        if (tried || !enabled()) return answer(judge(details));
        // Only the first ones wait, and only for the file on this disk.
        load()
          .catch(() => {})
          .then(() => answer(judge(details)));
      });
      const frames = { urls: ['<all_urls>'], types: ['mainFrame', 'subFrame'] } as const;
      webRequest.onHeadersReceived(
        { urls: [...frames.urls], types: [...frames.types] },
        (details, answer) => {
          const request = active() && describe(details);
          const policy = request && active()?.getCSPDirectives(request);
          answer(policy ? { responseHeaders: withPolicy(details.responseHeaders, policy) } : {});
        },
      );
    },
  };
}

const POLICY = 'content-security-policy';

/** A further policy can only forbid more. */
function withPolicy(headers: Record<string, string[]> = {}, policy: string) {
  const name = Object.keys(headers).find((key) => key.toLowerCase() === POLICY) ?? POLICY;
  return { ...headers, [name]: [...(headers[name] ?? []), policy] };
}
