import { firstStudyLang } from '../../src/i18n';
import { isRecord } from '../../src/outsideData/checks';
import { isStudyLang, type StudyLang } from '../../src/settings/languagesToStudy';
import type { KvStore } from '../data/kv';

/** The study language for the host's own work; until one is chosen, what the pages start with, too. */
export function studyLangOf(kv: Pick<KvStore, 'get'>, systemLang: string): StudyLang {
  const { settings } = kv.get('local', ['settings']);
  const chosen = isRecord(settings) ? settings.studyLang : undefined;
  return isStudyLang(chosen) ? chosen : firstStudyLang([systemLang]);
}
