// The application's own pages that other pages ask for: opened by the host, or embedded.
import { ownPageRequests } from '../../src/background/ownPageRequests';
import { fromAnyone, fromOwnInterface, unchecked } from '../../src/background/request';
import { uiLang } from '../../src/i18n';
import { isOneOf } from '../../src/outsideData/checks';
import { episodeHash, parseEpisodeHash } from '../../src/platform/episodeLink';
import { type Answers, answersTo, BAD_REQUEST, isExtensionPage } from './routeMessages';

const PATHS = {
  notices: '/THIRD_PARTY_NOTICES.txt',
  privacy: '/privacy.html',
  translate: '/translate.html',
  account: '/account.html',
  player: '/player.html',
  creators: '/creators.html',
} as const;
type PageId = keyof typeof PATHS;

const EMBEDDABLE = ['account', 'translate'] as const;
const isEmbeddable = (value: unknown): value is (typeof EMBEDDABLE)[number] =>
  isOneOf(EMBEDDABLE, value);

/** Only the browser extension asks. */
const embeddingRequests = {
  token: fromOwnInterface('EMBED_TOKEN', { page: isEmbeddable }),
  check: fromAnyone('EMBED_CHECK', { token: unchecked<string>() }),
};

const TOKEN_LIFE_MS = 60_000;
/** A second click in this time means the page that is just opening. */
const SECOND_CLICK_MS = 5000;

/**
 * Own keys only, so that inherited names such as 'toString' don't pass for a page.
 */
const isPageId = (value: unknown): value is PageId =>
  typeof value === 'string' && Object.hasOwn(PATHS, value);

/**
 * The account page gets a query of its own. The privacy text follows the interface language: the
 * plain path for zh-Hans, a separate file for zh-Hant, and the English one for every other
 * language.
 */
function addressOf(page: PageId): string {
  if (page === 'account') return browser.runtime.getURL(`${PATHS.account}?window=popup`);
  if (page !== 'privacy' || uiLang() === 'zh-Hans') return browser.runtime.getURL(PATHS[page]);
  return browser.runtime.getURL(
    uiLang() === 'zh-Hant' ? '/privacy.zh-Hant.html' : '/privacy.en.html',
  );
}

/** The fragment to open a page with; null when there can be none like that. */
function readHash(page: PageId, hash: unknown): string | null {
  if (hash === undefined) return '';
  // Only the player takes a fragment, and it is built anew from the parsed position instead of
  // being passed on: 90 seconds go to episodeHash as 90000. A hash that yields no position gives
  // null.
  const position = page === 'player' && typeof hash === 'string' ? parseEpisodeHash(hash) : null;
  return position && episodeHash(position.episodeId, position.seconds * 1000);
}

export interface PageOpener {
  open(page: PageId, hash: string): Promise<void>;
}

export function createPageOpener(now: () => number = Date.now): PageOpener {
  const openedAt = new Map<string, number>();
  return {
    async open(page, hash) {
      const url = addressOf(page) + hash;
      for (const [address, time] of openedAt) {
        // The absolute difference also drops entries after the clock was set back, which could
        // otherwise block an address for long. An entry 4999 ms old still blocks, one of 5000 ms
        // doesn't.
        if (Math.abs(now() - time) >= SECOND_CLICK_MS) openedAt.delete(address);
      }
      if (openedAt.has(url)) return;
      // Noted before the await, so that a second click finds it while the tab is still being
      // created.
      openedAt.set(url, now());
      try {
        await browser.tabs.create({ url });
      } catch (error) {
        // A page that failed to open may be asked for again at once.
        openedAt.delete(url);
        throw error;
      }
    },
  };
}

export function ownPageAnswers(opener: PageOpener, now: () => number = Date.now): Answers {
  /** Each opens one embedded page once. */
  const tokens = new Map<string, { readonly page: PageId; readonly until: number }>();

  return {
    ...answersTo(ownPageRequests, {
      open({ page, hash }) {
        if (!isPageId(page)) return { error: '没有这个页面' };
        const fragment = readHash(page, hash);
        return fragment === null ? BAD_REQUEST : opener.open(page, fragment);
      },
    }),
    ...answersTo(embeddingRequests, {
      token({ page }) {
        // Tokens that nobody redeemed are swept out here, so the map can't keep growing with them.
        for (const [token, { until }] of tokens) if (until <= now()) tokens.delete(token);
        const token = crypto.randomUUID();
        tokens.set(token, { page, until: now() + TOKEN_LIFE_MS });
        return { url: browser.runtime.getURL(`${PATHS[page]}?embed=${token}`) };
      },
      check({ token }, sender) {
        if (!isExtensionPage(sender) || typeof token !== 'string') return false;
        const embedded = tokens.get(token);
        // The first check that gets this far spends the token, even if it then fails for its age
        // or its page. Only the path is compared below, so the embed query doesn't matter.
        tokens.delete(token);
        return (
          embedded !== undefined &&
          embedded.until > now() &&
          URL.parse(sender.url)?.pathname === PATHS[embedded.page]
        );
      },
    }),
  };
}
