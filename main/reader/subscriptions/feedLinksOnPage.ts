// Where a web page may have its feed, the surest place first.
import { attributeOf, baseOf, resolveWeb, tagsIn } from '../htmlTags';

/** Sites whose pages don't link their feeds. */
const PLATFORMS: readonly (readonly [page: RegExp, feed: string])[] = [
  [
    /^https?:\/\/(?:www\.|old\.)?reddit\.com\/((?:r|user)\/[^/?#]+).*$/i,
    'https://www.reddit.com/$1/.rss',
  ],
  [/^https?:\/\/medium\.com\/((?:@|tag\/)?[^/?#]+).*$/i, 'https://medium.com/feed/$1'],
  [
    /^https?:\/\/github\.com\/([^/?#]+\/[^/?#]+)\/releases.*$/i,
    'https://github.com/$1/releases.atom',
  ],
];

/**
 * Bound only at the start, so a type followed by "; charset=utf-8" passes as well.
 */
const FEED_TYPE =
  /^(?:application\/(?:rss|atom|rdf)\+xml|application\/feed\+json|(?:text|application)\/xml)/i;

/**
 * The leading slash makes these count from the site's root: a page at /blog/post leads to /feed,
 * not to /blog/feed.
 */
const USUAL_PATHS: readonly string[] = [
  '/feed',
  '/rss',
  '/rss.xml',
  '/atom.xml',
  '/index.xml',
  '/feed.xml',
  '/feed/podcast/',
];

/**
 * A page as it was fetched; relative links are resolved from its `url`, so it must be the final
 * one.
 */
export interface WebPage {
  /** Where redirects led. */
  readonly url: string;
  readonly html: string;
  readonly headers: Headers;
}

/**
 * Each pattern covers the whole address, so the replacement leaves nothing of the old one behind:
 * a post under /r/name/ becomes /r/name/.rss.
 */
function platformFeeds(url: string): string[] {
  return PLATFORMS.filter(([page]) => page.test(url)).map(([page, feed]) =>
    url.replace(page, feed),
  );
}

function linkedFeeds({ url, html }: WebPage): (string | undefined)[] {
  // A page can name another base for its relative links.
  const base = baseOf(html, url);
  return tagsIn(html, 'link')
    .filter((tag) => {
      // `alternate` alone is not enough, as translations of a page use it too; the type has to be
      // a feed's.
      const kinds = (attributeOf(tag, 'rel') ?? '').toLowerCase().split(/\s+/);
      return kinds.includes('alternate') && FEED_TYPE.test(attributeOf(tag, 'type') ?? '');
    })
    .map((tag) => resolveWeb(attributeOf(tag, 'href'), base));
}

/** As in `<https://site.example/feed>; rel="alternate"; type="application/rss+xml"`. */
function announcedFeeds({ url, headers }: WebPage): (string | undefined)[] {
  // Several links arrive joined by commas, but commas may also stand inside a link. Cutting at
  // each "<" keeps every address together with its own parameters.
  const links = headers.get('link')?.match(/<[^<>]*>[^<]*/g) ?? [];
  return links
    .filter((link) => {
      const type = link.match(/;\s*type\s*=\s*"?([^";,]+)/i)?.[1] ?? '';
      // Takes all up to the next semicolon, since a quoted `rel` may hold several words.
      const kinds = link.match(/;\s*rel\s*=([^;]*)/i)?.[1] ?? '';
      return /\balternate\b/i.test(kinds) && FEED_TYPE.test(type);
    })
    .map((link) => resolveWeb(link.slice(1, link.indexOf('>')), url));
}

/** Many podcasts' own pages only have a button that leads to the directory. */
export const directoryLinkIn = (html: string): string | undefined =>
  html.match(/https?:\/\/(?:podcasts|itunes)\.apple\.com\/[^"'\s<>:]{0,500}\bid\d+/i)?.[0];

/** What the page says itself, and what is worth a guess. */
export function feedLinks(page: WebPage): { named: string[]; guessed: string[] } {
  // The order matters: `locate` tries only the first few of the named ones.
  const named = [...platformFeeds(page.url), ...linkedFeeds(page), ...announcedFeeds(page)];
  const guessed = USUAL_PATHS.map((path) => new URL(path, page.url).href);
  // Drops links that could not be resolved, repeats, and the page itself, which `locate` has
  // already read without finding a feed.
  const distinct = (urls: readonly (string | undefined)[]) =>
    [...new Set(urls.filter((url) => url !== undefined && url !== page.url))] as string[];
  return { named: distinct(named), guessed: distinct(guessed) };
}
