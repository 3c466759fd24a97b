import type { GlossTable } from '../glossTable';
import { fetchAppJson, lazyDictionary } from '../lookup';
import { ambiguousWordsOf, type EnglishTable } from '../words';

// no-i18n: written to the log
/** What is missing for the user when a table cannot be read, by the page that wanted it. */
const WARNINGS = {
  service: {
    kataEn: '片假名表读取失败，网页上的这次转换不显示片假名的英文',
    zhGloss: '中文词义表读取失败，网页上的这次查词不配中文',
  },
  application: {
    kataEn: '片假名表读取失败，这次不显示片假名的英文',
    zhGloss: '中文词义表读取失败，这次拆解不配中文',
  },
};

export interface ShippedTables {
  /** English under katakana words; null when it cannot be read. */
  readonly loadKataEn: () => Promise<EnglishTable | null>;
  /** Katakana words that no translator is asked about: known once the table above is. */
  readonly kataAmbiguous: () => ReadonlySet<string>;
  /** Short Chinese glosses; null when they cannot be read. */
  readonly loadZhGloss: () => Promise<GlossTable | null>;
}

export function createShippedTables(
  page: keyof typeof WARNINGS,
  fetchFile: (path: string) => Promise<unknown> = fetchAppJson,
): ShippedTables {
  const warnings = WARNINGS[page];
  let ambiguous: ReadonlySet<string> = new Set();
  return {
    loadKataEn: lazyDictionary<string>('/dict/kata-en.json', warnings.kataEn, fetchFile, (file) => {
      ambiguous = ambiguousWordsOf(file);
    }),
    kataAmbiguous: () => ambiguous,
    loadZhGloss: lazyDictionary<readonly string[]>(
      '/dict/zh-gloss.json',
      warnings.zhGloss,
      fetchFile,
    ),
  };
}

/** The application page's one copy. */
export const applicationTables = createShippedTables('application');
