import type { MenuState } from '../src/bridge/channels/app';
import { isUiLang } from '../src/i18n';
import { isRecord } from '../src/state/checks';
import { setMainUiLang } from './uiLang';

/** What the application page shows at the moment, as far as the host follows it. */
let view: Readonly<Record<string, unknown>> = {};

export function setMenuEnabled(state: MenuState): void {
  if (!isRecord(state.view)) return;
  view = state.view;
  if (isUiLang(view.ui)) setMainUiLang(view.ui);
}

/** The page colour chosen in the interface. */
export const menuColor = () => (view.color === 'dark' ? 'dark' : 'system');
