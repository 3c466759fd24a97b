import { cutLine } from '../../../src/core/cutLines';
import { guessChineseVariant } from '../../../src/local/subtitles';
import type { ArticleReply, StoredItem } from '../../../src/reader/records';
import { IMAGES_KEPT, splitArticle, tidyText } from '../../../src/reader/text';
import type { WebBody } from '../../../src/textEncoding';
import { type HostGate, HostPaused, siteOf, Unreachable, type Web } from '../../network';
import type { ReaderStore } from '../../readerStore';
import { noFullText } from './noFullText';
import { createRobots, type RobotsTexts } from './robots';
import { SHORTEST_ARTICLE } from './shortestArticle';

export interface Articles {
  /** The article in full where it can be had, else its summary. */
  article(itemKey: string): Promise<ArticleReply>;
}

/** What a feed tells of an article. */
interface ItemText {
  readonly title: string;
  readonly summary: string;
}

/** What the text thread does for articles. */
export interface ArticleTexts extends RobotsTexts {
  extract(
    page: WebBody,
    url: string,
    item: ItemText,
  ): Promise<{ readonly text: string | null; readonly isForMembers: boolean }>;
  isAbout(article: string, item: ItemText): Promise<boolean>;
  sentences(body: string): Promise<string>;
  tidy(stored: string, title: string): Promise<string>;
  detectLanguage(sample: string): Promise<string | null>;
}

export interface ArticlesDeps {
  readonly store: Pick<ReaderStore, 'item' | 'saveArticle'>;
  readonly web: Pick<Web, 'get'>;
  readonly gate: HostGate;
  readonly texts: ArticleTexts;
  /** Hosts whose articles are never fetched in full. */
  readonly noFullTextHosts: () => readonly string[];
  /** For what the learner opens: it goes before all that is only loaded ahead. */
  readonly isAwaited?: boolean;
}

const GONE: readonly number[] = [404, 410];
/** Links may also lead to a PDF or a film. */
const PAGE_TYPE = /^$|^text\/|[/+]xml/i;
/** More sentences than any article has. Pages stand still over tens of thousands. */
const MOST_LINES = 10_000;
/** So much of a text shows its language. */
const SAMPLE_CHARS = 1000;

interface Found {
  readonly text?: string | null;
  readonly why?: ArticleReply['why'];
  readonly isForNow?: boolean;
}

/** The site wants no questions for some minutes. */
const PAUSED: Found = { why: 'blocked', isForNow: true };

export function createArticles(deps: ArticlesDeps): Articles {
  const { store, web, gate, texts, noFullTextHosts, isAwaited } = deps;
  const robotsAllow = createRobots({ web, texts });

  /** The page's article, or why it can't be had; neither where the page shows none. */
  async function fetchArticle(
    link: string,
    item: ItemText,
    storedNow: () => string | null,
  ): Promise<Found> {
    if (noFullText(link, noFullTextHosts())) return { why: 'blocked' };
    if (gate.paused(link)) return PAUSED;
    if (!(await robotsAllow(link))) return { why: 'blocked' };
    // Opened while it waits to be loaded ahead, an article is there before its turn comes.
    const page = await gate.run(link, async () => storedNow() ?? web.get(link), isAwaited);
    if (typeof page === 'string') return { text: page };
    const { status, bytes, contentType, url } = page;
    if (gate.paused(url)) return PAUSED;
    if (GONE.includes(status)) return { why: 'gone' };
    if (status >= 500) return { why: 'unreachable' };
    if (!PAGE_TYPE.test(contentType)) return {};
    const { text, isForMembers } = await texts.extract({ bytes, contentType }, url, item);
    if (text && status < 400) return { text };
    return isForMembers || status === 401 ? { why: 'members' } : {};
  }

  /** Also a new text is tidied again: the same lines have to come whenever the article is opened. */
  async function fullReply(stored: string, title: string): Promise<ArticleReply> {
    const { lines, images } = splitArticle(await texts.tidy(stored, title));
    return { text: lines.join('\n'), images, full: true };
  }

  function keep({ key, title }: StoredItem, text: string): Promise<ArticleReply> {
    try {
      store.saveArticle(key, text);
    } catch (error) {
      console.warn('[Tessaline] 全文没存下来：', error); // a full disk keeps nobody from reading
    }
    return fullReply(text, title);
  }

  async function articleOf(item: StoredItem): Promise<ArticleReply> {
    const { title, body, link, articleText } = item;
    const told: ItemText = { title, summary: tidyText(body ?? item.summary) };
    // Notices about cookies were once stored for articles.
    const isArticle = articleText && (await texts.isAbout(articleText, told));
    const stored = isArticle ? articleText : null;
    const isFullBody = (body ?? '').replace(/\s/g, '').length >= SHORTEST_ARTICLE;
    // Articles stored before pictures were kept are worth another look.
    const isOutdated = !stored?.startsWith(IMAGES_KEPT) && !isFullBody && link !== null;
    if (stored !== null && !isOutdated) return fullReply(stored, title);
    if (isFullBody && body) return keep(item, await texts.sentences(body));

    const fallback: ArticleReply =
      stored !== null
        ? await fullReply(stored, title)
        : { text: told.summary, images: [], full: false };
    if (!link) return fallback;
    const storedNow = () => {
      const text = store.item(item.key)?.articleText;
      return text && text !== articleText ? text : null;
    };
    const { text, ...failure } = await fetchArticle(link, told, storedNow).catch((error): Found => {
      // Another page of the site was refused while this one waited.
      if (error instanceof HostPaused) return PAUSED;
      console.warn('[Tessaline] 取全文失败：', siteOf(link), error);
      return error instanceof Unreachable ? { why: 'unreachable' } : {};
    });
    if (text) return keep(item, text);
    return failure.why && stored === null ? { ...fallback, ...failure } : fallback;
  }

  async function load(itemKey: string): Promise<ArticleReply> {
    const item = store.item(itemKey);
    if (!item) return { text: '', images: [], full: false };
    const found = await articleOf(item);
    const lines = found.text.split('\n', MOST_LINES).map(cutLine);
    const reply = { ...found, text: lines.join('\n') };
    if (item.language) return reply;
    const sample = reply.text.slice(0, SAMPLE_CHARS);
    const lang = await texts.detectLanguage(sample).catch(() => null);
    if (!lang) return reply;
    return { ...reply, lang: lang === 'zh' ? guessChineseVariant('', sample) : lang };
  }

  /** Several places of a page ask for the same article at once. */
  const loading = new Map<string, Promise<ArticleReply>>();
  return {
    article(itemKey) {
      const reply = loading.get(itemKey) ?? load(itemKey).finally(() => loading.delete(itemKey));
      loading.set(itemKey, reply);
      return reply;
    },
  };
}
