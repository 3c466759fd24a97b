import type {
  ArticleReply,
  ItemPreparation,
  ReaderItem,
  SourceKind,
} from '../../../src/reader/records';
import { isDownloadStep, prepNeedsStart, remainingSeconds } from './preparation';

/** One sign of Chinese, Japanese or Korean says as much as some letters. */
const SIGNS_A_MINUTE = 400;
const LETTERS_A_MINUTE = 1000;
const SIGN = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}]/gu;

const atLeastOne = (count: number) => Math.max(1, Math.round(count));

export const minutesLabel = (seconds: number): string => `${atLeastOne(seconds / 60)} 分`;

/** How long a text in a language takes to read. */
export function readingMinutesLabel(characters: number, lang: string): string {
  const aMinute = /^(?:ja|ko|zh)/.test(lang) ? SIGNS_A_MINUTE : LETTERS_A_MINUTE;
  return `约 ${atLeastOne(characters / aMinute)} 分`;
}

/** The same for an article in a list. There, only its title shows what it is written in. */
export function articleMinutesLabel({
  articleChars,
  title,
}: Pick<ReaderItem, 'articleChars' | 'title'>): string {
  if (!articleChars) return '';
  const signs = title.match(SIGN)?.length ?? 0;
  const letters = title.match(/\p{L}/gu)?.length ?? 0;
  return readingMinutesLabel(articleChars, signs * 3 >= letters ? 'ja' : 'en');
}

type Reached = Pick<ReaderItem, 'positionSec' | 'durationSec' | 'finishedAt'>;

export function listenButtonLabel(item: Reached): string {
  const left = remainingSeconds(item);
  return left === null ? '开始听' : `接着听 · 剩 ${minutesLabel(left)}`;
}

/** How many sentences of an article were read. */
export const readLinesLabel = ({ positionSec, durationSec }: Reached): string =>
  `读到 ${Math.round(positionSec)}/${durationSec ?? 0} 句`;

export const readButtonLabel = (item: Reached): string =>
  item.positionSec > 0 && item.finishedAt === null ? `接着读 · ${readLinesLabel(item)}` : '开始读';

/** Why there is only the summary of an article. */
export const SUMMARY_REASONS: Readonly<Record<NonNullable<ArticleReply['why']>, string>> = {
  blocked: '这个网站不允许取全文',
  unreachable: '现在连不上这个网站，过一会儿再打开',
  gone: '原网页已经不在了',
  members: '全文要登录网站才能看',
};

/** How a preparation that stopped goes on. */
export function prepActionLabel(item: ItemPreparation): string {
  if (item.prepError === 'stopped') {
    return item.prepStep === 'download' && !isDownloadStep(item) ? '接着下载' : '接着转写';
  }
  return prepNeedsStart(item) ? '转写' : '重试';
}

/** Leads to all items of a source. The count is left out while it is unknown. */
export function showAllLabel(kind: SourceKind, count?: number): string {
  if (kind === 'youtube') return '全部视频';
  const isSite = kind === 'site';
  if (count) return isSite ? `全部 ${count} 篇` : `全部 ${count} 集`;
  return isSite ? '全部文章' : '全部单集';
}
