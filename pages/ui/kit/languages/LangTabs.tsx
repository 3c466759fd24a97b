import { isStudyLang, langPackOf, type StudyLang } from '../../../../src/settings/languagesToStudy';
import { studyLangSetting } from '../../../../src/settings/studyLang';
import { PillTabs } from '../controls/PillTabs';

/** The studied language, where there is something in it. */
export const pickStudyLang = (langs: readonly [StudyLang, ...StudyLang[]]): StudyLang => {
  const studied = studyLangSetting();
  return langs.includes(studied) ? studied : langs[0];
};

/** What is spoken ("日语") rather than written ("日文"); Chinese keeps its name. */
export const langTabLabel = (lang: string): string =>
  // no-i18n: part of a name
  isStudyLang(lang) ? langPackOf(lang).label.replace(/(?<!中)文$/, '语') : lang;

interface LangTabsProps {
  readonly langs: readonly StudyLang[];
  readonly value: StudyLang;
  readonly onPick: (lang: StudyLang) => void;
}

export const LangTabs = ({ langs, value, onPick }: LangTabsProps) => (
  <PillTabs
    label="语言"
    items={langs.map((lang) => ({ id: lang, label: langTabLabel(lang) }))}
    value={value}
    onSelect={onPick}
  />
);
