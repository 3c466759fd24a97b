/*
 * Wraps the video mask so that its events go out through `send` and its texts come from the host
 * process. The language is fetched anew each time the mask is switched on.
 */
import { ipcRenderer } from 'electron';
import { WEB_QUESTIONS } from '../../src/bridge/channels/web';
import { registerConverter, setUiLang, type UiLang } from '../../src/i18n';
import { createVideoMask, type VideoMask } from '../../src/videoMask';
import type { WebEvent } from '../../src/youtube/viewMessages';

/**
 * Synchronous: the page's script stands still until the host has answered.
 */
const ask = (text: string): { readonly lang: UiLang; readonly text: string } =>
  ipcRenderer.sendSync(WEB_QUESTIONS.uiText, text);

/** The tables of all languages would be far larger than this script, so the host looks texts up. */
function takeUiLang(): void {
  // Only the language of this answer is used.
  const { lang } = ask('');
  registerConverter(lang, (text) => ask(text).text);
  setUiLang(lang);
}

export function createMask(send: (event: WebEvent) => void): VideoMask {
  const mask = createVideoMask(document, {
    onChange: (box, done) => send({ type: 'mask', box, done }),
    onClose: () => send({ type: 'maskClose' }),
  });
  let wasOn = false;
  return {
    ...mask,
    update(state) {
      // Must come before `mask.update`, so that the language is set when the mask shows. States
      // on, on, off, on ask twice.
      if (state.on && !wasOn) takeUiLang();
      wasOn = state.on;
      mask.update(state);
    },
  };
}
