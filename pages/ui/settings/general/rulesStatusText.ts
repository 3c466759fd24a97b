/*
 * Makes the text and the tooltip of the rules row. The version label comes first, and the state of
 * the last check decides what follows it. Without a status, the bundled rules supply the label and
 * the number.
 */
import { isForeignUi, type UiLang, uiLang, uiLocale } from '../../../../src/i18n';
import { BUILTIN_RULES_INFO, type RulesStatus } from '../../../../src/text/rules';

/**
 * Seven days in milliseconds: 7 × 24 × 60 × 60 × 1000.
 */
const WEEK_MS = 604_800_000;

/** The other languages have a row for the Chinese text. */
const VERSION_OF: Partial<Record<UiLang, (date: string) => string>> = {
  en: (date) => `${date} version`,
  ko: (date) => `${date} 버전`,
  es: (date) => `Versión ${date}`,
  pt: (date) => `Versão ${date}`,
  fr: (date) => `Version ${date}`,
  de: (date) => `Version ${date}`,
  it: (date) => `Versione ${date}`,
  ru: (date) => `Версия от ${date}`,
};

/** Learners know a version by its day. */
function rulesVersionLabel(rev: number, publishedAt: string | undefined): string {
  // A missing date becomes NaN, so it fails the same validity test as an unreadable one.
  const date = new Date(publishedAt ?? Number.NaN);
  if (rev <= 0 || Number.isNaN(date.getTime())) return '安装包自带的版本';
  const day = date.toLocaleDateString(uiLocale(), { month: 'short', day: 'numeric' });
  // `getMonth` counts from 0, so 5 March gives 2 + 1 and reads 3月5日版.
  return VERSION_OF[uiLang()]?.(day) ?? `${date.getMonth() + 1}月${date.getDate()}日版`;
}

/** Which colloquial rules are in use, and how the last check for newer ones went. */
export function rulesStatusText(
  status: RulesStatus | null,
  now: number,
  bundled: Pick<RulesStatus, 'rev' | 'publishedAt'> = BUILTIN_RULES_INFO,
): { readonly text: string; readonly title: string } {
  // Only null or undefined falls back; a stored 0 stays 0.
  const rev = status?.rev ?? bundled.rev;
  const label = rulesVersionLabel(rev, status?.publishedAt ?? bundled.publishedAt);
  const title = rev > 0 ? `第 ${rev} 版` : '';

  function describe(): string {
    if (!status) return label;
    switch (status.state) {
      case 'checking':
        return '正在检查…';
      case 'offline':
        return `${label} · 暂时连不上，先用这一版`;
      case 'rejected':
        return `${label} · 新版没通过检查，先用这一版`;
      default: {
        if (rev <= 0) return label;
        // An update exactly one week old still counts as new.
        const isNew = status.updatedAt !== null && now - status.updatedAt <= WEEK_MS;
        const hasNews = isNew && status.summary !== '' && !isForeignUi();
        return hasNews ? `${label} · ${status.summary}` : `${label} · 已是最新`;
      }
    }
  }
  return { text: describe(), title };
}
