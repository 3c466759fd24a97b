import { resolveUiLang } from '../i18n';
import type { StudyLang } from './languagesToStudy';

/**
 * What is studied before anybody chose, going by the system's languages. Pages ask their browser
 * for these; the host, which has none, names them.
 */
export const firstStudyLang = (systemLangs?: readonly string[]): StudyLang =>
  resolveUiLang('auto', systemLangs) === 'ja' ? 'en' : 'ja';
