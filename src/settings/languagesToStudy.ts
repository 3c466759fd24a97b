import { type LanguageId, OWN_LANGUAGE_NAMES } from './ownLanguageNames';
import { isTrackLang } from './trackLang';

/** What the application can do for a study language. */
export interface LangCaps {
  readonly furigana: boolean;
  readonly rules: boolean;
  readonly literal: boolean;
  readonly structure: boolean;
  readonly practice: boolean;
  readonly dictation: boolean;
  readonly flow: boolean;
  readonly sidebarExplain: boolean;
  readonly lookup: 'offline' | 'none';
}

/** One study language. Whoever depends on the language asks its pack, never its code. */
export interface LangPack {
  readonly id: string;
  /** The Chinese name, shown in the interface. */
  readonly label: string;
  readonly nativeName: string;
  /** Subtitle tracks with these codes count as this language. */
  readonly trackCodes: readonly string[];
  readonly speechLang: string;
  readonly caps: LangCaps;
}

const JAPANESE_CAPS: LangCaps = {
  furigana: true,
  rules: true,
  literal: true,
  structure: true,
  practice: true,
  dictation: true,
  flow: true,
  sidebarExplain: true,
  lookup: 'offline',
};

export const GENERIC_CAPS: LangCaps = {
  furigana: false,
  rules: false,
  literal: false,
  structure: false,
  practice: true,
  dictation: true,
  flow: true,
  sidebarExplain: false,
  lookup: 'none',
};

function pack<Id extends LanguageId>(
  id: Id,
  label: string,
  speechLang: string,
  trackCodes: readonly string[] = [id],
  caps = GENERIC_CAPS,
): LangPack & { readonly id: Id } {
  return { id, label, nativeName: OWN_LANGUAGE_NAMES[id], trackCodes, speechLang, caps };
}

/** In the order of the study-language list. */
export const LANG_PACKS = [
  pack('ja', '日文', 'ja-JP', ['ja'], JAPANESE_CAPS),
  pack('en', '英文', 'en-US'),
  pack('ko', '韩文', 'ko-KR'),
  pack('fr', '法文', 'fr-FR'),
  pack('es', '西班牙文', 'es-ES'),
  pack('de', '德文', 'de-DE'),
  pack('it', '意大利文', 'it-IT'),
  pack('ru', '俄文', 'ru-RU'),
  pack('th', '泰文', 'th-TH'),
  pack('vi', '越南文', 'vi-VN'),
  pack('ar', '阿拉伯文', 'ar-SA'),
  pack('pt', '葡萄牙文', 'pt-BR'),
  pack('nl', '荷兰文', 'nl-NL'),
  pack('hi', '印地文', 'hi-IN'),
  pack('sv', '瑞典文', 'sv-SE'),
  pack('zh-Hans', '简体中文', 'zh-CN', ['zh-Hans', 'zh-CN', 'zh-SG', 'zh']),
  pack('zh-Hant', '繁体中文', 'zh-TW', ['zh-Hant', 'zh-TW', 'zh-HK', 'zh-MO', 'zh']),
] as const;

export type StudyLang = (typeof LANG_PACKS)[number]['id'];

const packsById = new Map<unknown, (typeof LANG_PACKS)[number]>(
  LANG_PACKS.map((each) => [each.id, each]),
);

export const isStudyLang = (value: unknown): value is StudyLang => packsById.has(value);

/** The Japanese pack for an id that no pack has. */
export const langPackOf = (id: string | null | undefined): LangPack =>
  packsById.get(id) ?? LANG_PACKS[0];

export const isJapanese = (id: string | null | undefined): boolean => langPackOf(id).id === 'ja';

/** Whether a click on a word of this language opens a card. */
export const hasWordCards = (id: string | null | undefined): boolean =>
  isJapanese(id) || id === 'en';

export const isChinese = (id: string | null | undefined): boolean =>
  id === 'zh-Hans' || id === 'zh-Hant';

export const matchesStudyLang = (trackCode: string, { trackCodes }: LangPack): boolean =>
  trackCodes.some((code) => isTrackLang(trackCode, code));

/** A plain `zh` says nothing about the script, so it counts only when no other code fits. */
export function studyLangOfTrack(trackCode: string | null | undefined): StudyLang | null {
  if (!trackCode) return null;
  const found = LANG_PACKS.find(({ trackCodes }) =>
    trackCodes.some((code) => code !== 'zh' && isTrackLang(trackCode, code)),
  );
  return found?.id ?? (isTrackLang(trackCode, 'zh') ? 'zh-Hans' : null);
}

export function normalizeLangCode(code: string | null | undefined): StudyLang | null {
  const trimmed = code?.trim();
  if (!trimmed) return null;
  if (isStudyLang(trimmed)) return trimmed;
  if (/^zh[-_](tw|hk|mo|hant)/i.test(trimmed)) return 'zh-Hant';
  return LANG_PACKS.find((each) => matchesStudyLang(trimmed, each))?.id ?? null;
}
