import { createContext, useContext, useSyncExternalStore } from 'react';
import { isJapanese, langPackOf, type StudyLang } from '../../../../src/settings/languagesToStudy';
import {
  currentStudyLang,
  onStudyLangChange,
  onStudyLangSetting,
  studyLangSetting,
} from '../../../../src/settings/studyLang';

/** Marks study material: its fonts and voices fit, and the interface language leaves it alone. */
export interface StudyLangProps {
  readonly lang: string;
  readonly 'data-no-i18n': '';
}

const studyLangAttr = (id: string): string => (isJapanese(id) ? 'ja' : langPackOf(id).speechLang);

export const studyLangProps = (id: string): StudyLangProps => ({
  lang: studyLangAttr(id),
  'data-no-i18n': '',
});

export const currentStudyLangProps = (): StudyLangProps => studyLangProps(currentStudyLang());

/** The study language in force. */
export const useStudyLang = (): StudyLang =>
  useSyncExternalStore(onStudyLangChange, currentStudyLang);

/** The one that the learner chose, whatever plays in another one meanwhile. */
export const useChosenStudyLang = (): StudyLang =>
  useSyncExternalStore(onStudyLangSetting, studyLangSetting);

/** The language of all study material in a part of the page, where it has one of its own. */
export const MaterialLang = createContext<string | null>(null);

/** What study material is written in, unless it says so itself. */
export function useMaterialLang(): string {
  const current = useStudyLang();
  return useContext(MaterialLang) ?? current;
}
