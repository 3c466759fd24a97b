// Gives the application page its interface language at start and keeps it in step with the setting.

import { followValue } from '../../state/followValue';
import { resolveUiLang } from '../firstLanguages';
import { isUiLang, type UiLang, type UiLangSetting } from '../interfaceLanguages';
import { onUiLangChange, setUiLang, uiLang } from '../pageLang';
import { setShimUiLang } from '../shimLanguage';
import { ensureUiLang, isUiLangReady, shownUiLang } from '../tables';
import { loadHantContent } from './hantContent';
import { setUiFont } from './interfaceFonts';
import { localizeDom, runRefills } from './localizeDom';

/** What this needs of the user's settings. */
export interface UiLangSettings {
  loadSettings(): Promise<{ readonly uiLang: UiLangSetting }>;
  watchSettings(listener: (settings: { readonly uiLang: UiLangSetting }) => void): () => void;
}

/** The language of the last run: settings arrive too late for the first frame. */
const STORED_KEY = 'wq-ui-lang';

function readStored(): string | null {
  try {
    return localStorage.getItem(STORED_KEY);
  } catch {
    return null;
  }
}

function writeStored(lang: UiLang) {
  try {
    localStorage.setItem(STORED_KEY, lang);
  } catch {
    // The next start finds the older value, or asks the system.
  }
}

function readStoredUiLang(): UiLang | undefined {
  const stored = readStored();
  return isUiLang(stored) ? stored : undefined;
}

const applyUiFont = (lang: UiLang) => setUiFont(document.documentElement, lang);

async function loadTexts(lang: UiLang) {
  try {
    await ensureUiLang(lang);
  } catch (error) {
    console.warn('[Tessaline] 界面词表载入失败：', error);
  }
}

/** What is taught follows the interface's own texts, which nobody should wait for. */
async function fillInContent() {
  try {
    await loadHantContent();
    runRefills();
  } catch (error) {
    console.warn('[Tessaline] 繁体词典载入失败：', error);
  }
}

/** The language that was asked for last: the texts of an earlier one may arrive after its own. */
let wanted: UiLang;

function showUiLang(lang: UiLang) {
  setUiLang(lang);
  applyUiFont(lang);
  if (lang === 'zh-Hant') void fillInContent();
}

/** Converts what was shown in Chinese for want of texts. */
async function fillIn(lang: UiLang) {
  await loadTexts(lang);
  if (isUiLangReady(lang)) runRefills();
}

/** The page changes once, with its texts, and not to Chinese in between. */
async function changeUiLang(lang: UiLang) {
  await loadTexts(lang);
  if (lang === wanted) showUiLang(lang);
}

function applyUiLangSetting(setting: UiLangSetting) {
  const lang = shownUiLang(resolveUiLang(setting));
  wanted = lang;
  writeStored(lang);
  if (isUiLangReady(lang)) showUiLang(lang);
  else void (lang === uiLang() ? fillIn(lang) : changeUiLang(lang));
}

/** Keeps the interface language that the page's runtime reports equal to the setting. */
export function syncShimUiLang({ loadSettings, watchSettings }: UiLangSettings) {
  followValue({ load: loadSettings, watch: watchSettings }, ({ uiLang }) => setShimUiLang(uiLang));
}

/** Runs once, before anything is rendered. Settles when the first frame has its texts, or can't have them. */
export function initUiLang(settings: UiLangSettings): Promise<void> {
  // First, since resolving `auto` asks the runtime.
  syncShimUiLang(settings);
  if (!readStored()) writeStored('zh-Hans');
  const first = shownUiLang(readStoredUiLang() ?? resolveUiLang('auto'));
  showUiLang(first);
  localizeDom(document.documentElement);
  const textsIn = fillIn(first);
  let applied: UiLangSetting | undefined;
  /** Settings are heard at every step of a slider, and hardly ever with another language. */
  function apply(setting: UiLangSetting) {
    if (setting === applied && isUiLangReady(uiLang())) return;
    applied = setting;
    applyUiLangSetting(setting);
  }
  followValue(
    { load: settings.loadSettings, watch: settings.watchSettings },
    ({ uiLang: setting }) => apply(setting),
    (error) => console.warn('[Tessaline] 没读到界面语言，先用首帧的：', error),
  );
  return textsIn;
}

/** The same for a child window that this page renders into. Returns its undo. */
export function localizeDocument({ documentElement }: Document): () => void {
  const syncFont = () => setUiFont(documentElement, uiLang());
  syncFont();
  const stopFont = onUiLangChange(syncFont);
  const stopTexts = localizeDom(documentElement);
  return () => {
    stopFont();
    stopTexts();
  };
}
