import { useSyncExternalStore } from 'react';
import {
  ensureUiLang,
  isUiLangReady,
  onUiLangChange,
  type UiLang,
  uiLang,
} from '../../../../src/i18n';

function subscribe(listener: () => void): () => void {
  let isOver = false;
  // The texts of a language come a moment after the language itself.
  const hearTexts = () => {
    if (isUiLangReady(uiLang())) return;
    ensureUiLang(uiLang()).then(
      () => isOver || listener(),
      () => undefined, // the page's start reports it
    );
  };
  const stop = onUiLangChange(() => {
    listener();
    hearTexts();
  });
  hearTexts();
  return () => {
    isOver = true;
    stop();
  };
}

const snapshot = () => `${uiLang()} ${isUiLangReady(uiLang())}`;

/** Renders again when the interface language or its texts change: for texts put together in code. */
export function useUiLang(): UiLang {
  useSyncExternalStore(subscribe, snapshot);
  return uiLang();
}
