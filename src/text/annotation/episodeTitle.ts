import { localize } from '../../i18n';

/** Puts the season and episode at the end of a title into the interface language. */
export const localizeEpisodeTitle = (title: string): string =>
  title.replace(/第\d+季 第\d+集$|第 \d+ 集$/, localize);
