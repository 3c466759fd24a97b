import type { Bridge } from '../../../src/bridge/channels';
import { onUiLangChange, uiLang } from '../../../src/i18n';
import type { Observable } from '../../../src/state/observable';
import type { AppearanceSettings } from '../stores/appearance';

/** Tells the host what its menu and its own texts have to follow, now and at every change. */
export function reportMenuState(
  setMenu: Bridge['setMenu'],
  appearance: Observable<Pick<AppearanceSettings, 'color'>>,
): void {
  const report = () => {
    const { color } = appearance.get();
    setMenu({ view: { playing: false, layout: 'list', repeat: false, color, ui: uiLang() } });
  };
  report();
  onUiLangChange(report);
  appearance.subscribe(report);
}
