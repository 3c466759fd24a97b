/*
 * Picks the font stack for an interface language and writes it, with the language tag, onto an
 * element. `localizeDom` uses this for shadow hosts, and the page's root element gets it too.
 */
import { htmlLang, type UiLang } from '../interfaceLanguages';
import { isForeignUi } from '../pageLang';

const JA_FONT =
  '"Hiragino Sans", "Hiragino Kaku Gothic ProN", "Yu Gothic UI", "Meiryo", "Noto Sans JP", system-ui, sans-serif';
const KO_FONT = '"Apple SD Gothic Neo", "Malgun Gothic", "Noto Sans KR", system-ui, sans-serif';
const TH_FONT =
  '"Thonburi", "Sukhumvit Set", "Leelawadee UI", "Noto Sans Thai", system-ui, sans-serif';
const HI_FONT =
  '"Kohinoor Devanagari", "Nirmala UI", "Noto Sans Devanagari", system-ui, sans-serif';
const BN_FONT = '"Kohinoor Bangla", "Nirmala UI", "Noto Sans Bengali", system-ui, sans-serif';
/**
 * Also names Chinese and Japanese fonts, since such text can stand beside the translated
 * interface.
 */
const EN_FONT =
  'system-ui, -apple-system, "Segoe UI", "Helvetica Neue", Arial, "Noto Sans", "PingFang SC", "Microsoft YaHei", "Hiragino Sans", "Noto Sans JP", sans-serif';

const FONTS: Partial<Record<UiLang, string>> = {
  ja: JA_FONT,
  ko: KO_FONT,
  th: TH_FONT,
  hi: HI_FONT,
  bn: BN_FONT,
};

/**
 * Marks an element with the interface language and its font. Without `--wq-font-ui` the styles
 * fall back to their own Chinese fonts.
 */
export function setUiFont(el: HTMLElement, lang: UiLang) {
  const tag = htmlLang(lang);
  // Writing an equal value would still produce a mutation record, and `localizeDom` observes
  // `lang`.
  if (el.getAttribute('lang') !== tag) el.setAttribute('lang', tag);
  // Foreign languages without an entry in `FONTS` share the English stack.
  if (isForeignUi(lang)) el.style.setProperty('--wq-font-ui', FONTS[lang] ?? EN_FONT);
  else el.style.removeProperty('--wq-font-ui');
}
