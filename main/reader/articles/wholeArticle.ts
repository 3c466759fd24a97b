// no-i18n: words that notices of sites use
// Whether a page's text is the article that its feed tells of. It can be a notice about cookies, or
// a form to sign in, as well.

import { dropJunkLines, endsSentence, isMark, toSentences } from '../../../src/reader/text';
import { SHORTEST_ARTICLE } from './shortestArticle';

/** What a feed says about an article. */
export interface ItemText {
  readonly title: string;
  /** Empty where the feed has only titles. */
  readonly summary: string;
}

/** So much of what an item is about stands in its article at least. */
const LEAST_SHARE = 0.1;

/** Marks of pictures don't count. */
export const isLongText = (text: string): boolean =>
  text
    .split('\n')
    .filter((line) => !isMark(line))
    .join('')
    .replace(/\s/g, '').length >= SHORTEST_ARTICLE;

const words = new Intl.Segmenter('en', { granularity: 'word' });
const DENSE_WORD = /^[\p{Script=Han}\p{Script=Katakana}\p{Script=Hangul}ー]{2,}$/u;
const LONG_WORD = /^(?!\p{Script=Hiragana})[\p{L}\p{M}]{5,}$/u;

/** Beginnings of words that every site needs to speak of itself. */
const EVERYWHERE = new Set(
  `infor conte websi servi artic techn perso verwe daten durch weite unser ihnen инфор испол данны
  сайта 情報 サー サイ 利用 使用 提供 記事 信息 内容 網站 网站 我们 我們 제공 이용 사용 정보`.split(
    /\s+/,
  ),
);

/** The beginnings of its uncommon words: their ends change with the sentence. */
function topicsOf(text: string): ReadonlySet<string> {
  const topics = new Set<string>();
  for (const { segment } of words.segment(text.toLowerCase())) {
    if (DENSE_WORD.test(segment)) topics.add(segment.slice(0, 2));
    else if (LONG_WORD.test(segment)) topics.add(segment.slice(0, 5));
  }
  return topics.difference(EVERYWHERE);
}

const lettersOf = (text: string) => text.replace(/[^\p{L}\p{M}\p{N}]+/gu, '');

/** Summaries may break off, and lead on: "… Continue reading". */
const BREAK = /(?:…|\.\.\.).{0,100}$/s;

function holdsMore(text: string, summary: string): boolean {
  const [all, part] = [lettersOf(text), lettersOf(summary.replace(BREAK, ''))];
  return all.length > part.length && all.includes(part);
}

function sharesTopics(text: string, told: string): boolean {
  const topics = topicsOf(told);
  if (topics.size === 0) return true;
  const shared = topics.intersection(topicsOf(text)).size;
  return shared > 0 && shared >= topics.size * LEAST_SHARE;
}

/**
 * Whether a text could be an item's article, as far as its feed lets us tell. Collections of links only
 * say who found one, and when.
 */
export function isAboutItem(text: string, { title, summary }: ItemText): boolean {
  const told = dropJunkLines(toSentences(summary)).filter(endsSentence);
  return told.length === 0 || sharesTopics(text, [title, ...told].join('\n'));
}

/** Whether a text is an item's article and no mere summary. Short ones need proof. */
export function isArticleOf(text: string, item: ItemText): boolean {
  if (isLongText(text)) return isAboutItem(text, item);
  const { title, summary } = item;
  return text !== '' && (summary ? holdsMore(text, summary) : sharesTopics(text, title));
}
