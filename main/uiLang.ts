// The language of menus, dialogs, window titles and notifications.
import {
  convertSentence,
  convertText,
  isUiLangReady,
  loadLocale,
  PLAY_VERB,
  type Sentence,
  type UiLang,
} from '../src/i18n';

let current: UiLang = 'zh-Hans';
const listeners = new Set<() => void>();

export const mainUiLang = (): UiLang => current;

/**
 * Hears when the texts of the current language have arrived: until then `mt` answers in Chinese,
 * so whatever stays on show has to be built again. Returns its undo.
 */
export function onMainTextsReady(listener: () => void): () => void {
  listeners.add(listener);
  return () => {
    listeners.delete(listener);
  };
}

/** Before something that is said only once. Without its texts, `mt` says it in Chinese. */
export const loadMainTexts = (): Promise<void> => loadLocale(current).catch(() => {});

async function loadTexts(lang: UiLang) {
  try {
    await loadLocale(lang);
  } catch (error) {
    console.warn('[Tessaline] 界面词表载入失败：', error);
    return;
  }
  if (lang === current) for (const listener of [...listeners]) listener();
}

/** Whether the language is another one now. */
export function setMainUiLang(next: UiLang): boolean {
  const changed = next !== current;
  current = next;
  // A load that failed is tried again whenever the language is reported.
  if (!isUiLangReady(next)) void loadTexts(next);
  return changed;
}

/** An interface text, written in Chinese, in the host's language. */
export const mt = (text: string) => convertText(current, text);

/** The same with names or numbers at its `{name}` places. */
export const mtWith = (text: string, values: Sentence['values']) =>
  convertSentence(current, { text, values });

/** The label of the command that pauses or plays. */
export const mtPlay = (playing: boolean) => (playing ? mt('暂停') : PLAY_VERB[current]);
