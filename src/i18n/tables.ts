// Brings in the tables of a language when it is first needed, once per process or page.
import { shareRun } from '../state/sharedRun';
import { registerConverter } from './converters';
import { type ExtraUiLang, htmlLang, isExtraUiLang, type UiLang } from './interfaceLanguages';
import type { LocaleTable } from './localeTable';
import { createEnConverter } from './phraseTable';
import { loadHant, toHant } from './traditionalInterface';

type TableModule = { readonly default: LocaleTable };

/** One table each; a language joins this list together with its table. */
const EXTRA_LOADERS: Partial<Record<ExtraUiLang, () => Promise<TableModule>>> = {
  ja: () => import('./locales/ja.json'),
  ko: () => import('./locales/ko.json'),
  es: () => import('./locales/es.json'),
  pt: () => import('./locales/pt.json'),
  fr: () => import('./locales/fr.json'),
  de: () => import('./locales/de.json'),
  it: () => import('./locales/it.json'),
  ru: () => import('./locales/ru.json'),
  vi: () => import('./locales/vi.json'),
  th: () => import('./locales/th.json'),
  hi: () => import('./locales/hi.json'),
  bn: () => import('./locales/bn.json'),
};

const ready = new Set<UiLang>(['zh-Hans']);
const loading = new Map<UiLang, Promise<void>>();

/** Whether this build has the texts of a language at all. */
export const hasUiLang = (lang: UiLang) => !isExtraUiLang(lang) || lang in EXTRA_LOADERS;

/** English stands in for a language whose texts are still missing. */
export const shownUiLang = (lang: UiLang): UiLang => (hasUiLang(lang) ? lang : 'en');

export const isUiLangReady = (lang: UiLang) => ready.has(lang);

/** Overlapping loads share one; after a failure the next call tries again. */
function loadOnce(lang: UiLang, load: () => Promise<void>): Promise<void> {
  if (ready.has(lang)) return Promise.resolve();
  return shareRun(loading, lang, async () => {
    await load();
    ready.add(lang);
  });
}

const loadEn = () =>
  loadOnce('en', async () => {
    const { EN_TABLES } = await import('./enTables');
    registerConverter('en', createEnConverter(EN_TABLES, 'en'));
  });

async function loadExtraLocale(lang: ExtraUiLang): Promise<void> {
  const load = EXTRA_LOADERS[lang];
  if (!load) return;
  await loadOnce(lang, async () => {
    registerConverter(lang, createEnConverter([(await load()).default], htmlLang(lang)));
  });
}

/** Makes `convertText` ready for `lang`. */
export async function loadLocale(lang: UiLang): Promise<void> {
  if (lang === 'en') await loadEn();
  else if (lang === 'zh-Hant') {
    await loadOnce('zh-Hant', loadHant);
    registerConverter('zh-Hant', toHant);
  } else if (isExtraUiLang(lang)) await loadExtraLocale(lang);
}

/** The pages' name for it. */
export const ensureUiLang = loadLocale;
