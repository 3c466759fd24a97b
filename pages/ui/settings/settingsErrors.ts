// What is said where a setting can't be read, stored or carried out.

export const NOT_SAVED = '设置没存上，再试一次';
export const NOT_RESET = '没恢复成功，请重试';
export const NOT_CLEARED = '没清除成功，请重试';
export const RULES_NOT_CHECKED = '没检查成功，请重试';
export const ROOM_NOT_CHANGED = '存储上限没改成，再试一次';
export const FLOWS_NOT_SAVED = '学习流没存上，已退回原样';
export const TRANSLATIONS_NOT_CLEARED = '没有清除成功，请重试';
export const TRANSLATOR_SILENT = '后台没有回应，请稍后再试';
export const TRANSLATION_NOT_READ = '翻译设置读不到';
export const TRANSLATION_NOT_SAVED = '翻译设置没存上';
