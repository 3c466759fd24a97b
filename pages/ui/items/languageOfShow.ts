import { useMemo } from 'react';
import type { ReaderSource } from '../../../src/reader/records';
import { normalizeLangCode, type StudyLang } from '../../../src/settings/languagesToStudy';
import { useChosenStudyLang } from '../kit';

type NamedSource = Pick<ReaderSource, 'key' | 'language'>;

/** The language of each source, by its key. Feeds that name none are in the one studied. */
export function sourceLangs(
  sources: readonly NamedSource[],
  studied: StudyLang,
): (sourceKey: string) => StudyLang {
  const langs = new Map(sources.map(({ key, language }) => [key, normalizeLangCode(language)]));
  return (sourceKey) => langs.get(sourceKey) ?? studied;
}

/** The language of one feed's texts. */
export function useFeedLang(language: string | null | undefined): StudyLang {
  const studied = useChosenStudyLang();
  return normalizeLangCode(language) ?? studied;
}

/** Stays the same function while the languages do. */
export function useSourceLang(sources: readonly NamedSource[]): (sourceKey: string) => StudyLang {
  const studied = useChosenStudyLang();
  // Lists of sources change with every count; their languages hardly ever do.
  const named = JSON.stringify(sources.map(({ key, language }) => ({ key, language })));
  return useMemo(() => sourceLangs(JSON.parse(named), studied), [named, studied]);
}
