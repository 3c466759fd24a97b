import { useMemo } from 'react';
import type { ReaderSource } from '../../../../src/reader/records';
import { normalizeLangCode, type StudyLang } from '../../../../src/settings/langPacks';
import { useStudyLang } from '../../kit';

/** The language of each source, by its key. Feeds that name none are in the one studied. */
export function useSourceLang(
  sources: readonly Pick<ReaderSource, 'key' | 'language'>[],
): (sourceKey: string) => StudyLang {
  const studied = useStudyLang();
  // Lists of sources change with every count; their languages hardly ever do.
  const named = JSON.stringify(
    sources.flatMap(({ key, language }) => {
      const lang = normalizeLangCode(language);
      return lang ? [[key, lang]] : [];
    }),
  );
  return useMemo(() => {
    const langs = new Map<string, StudyLang>(JSON.parse(named));
    return (sourceKey) => langs.get(sourceKey) ?? studied;
  }, [named, studied]);
}
