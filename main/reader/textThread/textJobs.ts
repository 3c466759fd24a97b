// What the text threads do. Everything is loaded on first use, because most threads do one thing.
import type { Feed } from '../../../src/reader/records';
import { textOf, type WebBody } from '../../../src/textEncoding';
import type { ItemText } from '../articles/wholeArticle';

/** What a page has of an article. */
export interface PageArticle {
  /** As it is stored; null where the page shows something else. */
  readonly text: string | null;
  /** The site asks its readers to sign in. */
  readonly isForMembers: boolean;
}

const text = () => import('../../../src/reader/text');

export const textJobs = {
  /** `url` is where the document came from. Throws when it is no feed. */
  async parseFeed(document: WebBody, url: string): Promise<Feed> {
    const { parseFeed } = await import('../feeds');
    return parseFeed(textOf(document), url);
  },

  /** The transcript that a feed offers, as SubRip text; null when there is no line in it. */
  async toSrt(document: WebBody, type: string): Promise<string | null> {
    const { transcriptToSrt } = await import('../../../src/reader/transcripts');
    return transcriptToSrt(textOf(document), type);
  },

  /** What a page has of an item's article. */
  async extract(page: WebBody, url: string, item: ItemText): Promise<PageArticle> {
    const { asksToSignIn, extractArticle } = await import('../articles/extractArticle');
    const { isArticleOf, isLongText } = await import('../articles/wholeArticle');
    const { IMAGES_KEPT, isMark, tidyWithImages, toSentences } = await text();
    const html = textOf(page);
    const { text: found = '', title } = extractArticle(html, url) ?? {};
    const isForMembers = asksToSignIn(html, url);
    const lines = found.split('\n').flatMap((line) => (isMark(line) ? line : toSentences(line)));
    const article = tidyWithImages(lines, title).join('\n');
    // What strangers see of an article for members is how it begins.
    const isWhole = (isLongText(article) || !isForMembers) && isArticleOf(article, item);
    return { text: isWhole ? `${IMAGES_KEPT}\n${article}` : null, isForMembers };
  },

  /** Whether a stored text is about the item at all. */
  async isAbout(article: string, item: ItemText): Promise<boolean> {
    const { isAboutItem } = await import('../articles/wholeArticle');
    return isAboutItem(article, item);
  },

  /** The sentences of a text that a feed brought. */
  async sentences(body: string): Promise<string> {
    const { dropJunkLines, tidyText, toSentences } = await text();
    return dropJunkLines(toSentences(tidyText(body))).join('\n');
  },

  /** A stored article by the present rules: they may have grown since it was stored. */
  async tidy(stored: string, title: string): Promise<string> {
    const { tidyText, tidyWithImages } = await text();
    return tidyWithImages(tidyText(stored).split('\n'), tidyText(title)).join('\n');
  },

  /** Whether a site's rules let a program read one of its pages. */
  async robotsAllow(
    rules: WebBody,
    rulesUrl: string,
    page: string,
    program: string,
  ): Promise<boolean> {
    const { default: parseRobots } = await import('robots-parser');
    return parseRobots(rulesUrl, textOf(rules)).isAllowed(page, program) ?? true;
  },

  /** Null when the guess is not reliable. */
  async detectLanguage(sample: string): Promise<string | null> {
    const { eld } = await import('eld/extrasmall');
    const guess = eld.detect(sample);
    return guess.isReliable() ? guess.language || null : null;
  },
};

export type TextJobs = typeof textJobs;
