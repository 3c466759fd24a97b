import type { Bridge } from '../../../src/bridge/channels';
import { onUiLangChange, uiLang } from '../../../src/i18n';

/** Tells the host what its menu and its own texts have to follow, now and at every change. */
export function reportMenuState(setMenu: Bridge['setMenu']): void {
  const report = () =>
    setMenu({
      view: { playing: false, layout: 'list', repeat: false, color: 'system', ui: uiLang() },
    });
  report();
  onUiLangChange(report);
}
