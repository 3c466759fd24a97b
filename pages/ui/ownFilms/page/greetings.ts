// no-i18n: said in the language that is studied
import type { StudyLang } from '../../../../src/settings/languagesToStudy';

/** "Let's listen", as people say it. */
export const GREETINGS: Readonly<Record<StudyLang, string>> = {
  ja: 'ちょっと、聞いてみようか。',
  en: 'Shall we have a listen?',
  ko: '한번 들어 볼까요?',
  fr: 'On écoute ?',
  es: '¿Escuchamos?',
  de: 'Hören wir mal rein?',
  it: 'Ascoltiamo?',
  ru: 'Послушаем?',
  th: 'มาฟังกันเถอะ',
  vi: 'Cùng nghe nhé!',
  ar: 'هيا نستمع',
  pt: 'Vamos ouvir?',
  nl: 'Zullen we luisteren?',
  hi: 'चलिए, सुनते हैं।',
  sv: 'Ska vi lyssna?',
  'zh-Hans': '一起来听听吧。',
  'zh-Hant': '一起來聽聽吧。',
};
