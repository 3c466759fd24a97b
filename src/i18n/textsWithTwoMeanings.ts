// Some Chinese texts mean two things that other languages have two words for. The tables translate one of
// them; the other stands here, in every language.

import type { UiLang } from './interfaceLanguages';
import { uiLang } from './pageLang';

/** The tables translate 播放 as the name of the playback group; this is the command. */
export const PLAY_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '播放',
  'zh-Hant': '播放',
  en: 'Play',
  ja: '再生',
  ko: '재생',
  es: 'Reproducir',
  pt: 'Reproduzir',
  fr: 'Lire',
  de: 'Abspielen',
  it: 'Riproduci',
  ru: 'Воспроизвести',
  vi: 'Phát',
  th: 'เล่น',
  hi: 'चलाएँ',
  bn: 'চালান',
};

export const playLabel = (): string => PLAY_VERB[uiLang()];

/** The tables translate 订阅 as the list of subscriptions; this adds to it. */
const SUBSCRIBE_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '订阅',
  'zh-Hant': '訂閱',
  en: 'Subscribe',
  ja: '購読する',
  ko: '구독하기',
  es: 'Suscribirse',
  pt: 'Inscrever-se',
  fr: "S'abonner",
  de: 'Abonnieren',
  it: 'Iscriviti',
  ru: 'Подписаться',
  vi: 'Đăng ký',
  th: 'ติดตาม',
  hi: 'सब्सक्राइब करें',
  bn: 'সাবস্ক্রাইব করুন',
};

export const subscribeLabel = (): string => SUBSCRIBE_VERB[uiLang()];

/** The tables translate 打开 as opening a file; this switches the sync on. */
export const SYNC_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '打开',
  'zh-Hant': '開啟',
  en: 'Turn on sync',
  ja: '同期をオンにする',
  ko: '동기화 켜기',
  es: 'Activar sincronización',
  pt: 'Ativar sincronização',
  fr: 'Activer la synchro',
  de: 'Sync einschalten',
  it: 'Attiva sincronizzazione',
  ru: 'Включить синхронизацию',
  vi: 'Bật đồng bộ',
  th: 'เปิดการซิงก์',
  hi: 'सिंक चालू करें',
  bn: 'সিঙ্ক চালু করুন',
};

/** The tables translate 机翻 as the switch; this marks a text that a machine translated. */
export const MT_LABEL: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '机翻',
  'zh-Hant': '機翻',
  en: 'Auto-translated',
  ja: '機械翻訳',
  ko: '자동 번역',
  es: 'Traducido automáticamente',
  pt: 'Traduzido automaticamente',
  fr: 'Traduit automatiquement',
  de: 'Automatisch übersetzt',
  it: 'Tradotto automaticamente',
  ru: 'Машинный перевод',
  vi: 'Dịch tự động',
  th: 'แปลอัตโนมัติ',
  hi: 'स्वतः अनुवादित',
  bn: 'স্বয়ংক্রিয় অনুবাদ',
};

/** The tables translate 收藏 as the name of the saved items; this is the command. */
export const SAVE_VERB: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '收藏',
  'zh-Hant': '收藏',
  en: 'Save',
  ja: '保存',
  ko: '저장',
  es: 'Guardar',
  pt: 'Salvar',
  fr: 'Enregistrer',
  de: 'Speichern',
  it: 'Salva',
  ru: 'Сохранить',
  vi: 'Lưu',
  th: 'บันทึก',
  hi: 'सहेजें',
  bn: 'সংরক্ষণ',
};

/** The tables translate 跳过 as the command; this says what became of something. */
export const SKIPPED_LABEL: Readonly<Record<UiLang, string>> = {
  'zh-Hans': '跳过',
  'zh-Hant': '跳過',
  en: 'Skipped',
  ja: 'スキップ',
  ko: '건너뜀',
  es: 'Omitidas',
  pt: 'Puladas',
  fr: 'Ignorées',
  de: 'Übersprungen',
  it: 'Saltate',
  ru: 'Пропущено',
  vi: 'Đã bỏ qua',
  th: 'ข้ามแล้ว',
  hi: 'छोड़ी गई',
  bn: 'বাদ দেওয়া',
};
