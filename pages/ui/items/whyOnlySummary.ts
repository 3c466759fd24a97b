import type { ArticleReply } from '../../../src/reader/records';

/** Why there is only the summary of an article. */
export const SUMMARY_REASONS: Readonly<Record<NonNullable<ArticleReply['why']>, string>> = {
  blocked: '这个网站不允许取全文',
  unreachable: '现在连不上这个网站，过一会儿再打开',
  gone: '原网页已经不在了',
  members: '全文要登录网站才能看',
};
