// no-i18n: the Chinese names go into texts for translation models
import { type LanguageId, OWN_LANGUAGE_NAMES } from './ownLanguageNames';
import { isTrackLang } from './trackLang';

/** A language that lines are translated into. */
export interface NativePack {
  readonly id: string;
  /** The language's own name, shown in the list. */
  readonly label: string;
  /** The Chinese name, for texts sent to translation models. */
  readonly promptName: string;
  /** Subtitle tracks to take, the preferred one first. */
  readonly trackCodes: readonly string[];
  /** The public translation endpoint's code. */
  readonly google: string;
}

function pack<Id extends LanguageId>(
  id: Id,
  promptName: string,
  { trackCodes = [id], google = id }: { trackCodes?: readonly string[]; google?: string } = {},
): NativePack & { readonly id: Id } {
  return { id, label: OWN_LANGUAGE_NAMES[id], promptName, trackCodes, google };
}

/** In the order of the native-language list. */
export const NATIVE_PACKS = [
  pack('zh-Hans', '简体中文', { trackCodes: ['zh-Hans', 'zh-Hant'], google: 'zh-CN' }),
  pack('zh-Hant', '繁体中文', { trackCodes: ['zh-Hant', 'zh-Hans'], google: 'zh-TW' }),
  pack('es', '西班牙文'),
  pack('en', '英文'),
  pack('hi', '印地文'),
  pack('pt', '葡萄牙文'),
  pack('bn', '孟加拉文'),
  pack('ru', '俄文'),
  pack('ja', '日文'),
  pack('ko', '韩文'),
  pack('vi', '越南文'),
  pack('th', '泰文'),
  pack('fr', '法文'),
  pack('de', '德文'),
  pack('it', '意大利文'),
] as const;

export type NativeLang = (typeof NATIVE_PACKS)[number]['id'];

const packsById = new Map<unknown, (typeof NATIVE_PACKS)[number]>(
  NATIVE_PACKS.map((each) => [each.id, each]),
);

export const isNativeLang = (value: unknown): value is NativeLang => packsById.has(value);

/** The pack of Simplified Chinese for an id that no pack has. */
export const nativePackOf = (id: string | null | undefined): NativePack =>
  packsById.get(id) ?? NATIVE_PACKS[0];

/** Both kinds of Chinese are one family. */
export const familyOf = (id: string): string => (id.startsWith('zh-Han') ? 'zh' : id);

/** Of languages that are offered to study, the learner's own comes last. */
export const ownLanguageLast = <Lang extends string>(
  languages: readonly Lang[],
  nativeLang: NativeLang,
): readonly Lang[] => {
  const isOwn = (lang: Lang) => familyOf(lang) === familyOf(nativeLang);
  return languages.toSorted((a, b) => Number(isOwn(a)) - Number(isOwn(b)));
};

/** Someone who speaks Chinese and studies Chinese reads translations in English. */
export const effectiveNativeLang = (nativeLang: NativeLang, studyLang: string): NativeLang =>
  familyOf(nativeLang) === 'zh' && familyOf(studyLang) === 'zh' ? 'en' : nativeLang;

export const matchesNativeLang = (trackCode: string, id: NativeLang): boolean =>
  isTrackLang(trackCode, familyOf(id)) ||
  nativePackOf(id).trackCodes.some((code) => code.toLowerCase() === trackCode.toLowerCase());
