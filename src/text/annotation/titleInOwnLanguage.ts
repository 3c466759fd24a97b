import { localize } from '../../i18n';

/**
 * Puts what the application wrote at the end of a title into the interface language: the season and
 * episode, the part of a book, or how a text from outside came in.
 */
export const localizeEpisodeTitle = (title: string): string =>
  title.replace(/第\d+季 第\d+集$|第 \d+ 集$|第 \d+ 部分$|手动输入$|框选认字$/, localize);
