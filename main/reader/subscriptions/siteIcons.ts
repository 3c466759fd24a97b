/*
 * Finds icons for subscribed sites and stores them. `fillIcon` applies the `wantsIcon` test
 * itself, and both share the times of the last tries, which are held in memory only.
 */
import type { SourceRecord } from '../../../src/reader/records';
import { siteOf, textOf, type Web } from '../../network';
import type { SourceStore } from '../../readerStore';
import { iconInPage, usualIconOf } from './chooseSiteIcon';

export interface SiteIcons {
  wantsIcon(source: Pick<SourceRecord, 'key' | 'kind' | 'iconUrl'>): boolean;
  /** Whether an icon was stored. */
  fillIcon(sourceKey: string): Promise<boolean>;
}

export function createSiteIcons(deps: {
  readonly web: Pick<Web, 'get'>;
  readonly store: Pick<SourceStore, 'source' | 'setIcon'>;
  readonly now: () => number;
  readonly retryMs: number;
}): SiteIcons {
  const { web, store, now, retryMs } = deps;
  const triedAt = new Map<string, number>();

  // A key never tried is infinitely long ago and passes. The absolute distance keeps a clock that
  // was set back from blocking tries for long.
  const wantsIcon: SiteIcons['wantsIcon'] = ({ key, kind, iconUrl }) =>
    kind === 'site' &&
    !iconUrl &&
    Math.abs(now() - (triedAt.get(key) ?? Number.NEGATIVE_INFINITY)) >= retryMs;

  return {
    wantsIcon,
    async fillIcon(key) {
      const source = store.source(key);
      if (!source || !wantsIcon(source)) return false;
      // Noted before the request, so a second call meanwhile returns false.
      triedAt.set(key, now());
      const page = source.siteUrl ?? new URL('/', source.url).href;
      try {
        const reply = await web.get(page);
        // A server error stores nothing and leaves the source for a later try; a 404 still gets
        // the site's usual icon.
        if (reply.status >= 500) return false;
        const isThere = reply.status < 400;
        store.setIcon(key, isThere ? iconInPage(textOf(reply), reply.url) : usualIconOf(reply.url));
        return true;
      } catch (error) {
        console.warn('[Tessaline] 没找到网站图标：', siteOf(page), String(error));
        return false;
      }
    },
  };
}
